/*
 * Opens the player's settings and joins their pages. Open creates the view from the platform's
 * template, has each page class add its options, and gives one OptionLocks to those whose options
 * can close; the game loop updates it at each tick until the window closes. While a new key for
 * voice chat is awaited, the rebind methods cover the view and keep Back disabled.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The player's settings.</summary>
/// <param name="IsMatchInProgress">Some of them must not change while he plays.</param>
public sealed record GameOptions(bool IsMatchInProgress = false) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndOptions;
}

/// <summary>The player's settings on this machine. Each takes effect at once.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndOptions)]
public sealed class UIOptionsWindowController(IContext context) : RequestWindow<GameOptions>(context)
{
    readonly IOptionsWindowConfig _config = OptionsWindowConfigFactory.Create(MVPlatform.Current);
    UIOptionsWindow _view = null!;

    protected override void Open(IUIBinder binder, GameOptions request)
    {
        // Both must hold: the request speaks of a match, and the startup manager hasn't lost its
        // GamePlayManager. With no startup manager at all the request alone decides.
        var locks = new OptionLocks(() => request.IsMatchInProgress && StartupManager is not { GamePlayManager: null });
        _view = CreateView<UIOptionsWindow>(binder, _config.ViewName, GUILayer.ModalDialog, WindowId);
        var general = _view.AddPage(Locales.GameUI.OptionsTxtGeneralTab);
        // The order of these calls is the order on the page: picture above sound on the left, and
        // the general options on the right.
        new OptionsPicturePage(Context).Initialize(general, binder, WindowId);
        new UIOptionsAudioSettingsTabController(Context).Initialize(general, binder, WindowId, locks);
        new OptionsGeneralPage(Context).Initialize(general, binder, WindowId, locks);
        if (VoiceChatService is { IsAvailable: true } voice)
            new UIOptionsVoiceChatSettingsController(Context, voice, OnRebindStarted).Initialize(
                _view.AddPage(Locales.GameUI.OptionsTxtVoiceChatHeader),
                binder,
                WindowId,
                locks
            );
        new OptionsAccountPage(Context, _config).Initialize(_view.AddPage(Locales.GameUI.OptionsTxtAccountTab), binder, WindowId, locks);
        void OnTick(object? sender, double seconds) => locks.Update();
        // Nothing reports that a lock's condition has changed, so the conditions are asked again
        // at each tick.
        GameLoop.Tick += OnTick;
        AtClose(() => GameLoop.Tick -= OnTick);
    }

    void OnRebindStarted(IKeyController key)
    {
        Log.Info("#voice rebind started");
        _view.IsWaitingForKey = true;
        Keys.Global.Back.Disable();
        // A match can begin meanwhile, and its first key would be taken.
        AtClose(key.Rebind(OnRebindCompleted, OnRebindCanceled).Cancel);
    }

    /// <summary>
    /// Back returns at once here, while after a cancel it waits for a frame. Bindings are saved
    /// only on this path.
    /// </summary>
    void OnRebindCompleted()
    {
        Log.Info("#voice rebind completed");
        HideRebind();
        Keys.Global.Back.Enable();
        Keys.SaveBindings();
    }

    void OnRebindCanceled()
    {
        Log.Info("#voice rebind canceled");
        HideRebind();
        CoroutineManager.StartCoroutine(EnableBack());

        // The press that cancelled must not close the window too.
        IEnumerator EnableBack()
        {
            yield return null;
            Keys.Global.Back.Enable();
        }
    }

    /// <summary>
    /// A rebind can also end because the window closes, so the view is touched only while it is
    /// active.
    /// </summary>
    void HideRebind()
    {
        if (IsActiveView)
            _view.IsWaitingForKey = false;
    }

    protected override void OnClose() => DataSaver.Save();
}
