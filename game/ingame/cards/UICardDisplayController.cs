namespace Mercavia;

/// <summary>Shows a card that somebody else has drawn.</summary>
[MatchWindow(LogicAtomWindowGameplay.DrawCard)]
public sealed class UICardDisplayController(IContext context, PricesConfig prices) : Window<LogicAtomWindowGameplay>(context)
{
    /// <param name="args">The <see cref="CardData"/>, and the seconds that it is shown.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var (card, seconds) = ((CardData)args[0]!, (float)args[1]!);
        var view = CreateView<UICardView>(binder, card.ViewData.CardsViewPrefabName ?? WindowNames.UICardView, GUILayer.TopWindows);
        view.HideButtons();
        view.ShowCard(card, prices);
        this.CloseAfter(view, seconds);
    }
}
