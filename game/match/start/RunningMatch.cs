using Mercavia.Engine;

namespace Mercavia;

/// <summary>Leads the player back to a match that he has begun on another device. On his own one he remembers it.</summary>
public sealed class RunningMatch(IContext context) : Entity(context)
{
    /// <summary>Seconds in which the service has to tell of it. Meanwhile he may have begun something else.</summary>
    const float Patience = 5;

    /// <summary>Seconds for which his last word to that table may be on its way.</summary>
    const float Farewell = 60;

    /// <summary>The service tells of a match only those who play there, and haven't said farewell.</summary>
    static readonly string Filter = $"{MatchmakingConst.StateKey} = {(int)RoomState.InProgress}";

    /// <summary>The same as soon as he has left the table where he thinks he still waits.</summary>
    public void FindSoon()
    {
        void Begin(bool _)
        {
            if (StartupManager.IsBusy || RoomManagement.CurrentRoom != null)
                return;
            StartupManager.ForgetCurrentRoom();
            Find();
        }
        CoroutineManager.WaitWhileWithTimeout(() => RoomManagement.CurrentRoom != null, Begin, Farewell);
    }

    /// <param name="saved">What this device remembers. He may have ended that match elsewhere, and begun another.</param>
    public void Find(SavedRoomData? saved = null)
    {
        var search = new RoomListUpdatePeer(Context);
        search
            .OnSuccess(rooms =>
                Return(saved, [.. rooms.Select(room => (StartupManager.GetIdForJoin(room, search.Region), room.GameSettings))])
            )
            .OnFailure(() => Return(saved, []))
            .UpdateRoomList(Filter, Patience);
    }

    void Return(SavedRoomData? saved, (string Id, GameModeSettings Mode)[] running)
    {
        if (StartupManager.IsBusy || RoomManagement.CurrentRoom != null || Variables.SavedRoomData?.RoomId != saved?.RoomId)
            return;
        if (saved != null && (running.Length == 0 || running.Any(match => match.Id == saved.RoomId)))
            StartupManager.JoinRoom(saved.RoomId);
        else if (running is [var (id, mode), ..])
        {
            Log.Info($"A match goes on without its player: {id}");
            Variables.SavedRoomData = SavedRoomData.Begin(UserInfo.MasterId, id) with
            {
                IsForChips = mode.IsForChips,
                IsTournament = mode.Tournament,
            };
            StartupManager.JoinRoom(id);
        }
    }
}
