/*
 * Runs the pause menu from opening to closing. Initialize creates the view, fills its panels with
 * the match's players and shows only what the lobby has windows for. OnBindAction then ties the
 * buttons' events to handlers, matched by WindowId. The menu closes itself with Back, or with Quit
 * once leaving is confirmed.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets a player leave his match, or go back to it. The match itself goes on.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndGamePause)]
public sealed class UIGamePauseController(IContext context, GameView match, IRoomSettings room)
    : UIWindowCommonController<LogicAtomWindowGameplay>(context)
{
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        Log.Info("Player opened GamePause menu");
        var view = CreateView<UIGamePause>(binder, WindowNames.UIGamePause, GUILayer.ModalDialog, WindowId);
        view.ShowOptionsButton(LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndOptions));
        var panels = new GameplayPlayerPanelFactory(Context, view.Panels, match.Timeline).Create(match.Board.PlayersHolder.Players);
        // These panels are made for this menu alone, so each follows the match's turn timer only
        // until the menu closes and releases it.
        foreach (var panel in panels)
        {
            panel.FollowTime(match.TurnTimer);
            AtClose(panel.Release);
        }
        view.ShowMapSettingsButton(LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndMapQuickSettings));
        // Without a profile window in the lobby, no panel gets a click action here.
        if (LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndPublicPlayerProfile))
            foreach (var panel in panels)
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

    /// <summary>
    /// Opens the room's rules for reading only, as CanChange is false.
    /// </summary>
    void ShowRules() => LobbyUIManager.Show(new MapRules(UserMapData.Of(World, room.GameModeSettings), CanChange: false));

    void AskToLeave()
    {
        Log.Info("Player clicked EXIT");
        // What AskToLeave returns is handed to AtClose, like the panels' Release, to be dealt with
        // when this menu closes.
        AtClose(LobbyUIManager.AskToLeave(match.Board, room.GameModeSettings, Variables.SavedRoomData, answer =>
            {
                // Any answer but Yes leaves the menu open.
                if (answer == WindowResult.Yes)
                    Close(WindowResult.Quit);
            }));
    }

    public override void Escape() => GoBack("escape key");

    /// <summary>
    /// Shared by the button and the escape key, which differ only in the logged text.
    /// </summary>
    void GoBack(string how)
    {
        Log.Info($"Player close GamePause menu by {how}");
        Close(WindowResult.Back);
    }
}
