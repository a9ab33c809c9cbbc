namespace Mercavia.Services;

/// <summary>A room before its match: people come and go, and say whether they play.</summary>
abstract class Lobby(Room room) : Phase(room)
{
    public static Lobby Create(Room room) =>
        room.Table.IsForFriends ? new PairLobby(room)
        : room.Table.HasPrice ? new HomeLobby(room)
        : room.Table.IsPrivate ? new PrivateLobby(room)
        : new FreeLobby(room);

    /// <summary>Null where nobody is at home, and everybody's word counts alike.</summary>
    public GuestList? Guests { get; } = room.Table.HasHost ? new(room.Context.Clock) : null;

    public override int SeatTimeToLive => Times.OfSeat;

    public override int EmptyTimeToLive => Room.Table.EmptyTimeToLive;

    public override bool AwaitsMaster => Guests != null;

    public override int? FindPlace(RoomPeer peer) =>
        Room.Seats.Count >= Room.Table.MaxPlayers
            ? null
            : Enumerable.Range(0, Room.Table.MaxPlayers).First(place => Room.Seats.TrueForAll(seat => seat.Place != place));

    /// <summary>Somebody here doesn't want to meet him whose word counts.</summary>
    public virtual bool TurnsAway(string userId) => IsClosedTo(userId);

    /// <summary>
    /// Its host avoids a user, or has gone: whom he had called mustn't come to whoever stays there, and may pass for him. But a table on whose name its people
    /// have agreed is everybody's.
    /// </summary>
    public bool IsClosedTo(string userId) => HostAvoids(userId) || HasLostHost && userId != Room.Maker;

    bool HasLostHost => Guests != null && Room.Table.Meeting == null && Room.Seats.Count > 0 && Room.FindSeat(Room.Maker) == null;

    protected bool HostAvoids(string userId) =>
        Guests != null
        && userId != Room.Maker
        && Room.Master is { } host
        && host.UserId != userId
        && Room.WordOf(host).Avoided.Contains(userId);

    public override void Decide(RoomSeat seat, bool isWilling, int seen)
    {
        if (seat.HasAgreed == isWilling)
            return;
        seat.HasAgreed = isWilling;
        // All see who plays by the service's word alone. No match depends on it.
        Room.Send(Room.Number(new MemberDecided(seat.Number, isWilling)));
        Room.Relist();
        Heed();
    }

    /// <summary>Whom the master sends away, or who gives up his seat: he goes, whatever his client makes of it.</summary>
    protected RoomSeat? FindRemoved(RoomSeat sender, SendEvent sent) =>
        sent.Code != MatchProtocol.Removal
            ? null
            : Room.Seats.Find(seat =>
                seat != Room.Master && $"{seat.Number}" == sent.Content as string && (sender == Room.Master || sender == seat)
            );

    public override void OnSaid(RoomSeat sender, SendEvent sent)
    {
        if (sent.Code == MatchProtocol.Farewell && $"{sender.Number}" == sent.Content as string)
            Room.SendOut(sender);
        else if (FindRemoved(sender, sent) is not { } removed)
            return;
        else if (sender == removed)
            Room.SendOut(removed);
        else
            Remove(removed);
    }

    /// <summary>Whose line has broken only loses his seat.</summary>
    public override void Remove(RoomSeat seat)
    {
        if (seat.Peer != null)
            Guests?.SendAway(seat.UserId);
        Room.SendOut(seat);
    }

    public override SavedRoom? Save(SavedRoom room) => room with { Unwelcome = Guests?.SentAway ?? [] };

    /// <summary>Goes on as an earlier process has left it.</summary>
    public virtual void Restore(SavedRoom room)
    {
        foreach (string user in room.Unwelcome)
            Guests?.SendAway(user);
    }
}
