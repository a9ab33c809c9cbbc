namespace Mercavia;

/// <summary>
/// Lets a player see the card that he is about to draw, and pass it over for the next one as long as his boosters last. The board draws
/// when he has accepted.
/// </summary>
[MatchWindow(LogicAtomWindowGameplay.WndCard)]
public sealed class UICardViewController(IContext context, GadgetManager gadgets, PricesConfig prices) : TurnWindow(context), ICardStrategySelector
{
    readonly List<AppliedGadget> _appliedGadgets = [];
    CardTurnConfig _config = null!;
    GadgetController _swap = null!;
    UICardView _view = null!;

    public event Action<DrawnCardData>? CardDrawn;

    /// <param name="args">The <see cref="CardTurnConfig"/>.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _config = (CardTurnConfig)args[0]!;
        _appliedGadgets.Clear();
        var card = _config.ChanceCardPeeker.PeekCard(0)!;
        _view = CreateView<UICardView>(binder, card.ViewData.CardsViewPrefabName ?? WindowNames.UICardView, GUILayer.TopWindows);
        _swap = gadgets.GetGadgetController(GadgetID.Chance, _config.Player, _view.SwapGadget);
        _swap.IsShownByGameplay = true;
        foreach (var widget in _view.Widgets)
            gadgets.SetupWidget(widget);
        _view.ShowCard(card, prices);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndCardAccept, () => EndTurn(isForced: false));
        binder.BindAction(EventSource.WndCardSwap, Swap);
    }

    void Swap()
    {
        if (_swap.Aply() is not { } gadget)
            return;
        _appliedGadgets.Add(gadget);
        _view.ShowCard(_config.ChanceCardPeeker.PeekCard(_appliedGadgets.Count)!, prices);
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

    protected override void OnClose() => gadgets.ResetButtonsAndWidgets();
}
