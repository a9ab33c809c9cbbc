using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The friend beside the player, with whom he plays against two others.</summary>
public class TeamClientBehaviour : Entity, IDisposable
{
    /// <summary>Seconds for which who never says who he is keeps the friend's place: to the host it looks free.</summary>
    const double TimeToIntroduce = 20;

    readonly RoomSettings _room;
    readonly Routine _introduction;

    public TeamClientBehaviour(IContext context, RoomSettings room)
        : base(context)
    {
        _room = room;
        _introduction = CoroutineManager.StartCoroutine(SendNamelessAway());
    }

    /// <summary>As he was seen last; null when he isn't there.</summary>
    public RoomPlayerInfo? FriendSeat { get; private set; }

    public virtual void Dispose() => _introduction.Stop();

    /// <summary>Looks who sits there now.</summary>
    /// <returns>The friend who has gone, if one has. Another one may have come.</returns>
    public RoomPlayerInfo? Look()
    {
        var (seats, before) = (_room.RoomPlayersSettings, FriendSeat);
        FriendSeat = seats.RoomPlayerInfos.FirstOrDefault(seat => seat.GameServiceId == before?.GameServiceId);
        // Both get other places as others come, one after the other: only a new friend is known by his.
        if (FriendSeat == null && seats.GetRoomPlayerInfo(_room.MyPlayerId) is { } own)
            FriendSeat = seats.GetRoomPlayerInfo(own.SlotIndex ^ 1);
        return FriendSeat?.GameServiceId == before?.GameServiceId ? null : before;
    }

    /// <summary>Only a host can. Who has gone and come again has a new seat.</summary>
    IEnumerator SendNamelessAway()
    {
        while (true)
        {
            yield return Wait.Until(() => FriendSeat is { IsIntroduced: false });
            var (id, due) = (FriendSeat!.Id, World.Clock.RealTime + TimeToIntroduce);
            bool IsThere() => FriendSeat is { IsIntroduced: false } seat && seat.Id == id;
            yield return Wait.Until(() => !IsThere() || World.Clock.RealTime > due);
            if (IsThere())
                _room.RemovePlayerFromSlot(FriendSeat.SlotIndex);
        }
    }
}
