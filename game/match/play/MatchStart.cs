using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Waits with this client until the room service has begun the match, and knows what all boards of it begin with.</summary>
public sealed class MatchStart : Entity
{
    /// <summary>Seconds until the room will never tell that its lobby is closed.</summary>
    const double Limit = 10;

    readonly RoomSettings _room;
    Routine? _routine;

    public MatchStart(IContext context, RoomSettings room)
        : base(context) => _room = room;

    /// <summary>What all that happens by chance follows from.</summary>
    public int Chance { get; set; }

    /// <param name="onDone">Hears whether the match has begun.</param>
    public void Wait(Action<bool> onDone) => _routine = CoroutineManager.StartCoroutine(WaitForRoom(onDone));

    public void Stop() => _routine?.Stop();

    /// <summary>Takes this client's seat again where the room knows its player by an earlier name. False when he has none.</summary>
    public bool TakeSeat()
    {
        var (seats, id) = (_room.RoomPlayersSettings, _room.MyPlayerId);
        if (seats.GetRoomPlayerInfo(id) != null)
            return true;
        Log.Error("CheckCurrentPlayerInfoIsValid. Current client room player info is undefined (id: " + id + "). Must be defined");
        Log.Info("Trying to get player info by gameservice id: " + UserInfo.MasterId);
        if (seats.RoomPlayerInfos.FirstOrDefault(each => each.GameServiceId == UserInfo.MasterId) is not { } seat)
        {
            Log.Error("CheckCurrentPlayerInfoIsValid. Failed to get room player info by GameService id");
            return false;
        }
        Log.Info("CheckCurrentPlayerInfoIsValid. Room player info was found by GameService id");
        if (id.Length == 0)
        {
            Log.Error("CheckCurrentPlayerInfoIsValid. Current player id is undefined");
            return false;
        }
        string earlierId = seat.Id!;
        seat.AddIdToLast(earlierId);
        seat.Id = id;
        seats.SetPlayerProperties(seat.SlotIndex, seat);
        // The others must know him by it, too.
        _room.ChangePlayerId(earlierId);
        _room.TakeSeats();
        return true;
    }

    IEnumerator WaitForRoom(Action<bool> onDone)
    {
        // Whoever has just closed the lobby himself is ahead of the room.
        double due = World.Clock.RealTime + Limit;
        while (_room.Seed == null && World.Clock.RealTime < due)
        {
            // Whoever is cut off hears nothing: he comes back, or is led away.
            if (_room.RoomId == null)
                due = World.Clock.RealTime + Limit;
            yield return null;
        }
        if (_room.Seed is { } seed)
            Chance = seed;
        onDone(_room.Seed != null);
    }
}
