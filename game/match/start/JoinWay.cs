using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>To a table of others, by its number or an invitation.</summary>
sealed class JoinWay(IContext context) : Entity(context)
{
    const int MAX_ATTEMPTS_TO_RECONNECT = 3;

    /// <summary>Joins a table by the id that players tell each other, or comes back to the match that is played there.</summary>
    /// <param name="waitAfterJoin">Seconds before its lobby opens.</param>
    public void Join(string launchParameters, double waitAfterJoin)
    {
        bool isReturning = Variables.SavedRoomData?.RoomId == launchParameters;
        StartupManager.Travel(Run());

        IEnumerator Run()
        {
            // Nothing that was open lies over the table. The menu stays until it's there: many numbers lead nowhere.
            LobbyUIManager.CloseWindowsByCondition(static window =>
                window.TypeWindow != LogicAtomWindowLobby.WndMainMenu && !window.TypeWindow.Is(WindowTraits.Lasting)
            );
            if (InvitationParametersFactory.Create(launchParameters) is not { } table)
            {
                FailToJoin(isReturning, ConnectionReason.UNDEFINED);
                yield break;
            }
            RoomSettings room;
            ConnectionReason? failure;
            do
            {
                using var connecting = StartupManager.Connect(table.Region);
                yield return Wait.Until(() => connecting.IsCompleted);
                room = StartupManager.OpenSharedRoom();
                failure = null;
                using var joining = new JoinRoomCommand(Context, table.Code)
                    .TryFor(isReturning ? MAX_ATTEMPTS_TO_RECONNECT : 1)
                    .OnFailure(reason => failure = reason);
                joining.Execute();
                yield return Wait.Until(() => joining.IsCompleted);
                // The line has broken again. That says nothing of the table.
            } while (failure != null && !RealtimeMultiplayerBackend.IsConnected);
            if (failure != null)
            {
                FailToJoin(isReturning, failure.Value);
                yield break;
            }
            var mode = room.GameModeSettings;
            Log.Info($"HandleJoinRoomSucceeded: roomId={table.Code} roomType={table.Lobby} roomState={mode.CurrentRoomState}");
            // Whoever played there finds out by the room's log whether it's true.
            if (mode.CurrentRoomState == RoomState.Finished && !isReturning)
            {
                FailToJoin(isReturning, ConnectionReason.UNDEFINED);
                yield break;
            }
            if (mode.CurrentRoomState >= RoomState.ConfirmStart)
            {
                yield return new ReturnWay(Context).Return(room);
                yield break;
            }
            yield return Wait.Seconds(waitAfterJoin);
            if (RoomManagement.CurrentRoom == null)
            {
                Log.Info("HandleJoinedRoomLobby Current room is null");
                FailToJoin(isReturning: false, ConnectionReason.RoomDoesNotExist);
                yield break;
            }
            bool isAmongFriends = mode.IsAmongFriends();
            // All have gone home meanwhile.
            if (isReturning && isAmongFriends && Context.Get<RoomClient>()!.Room is { Members.Count: 1 })
            {
                RoomManagement.LeaveRoom();
                FailToJoin(isReturning, ConnectionReason.RoomDoesNotExist);
                yield break;
            }
            // There he is remembered for as long as they are.
            if (isAmongFriends)
                StartupManager.ForgetCurrentRoom();
            // Whose program had ended still leads them.
            new LobbyWay(Context).Show(GetLobby(mode), isSlave: !(isAmongFriends && room.IsMaster));
            InvitesHandler.ForgetInvitesTo(launchParameters);
            if (InvitesHandler.LastInviteRoomId == launchParameters && Context.Get<IAchievementManager>() is { } achievements)
            {
                achievements.SetAchievementGroupProgress(AchievementGroup.FriendlyMarket);
                achievements.Upload();
            }
            InvitesHandler.ResetLastInviteRoomId();
        }
    }

    void FailToJoin(bool isReturning, ConnectionReason reason) => new JoinFailure(Context).FailToJoin(isReturning, reason);

    static LogicAtomWindowLobby GetLobby(GameModeSettings mode) =>
        mode switch
        {
            { ModeWithFriend: true } => LogicAtomWindowLobby.WndWithBetAndFriend,
            { ModeWithBet: true } => LogicAtomWindowLobby.WndWithBetSolo,
            { Tournament: true } => LogicAtomWindowLobby.WndTournamentMatch,
            { League: true } => LogicAtomWindowLobby.WndLeaguesLobby,
            _ => LogicAtomWindowLobby.WndWithoutBet,
        };
}
