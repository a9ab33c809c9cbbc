namespace Mercavia;

/// <summary>Shows how far loading has come.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndConnecting)]
public sealed class UIConnectingController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    UIConnecting _connecting = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _connecting = CreateView<UIConnecting>(binder, WindowNames.UIConnecting, GUILayer.Loader);
        Progress.ProgressChanged += OnProgressChanged;
        AtClose(() => Progress.ProgressChanged -= OnProgressChanged);
        LoadingNotifier.NotifyEvent += OnNotifyEvent;
        AtClose(() => LoadingNotifier.NotifyEvent -= OnNotifyEvent);
    }

    void OnProgressChanged(object? sender, float share) => _connecting.SetProgress(share);

    void OnNotifyEvent(object? sender, LocaleKey step) => _connecting.SetTextRxLocale(Localization.GetRxLocale(step));
}
