/*
 * Turns a press on the solo lobby's play button into the step that fits the player's path: making
 * a room, a quick game, or toggling what already runs. Room and path events, followed only between
 * AfterShow and AfterHide, redraw the stake on the button, as does each change of state.
 * OnStateChanged also moves the path on to WaitingStartGame once a table exists, and by that
 * changes what the next press does.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Plays at a table of the player's own when he has just made one up, else anywhere at once; and takes that back.</summary>
public sealed class SoloLobbyPlayButtonPanelController(SoloLobbyModel model, IUIBinder binder, SceneObject placeholder, IContext context)
    : LobbyPlayButtonPanelController<SoloLobbyModel>(model, binder, placeholder, context)
{
    protected override void AfterShow()
    {
        base.AfterShow();
        LobbyModel.RelatedRoomsDataUpdated += OnStakeChanged;
        LobbyModel.UserPathChanged += OnPathChanged;
    }

    protected override void AfterHide()
    {
        base.AfterHide();
        LobbyModel.RelatedRoomsDataUpdated -= OnStakeChanged;
        LobbyModel.UserPathChanged -= OnPathChanged;
    }

    void OnStakeChanged(LobbyRelatedRoomsData _) => ShowStake();

    void OnPathChanged(UserPathState _) => ShowStake();

    /// <summary>Nobody stakes anything unasked. After a farewell the button says Cancel for a moment longer.</summary>
    void ShowStake() => View.SetStake(LobbyModel.CurrentState == PlayButtonState.CoolDown ? 0 : LobbyModel.NextStake);

    protected override void OnClickPlayButton()
    {
        switch (LobbyModel.CurrentPathState)
        {
            case UserPathState.CreateNewRoom:
                LobbyModel.Play(EntryMode.CreateRoom, UserPathState.WaitingStartGame);
                break;
            case UserPathState.EnterLobbyScreen:
                // The mode is set before GetBetValueByIndex(0) is called, so that index 0 is
                // looked up among the bets of FastLaunch.
                BetChecker.Initialize(BetMode.FastLaunch);
                LobbyModel.ChangeGameMode(teamMode: false, quick: true, withoutBoosters: true);
                LobbyModel.ChangeBet(0, BetChecker.GetBetValueByIndex(0));
                LobbyModel.Play(EntryMode.FindOrCreateRoom, UserPathState.FastLaunch);
                break;
            case UserPathState.WaitingStartGame or UserPathState.FastLaunch:
                LobbyModel.TogglePlay();
                break;
        }
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        ShowStake();
        if (
            LobbyModel is
            {
                // The path is moved only while it isn't WaitingStartGame yet; without that test
                // each later change of state would ask for the same step again.
                CurrentState: PlayButtonState.Cancel or PlayButtonState.Play,
                HasTable: true,
                CurrentPathState: not UserPathState.WaitingStartGame
            }
        )
            LobbyModel.UserGoToPathState(UserPathState.WaitingStartGame);
    }
}
