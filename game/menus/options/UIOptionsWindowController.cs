using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The player's settings on this machine. Each takes effect at once.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndOptions)]
public sealed class UIOptionsWindowController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    UIOptionsWindow _view = null!;
    Rebinding? _rebinding;

    /// <param name="args">Whether it opens over a match.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        bool isMatchInProgress = args is [true, ..];
        _view = CreateView<UIOptionsWindow>(binder, WindowNames.UIOptionsWindow, GUILayer.ModalDialog, WindowId);
        new OptionsGeneralPage(Context).Initialize(_view.AddPage(Locales.GameUI.OptionsTxtGeneralTab), binder, WindowId);
        new OptionsPicturePage(Context).Initialize(_view.AddPage(Locales.GameUI.OptionsTxtVideo), binder, WindowId);
        new UIOptionsAudioSettingsTabController(Context).Initialize(
            _view.AddPage(Locales.GameUI.OptionsTxtSoundTab),
            binder,
            WindowId,
            isMatchInProgress
        );
        if (VoiceChatService is { IsAvailable: true } voice)
            new UIOptionsVoiceChatSettingsController(Context, voice, OnRebindStarted).Initialize(
                _view.AddPage(Locales.GameUI.OptionsTxtVoiceChatHeader),
                binder,
                WindowId,
                isMatchInProgress
            );
        new OptionsAccountPage(Context).Initialize(_view.AddPage(Locales.GameUI.OptionsTxtAccountTab), binder, WindowId, isMatchInProgress);
    }

    void OnRebindStarted(IKeyController key)
    {
        Log.Info("#voice rebind started");
        _view.IsWaitingForKey = true;
        Keys.Global.Back.Disable();
        _rebinding = key.Rebind(OnRebindCompleted, OnRebindCanceled);
    }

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

    void HideRebind()
    {
        if (IsActiveView)
            _view.IsWaitingForKey = false;
    }

    protected override void OnClose()
    {
        // A match can begin meanwhile, and its first key would be taken.
        _rebinding?.Cancel();
        DataSaver.Save();
    }
}
