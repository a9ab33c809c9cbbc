namespace Mercavia;

/// <summary>A card that the player of the lesson draws.</summary>
public sealed record TutorialCard(CardData Card) : IWindowRequest<LogicAtomWindowGameplay>
{
    public LogicAtomWindowGameplay Window => LogicAtomWindowGameplay.WndCardViewTutorial;
}

/// <summary>Turns over the card that the lesson has chosen. There is no other one.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndCardViewTutorial)]
public sealed class UICardViewTutorialController(IContext context, PricesConfig prices)
    : UICardViewControllerBase<TutorialCard>(context, prices)
{
    protected override void Open(IUIBinder binder, TutorialCard request)
    {
        Open(binder, request.Card);
        View.SwapGadget.ShowGadget(false);
        foreach (var widget in View.Widgets)
            widget.SetVisible(false);
    }

    protected override void OnBindAction(IUIBinder binder) => binder.BindAction(EventSource.WndCardAccept, () => Close(WindowResult.Yes));

    public override void Escape() { }
}
