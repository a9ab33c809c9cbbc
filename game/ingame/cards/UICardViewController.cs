namespace Mercavia;

/// <summary>
/// Lets a player see the card that he is about to draw. He takes it, or spends a booster and is asked about another one, which nobody knows
/// before.
/// </summary>
[MatchWindow(LogicAtomWindowGameplay.WndCard)]
public sealed class UICardViewController(IContext context, GadgetManager gadgets, PricesConfig prices)
    : UICardViewControllerBase<CardTurnConfig>(context, prices),
        ICardStrategySelector
{
    GadgetController _swap = null!;

    public event Action<DrawnCardData>? CardDrawn;

    protected override void Open(IUIBinder binder, CardTurnConfig request)
    {
        Open(binder, request.Card);
        _swap = gadgets.GetGadgetController(GadgetID.Chance, request.Player, View.SwapGadget);
        _swap.IsShownByGameplay = true;
        foreach (var widget in View.Widgets)
            gadgets.SetupWidget(widget);
        AtClose(gadgets.ResetButtonsAndWidgets);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndCardAccept, () =>
        {
            if (View.IsRead)
                EndTurn(isForced: false);
        });
        binder.BindAction(EventSource.WndCardSwap, OnSwapped);
    }

    void OnSwapped()
    {
        if (!View.IsRead || _swap.Aply() is not { } gadget)
            return;
        View.TurnDown();
        CardDrawn?.Invoke(new DrawnCardData([gadget], IsForced: false));
    }

    public void ShowNext(CardTurnConfig config) => Show(config.Card);

    public void ForceStrategy() => EndTurn(isForced: true);

    // The match goes on when the card is out of sight.
    void EndTurn(bool isForced)
    {
        var drawn = CardDrawn;
        var data = new DrawnCardData([], isForced);
        CardDrawn = null;
        OnAfterClosed(_ => drawn?.Invoke(data));
        Close(WindowResult.Yes);
    }
}
