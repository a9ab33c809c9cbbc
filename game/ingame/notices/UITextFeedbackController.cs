namespace Mercavia;

/// <summary>Tells a player in a picture and a few words what happened to him.</summary>
[MatchWindow(LogicAtomWindowGameplay.TextFeedback)]
public sealed class UITextFeedbackController(IContext context) : RequestWindow<LogicAtomWindowGameplay, TextFeedbackParameter>(context)
{
    protected override void Open(IUIBinder binder, TextFeedbackParameter request)
    {
        var view = CreateView<UITextFeedback>(binder, WindowNames.UITextFeedback, GUILayer.TopWindows);
        view.Show(request.Locale, request.Look);
        if (request.Look.Type != FeedbackType.Neutral)
            AudioManager?.PlayFx(request.Look.Type == FeedbackType.Positive ? Sounds.NewsGood : Sounds.NewsBad);
        this.CloseAfter(view, request.Duration);
    }
}
