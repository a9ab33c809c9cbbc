namespace Mercavia;

/// <summary>Shows a card that somebody else has drawn.</summary>
[MatchWindow(LogicAtomWindowGameplay.DrawCard)]
public sealed class UICardDisplayController(IContext context, PricesConfig prices)
    : UICardViewControllerBase<LogicAtomWindowGameplay>(context, prices)
{
    /// <param name="args">The <see cref="CardData"/>, and the seconds that it is shown.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        base.Initialize(binder, args);
        View.HideButtons();
        this.CloseAfter(View, (float)args[1]!);
    }
}
