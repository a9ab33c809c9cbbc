using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>To a private table that is known by a name: whoever starts with the same one sits down there, too.</summary>
sealed class MeetingWay(IContext context) : Entity(context)
{
    public void Meet(string table)
    {
        StartupManager.Travel(Run());

        IEnumerator Run()
        {
            LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndConnecting);
            using var connecting = StartupManager.Connect(StartupManager.SelectedRegion);
            yield return Wait.Until(() => connecting.IsCompleted);
            var room = StartupManager.OpenSharedRoom();
            room.GameModeSettings.AddModification("table", table);
            var wish = room.GameModeSettings.ToTable();
            // The first one sets it, and so does the fifth.
            void SetTable(ConnectionReason reason) => RoomManagement.CreateRoom("", wish, MatchmakingConst.MaxPlayersInGameRoom);
            RoomManagement.RandomJoinFailed += SetTable;
            RoomManagement.JoinRandomRoom(wish);
            yield return Wait.Until(() => RoomManagement.CurrentRoom != null || !RealtimeMultiplayerBackend.IsConnected);
            RoomManagement.RandomJoinFailed -= SetTable;
            if (RoomManagement.CurrentRoom == null)
                new JoinFailure(Context).FailToJoin(isReturning: false, ConnectionReason.PhotonDeclined);
            else
                new LobbyWay(Context).Show(LogicAtomWindowLobby.WndWithoutBet, isSlave: !room.IsMaster);
        }
    }
}
