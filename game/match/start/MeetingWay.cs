using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Into a match with whoever names the same table, without a lobby: to try matches out.</summary>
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
            var (mode, seats) = (room.GameModeSettings, room.RoomPlayersSettings);
            mode.AddModification("table", table);
            var wish = mode.ToTable();
            void OpenTable(ConnectionReason reason) => RoomManagement.CreateRoom("", wish, maxPlayers: 2);
            RoomManagement.RandomJoinFailed += OpenTable;
            RoomManagement.JoinRandomRoom(wish);
            yield return Wait.Until(() => seats.PlayerCount == 2);
            RoomManagement.RandomJoinFailed -= OpenTable;
            if (room.IsMaster)
                room.CurrentRoomState = RoomState.ConfirmStart;
            yield return Wait.Until(() => mode.CurrentRoomState >= RoomState.ConfirmStart);
            StartupManager.Arrive(LogicAtomWindowLobby.WndWithoutBet);
        }
    }
}
