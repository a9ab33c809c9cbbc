namespace Mercavia;

/// <summary>
/// Lets a player see the card that he is about to draw, and pass it over for the next one as long as his boosters last. The board draws
/// when he has accepted.
/// </summary>
[MatchWindow(LogicAtomWindowGameplay.WndCard)]
public sealed class UICardViewController(IContext context, GadgetManager gadgets, PricesConfig prices)
    : UICardViewControllerBase<CardTurnConfig>(context, prices),
        ICardStrategySelector
{
    readonly List<AppliedGadget> _appliedGadgets = [];
    CardTurnConfig _config = null!;
    GadgetController _swap = null!;

    public event Action<DrawnCardData>? CardDrawn;

    int CardIndex => _appliedGadgets.Count;

    protected override void Open(IUIBinder binder, CardTurnConfig request)
    {
        _config = request;
        _appliedGadgets.Clear();
        Open(binder, _config.ChanceCardPeeker.PeekCard(CardIndex)!);
        _swap = gadgets.GetGadgetController(GadgetID.Chance, _config.Player, View.SwapGadget);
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
        _appliedGadgets.Add(gadget);
        Log.Info($"---- ADD: {CardIndex},   <--{gadget}");
        Show(_config.ChanceCardPeeker.PeekCard(CardIndex)!);
    }

    public void ForceStrategy() => EndTurn(isForced: true);

    // The match goes on when the card is out of sight.
    void EndTurn(bool isForced)
    {
        var drawn = CardDrawn;
        var data = new DrawnCardData([.. _appliedGadgets], isForced);
        CardDrawn = null;
        OnAfterClosed(_ => drawn?.Invoke(data));
        Close(WindowResult.Yes);
    }
}
