namespace Mercavia.Services;

/// <summary>
/// How far a room has come: a <see cref="Lobby"/> or a <see cref="LiveMatch"/>, one after the other where nobody pays, then <see cref="Closed"/>. It only changes by <see cref="Room.Become"/>.
/// Whoever calls it holds the room's lock, but for what says otherwise.
/// </summary>
abstract class Phase(Room room)
{
    protected Room Room => room;

    protected RoomContext Context => room.Context;

    protected long Now => room.Now;

    /// <summary>Milliseconds for which an absent member keeps his seat, and the room itself when nobody is left.</summary>
    public virtual int SeatTimeToLive => 0;

    /// <inheritdoc cref="SeatTimeToLive"/>
    public virtual int EmptyTimeToLive => 0;

    /// <summary>The room stays its master's while he's cut off.</summary>
    public virtual bool AwaitsMaster => false;

    /// <summary>A member may lead.</summary>
    public virtual bool MayLead(RoomSeat seat) => true;

    /// <summary>Where a newcomer sits; null when there is no place. A resident who sits there goes.</summary>
    public virtual int? FindPlace(RoomPeer peer) => null;

    /// <summary>Something has changed: who is there, what they say of themselves, or what is played.</summary>
    public virtual void Heed() { }

    /// <summary>Time has gone by.</summary>
    public virtual void Pass() { }

    /// <summary>A member is about to lose his seat.</summary>
    public virtual void OnLeaving(RoomSeat seat) { }

    /// <summary>He has come in, or is back.</summary>
    public virtual void OnSeated(RoomSeat seat) { }

    /// <summary>He plays for what the table says, or does so no more.</summary>
    /// <param name="seen">The last news that he had heard: he agrees to what they told.</param>
    public virtual void Decide(RoomSeat seat, bool isWilling, int seen) { }

    /// <summary>The master wants somebody to go.</summary>
    public virtual void Remove(RoomSeat seat) { }

    /// <summary>What a member may say at present.</summary>
    public virtual bool MaySay(RoomSeat sender, SendEvent sent) => true;

    /// <summary>False when the sender has said more than any game would. Else what matters to the match is noted.</summary>
    public virtual bool TakeDown(RoomSeat sender, SendEvent sent, Letter letter) => true;

    /// <summary>The others have heard it.</summary>
    public virtual void OnSaid(RoomSeat sender, SendEvent sent) { }

    /// <summary>False when a member has written more into the table than any game would.</summary>
    public virtual bool MayWrite(RoomSeat seat, int length) => true;

    /// <summary>A member has changed the table.</summary>
    /// <param name="told">What all hear of it.</param>
    public virtual void OnChanged(RoomSeat seat, Dictionary<string, object?> told) { }

    /// <summary>Keeps what the room tells, as long as its match may depend on it.</summary>
    public virtual void Note(Letter letter) { }

    /// <summary>Who is at home elsewhere, and sits with the members.</summary>
    public virtual IReadOnlyCollection<Shown> Others => [];

    /// <summary>What it says to a newcomer.</summary>
    public virtual Dictionary<string, object?> DescribeTable() => room.Table.Copy();

    /// <summary>Lists tell of it. Else it's found by its number only. Any thread may ask.</summary>
    public virtual bool IsListed => true;

    /// <summary>What lists tell of the room.</summary>
    public virtual ListedRoom List() =>
        new(room.Name, room.Seats.Count, room.Table.MaxPlayers, room.Table.CopyListed(), room.Seats.Count >= room.Table.MaxPlayers);

    /// <summary>What the next process has to know of it. Null when nobody comes back here.</summary>
    public virtual SavedRoom? Save(SavedRoom room) => room;
}

/// <summary>The room is gone, or the next process has taken it up.</summary>
sealed class Closed(Room room) : Phase(room)
{
    public override SavedRoom? Save(SavedRoom room) => null;
}
