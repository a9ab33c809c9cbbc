namespace Mercavia;

/// <param name="Duration">Seconds that it is shown.</param>
public sealed record DrawnCard(CardData Card, float Duration) : IWindowRequest<LogicAtomWindowGameplay>
{
    public LogicAtomWindowGameplay Window => LogicAtomWindowGameplay.DrawCard;
}

/// <summary>Shows a card that somebody else has drawn.</summary>
[MatchWindow(LogicAtomWindowGameplay.DrawCard)]
public sealed class UICardDisplayController(IContext context, PricesConfig prices) : UICardViewControllerBase<DrawnCard>(context, prices)
{
    protected override void Open(IUIBinder binder, DrawnCard request)
    {
        Open(binder, request.Card);
        View.HideButtons();
        this.CloseAfter(View, request.Duration);
    }
}
