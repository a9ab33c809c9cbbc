namespace Mercavia;

/// <param name="Words">Whose card it is, and what it's called.</param>
/// <param name="Duration">Seconds that it is shown.</param>
public sealed record AppliedCard(CardViewData Card, string Words, PlayerColor Color, float Duration)
    : IWindowRequest<LogicAtomWindowGameplay>
{
    public LogicAtomWindowGameplay Window => LogicAtomWindowGameplay.ApplyCard;
}

/// <summary>Shows the picture of a card whose effect comes to bear.</summary>
[MatchWindow(LogicAtomWindowGameplay.ApplyCard)]
public sealed class UIApplyCardController(IContext context) : RequestWindow<LogicAtomWindowGameplay, AppliedCard>(context)
{
    protected override void Open(IUIBinder binder, AppliedCard request) =>
        CreateView<UIApplyCardView>(binder, WindowNames.UIApplyCardView, GUILayer.TopWindows)
            .Play(request.Card, request.Words, request.Color.Glaze(), request.Duration, () => Close());
}
