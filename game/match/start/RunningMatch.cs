using Mercavia.Engine;

namespace Mercavia;

/// <summary>Leads the player back to a match that he has begun on another device. On his own one he remembers it.</summary>
public sealed class RunningMatch(IContext context) : Entity(context)
{
    /// <summary>Seconds in which the service has to tell of it. Meanwhile he may have begun something else.</summary>
    const float Patience = 5;

    /// <summary>The service tells of a match only those who play there, and haven't said farewell.</summary>
    static readonly string Filter = $"{MatchmakingConst.StateKey} = {(int)RoomState.InProgress}";

    public void Find()
    {
        var search = new RoomListUpdatePeer(Context);
        search.OnSuccess(rooms => Return(rooms[0], search.Region)).UpdateRoomList(Filter, Patience);
    }

    void Return(Room room, string region)
    {
        if (StartupManager.IsBusy || RoomManagement.CurrentRoom != null || Variables.SavedRoomData != null)
            return;
        string id = StartupManager.GetIdForJoin(room, region);
        Log.Info($"A match goes on without its player: {id}");
        var mode = room.GameSettings;
        Variables.SavedRoomData = new SavedRoomData(UserInfo.MasterId, id, "", PremiumBasketWasBeenUsed: false, Smile3DUseCount: 0, null)
        {
            IsForChips = mode.IsForChips,
            IsTournament = mode.Tournament,
        };
        StartupManager.JoinRoom(id);
    }
}
