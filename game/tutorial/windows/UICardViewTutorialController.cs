namespace Mercavia;

/// <summary>Cards that the player of the lesson turns over, one after another. He draws the last.</summary>
public sealed record TutorialCards(IReadOnlyList<CardData> Cards) : IWindowRequest<LogicAtomWindowGameplay>
{
    public LogicAtomWindowGameplay Window => LogicAtomWindowGameplay.WndCardViewTutorial;
}

/// <summary>Turns over the cards that the lesson has chosen: all but the last can only be put back, for a booster, and the last only taken.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndCardViewTutorial)]
public sealed class UICardViewTutorialController(IContext context, PricesConfig prices)
    : UICardViewControllerBase<TutorialCards>(context, prices)
{
    Queue<CardData> _cardsToShow = new();

    protected override void Open(IUIBinder binder, TutorialCards request)
    {
        _cardsToShow = new(request.Cards);
        Open(binder, _cardsToShow.Dequeue());
        View.SwapGadget.ShowGadget(_cardsToShow.Count > 0);
        View.SwapGadget.SetQuantity(TrialGadgetsPurchaser.Count);
        foreach (var widget in View.Widgets)
            widget.SetVisible(false);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.WndCardSwap, () =>
        {
            if (_cardsToShow.TryDequeue(out var card))
                Show(card);
            View.SwapGadget.ShowGadget(_cardsToShow.Count > 0);
        });
        binder.BindAction(EventSource.WndCardAccept, () =>
        {
            if (_cardsToShow.Count == 0)
                Close(WindowResult.Yes);
        });
    }

    public override void Escape() { }
}
