using System.Collections;
using Mercavia.Engine;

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
            // Whatever is played there by now.
            var wish = room.GameModeSettings.ToTable();
            wish.Remove(MatchmakingConst.GameKey);
            wish.Remove(MatchmakingConst.MapKey);
            yield return SitDown(wish);
            if (RoomManagement.CurrentRoom == null)
            {
                new JoinFailure(Context).FailToJoin(isReturning: false, ConnectionReason.PhotonDeclined);
                yield break;
            }
            var lobby = new LobbyWay(Context);
            if (room.IsMaster)
                room.ChangeMode(mode => lobby.Prepare(mode));
            lobby.Show(LogicAtomWindowLobby.WndWithoutBet, isSlave: !room.IsMaster);
        }

        async Task SitDown(Dictionary<string, object?> wish)
        {
            // The first one sets the table, and so does the fifth.
            if (await RoomManagement.JoinRandomRoom(wish) != null)
                await RoomManagement.CreateRoom("", wish, MatchmakingConst.MaxPlayersInGameRoom);
        }
    }
}
