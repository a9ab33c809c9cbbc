/*
 * Opens the feedback letter and, when it's submitted, sends it with the version, player number and
 * name in its heading, then closes.
 */
namespace Mercavia;

/// <summary>Sends what the player writes to those who make the game.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndRateUsFeedback)]
public sealed class UIFeedbackScreenController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    UIFeedbackScreenView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args) =>
        _view = CreateView<UIFeedbackScreenView>(binder, WindowNames.UIFeedbackScreen, GUILayer.TopWindows, WindowId);

    protected override void OnBindAction(IUIBinder binder)
    {
        // Bound without the window id, just as the view binds its button.
        binder.BindAction(EventSource.WndFeedbackSubmitButton, OnSubmitButtonClicked);
        base.OnBindAction(binder);
    }

    void OnSubmitButtonClicked()
    {
        string sender =
            $"{VersionNumberProvider.ApplicationVersion} {VersionNumberProvider.BuildVersion} {UserInfo.MasterId} {UserInfo.Name}";
        // Before Close, because the text is still read from the view.
        ReportSystem.SendFeedback($"{Config.MainWindowTitle} {sender}", _view.InputFieldContent);
        Close();
    }
}
