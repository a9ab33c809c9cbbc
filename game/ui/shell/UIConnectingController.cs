namespace Mercavia;

/// <summary>Shows how far loading has come. With any argument it only hides what is behind it.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndConnecting)]
public sealed class UIConnectingController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    UIConnecting _connecting = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        // Over a match that is being laid out, with all that belongs to it, there is nothing to tell.
        bool isCurtain = args.Length > 0;
        _connecting = CreateView<UIConnecting>(binder, WindowNames.UIConnecting, isCurtain ? GUILayer.TopWindows : GUILayer.Loader);
        if (isCurtain)
            _connecting.BecomeCurtain();
        Progress.ProgressChanged += OnProgressChanged;
        AtClose(() => Progress.ProgressChanged -= OnProgressChanged);
        LoadingNotifier.NotifyEvent += OnNotifyEvent;
        AtClose(() => LoadingNotifier.NotifyEvent -= OnNotifyEvent);
    }

    void OnProgressChanged(object? sender, float share) => _connecting.SetProgress(share);

    void OnNotifyEvent(object? sender, LocaleKey step) => _connecting.SetTextRxLocale(Localization.GetRxLocale(step));
}
