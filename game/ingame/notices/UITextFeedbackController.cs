namespace Mercavia;

/// <summary>Tells a player in a picture and a few words what happened to him.</summary>
[MatchWindow(LogicAtomWindowGameplay.TextFeedback)]
public sealed class UITextFeedbackController(IContext context) : Window<LogicAtomWindowGameplay>(context)
{
    /// <param name="args">The <see cref="TextFeedbackParameter"/>.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        if (args is not [TextFeedbackParameter { Locale: { } words } feedback])
        {
            Log.Error(args.Length == 0 ? "Can't show feedback window. No args" : "Feedback parameter or it's RxLocale is not defined");
            Close();
            return;
        }
        var view = CreateView<UITextFeedback>(binder, WindowNames.UITextFeedback, GUILayer.TopWindows);
        view.Show(words, feedback.Look);
        this.CloseAfter(view, feedback.Duration);
    }
}
