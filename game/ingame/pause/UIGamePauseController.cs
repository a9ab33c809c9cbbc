namespace Mercavia;

/// <summary>Lets a player leave his match, or go back to it. The match itself goes on.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndGamePause)]
public sealed class UIGamePauseController(IContext context, PlayersHolder players, IRoomSettings room)
    : UIWindowCommonController<LogicAtomWindowGameplay>(context)
{
    IReadOnlyList<PlayerPanelController> _panels = [];

    /// <param name="args">The <see cref="Timeline"/> of the match.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        Log.Info("Player opened GamePause menu");
        var view = CreateView<UIGamePause>(binder, WindowNames.UIGamePause, GUILayer.ModalDialog, WindowId);
        view.ShowOptionsButton(LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndOptions));
        _panels = new GameplayPlayerPanelFactory(Context, view.Panels, args.ElementAtOrDefault(0) as Timeline).Create(players.Players);
        view.ShowMapSettingsButton(LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndMapQuickSettings));
        if (LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndPublicPlayerProfile))
            foreach (var panel in _panels)
                // Bots and guests have none.
                if (panel.Player.NetPlayer.RoomInfo?.GameServiceId is { Length: > 0 } id)
                    panel.View.ClearBind(() => LobbyUIManager.Show(new PublicProfile(id)));
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndGamePauseBackBtn, () => GoBack("back button"), WindowId);
        binder.BindAction(EventSource.WndGamePauseOptionsBtn, ShowOptions, WindowId);
        binder.BindAction(EventSource.WndGamePauseMapSettings, ShowRules, WindowId);
        binder.BindAction(EventSource.WndGamePauseExitBtn, AskToLeave, WindowId);
    }

    void ShowOptions()
    {
        Log.Info("Player open OptionsWindow");
        LobbyUIManager.Show(new GameOptions(IsMatchInProgress: true));
    }

    void ShowRules() =>
        LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndMapQuickSettings, UserMapData.Of(World, room.GameModeSettings), false);

    void AskToLeave()
    {
        Log.Info("Player clicked EXIT");
        var question = new DialogData()
            .WithTitle("mainmenu_dlg_exit_header")
            .WithDescription("mainmenu_dlg_exit")
            .WithButton("gui_btn_yes", ButtonCommands.Confirm)
            .WithButton("gui_btn_no", ButtonCommands.Close);
        LobbyUIManager
            .ShowWindow(LogicAtomWindowLobby.WndModalDialog, question)
            ?.OnAfterClosed(answer =>
            {
                if (answer == WindowResult.Yes)
                    Close(WindowResult.Quit);
            });
    }

    public override void Escape() => GoBack("escape key");

    void GoBack(string how)
    {
        Log.Info($"Player close GamePause menu by {how}");
        Close(WindowResult.Back);
    }

    protected override void OnClose()
    {
        foreach (var panel in _panels)
            panel.Release();
        _panels = [];
    }
}
