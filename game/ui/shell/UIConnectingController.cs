namespace Mercavia;

/// <summary>Shows how far loading has come.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndConnecting)]
public sealed class UIConnectingController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    UIConnecting _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UIConnecting>(binder, WindowNames.UIConnecting, GUILayer.Loader);
        Progress.ProgressChanged += OnProgress;
        LoadingNotifier.NotifyEvent += OnStep;
    }

    protected override void OnClose()
    {
        Progress.ProgressChanged -= OnProgress;
        LoadingNotifier.NotifyEvent -= OnStep;
    }

    void OnProgress(object? sender, float share) => _view.SetGoal(share);

    void OnStep(object? sender, LocaleKey step) => _view.Say(step);
}
