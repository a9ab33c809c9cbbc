namespace Mercavia.Services;

/// <summary>That of two friends, who play against two others. Its host says what they play for, and who his friend is.</summary>
sealed class PairLobby(Room room) : HomeLobby(room)
{
    protected override int Size => MatchProtocol.MostPlayers / 2;

    public override int EmptyTimeToLive => Room.Table.EmptyTimeToLive;

    /// <summary>Only who sits there finds it without its number.</summary>
    public override bool IsListed => true;

    /// <summary>A resident who sits beside the host gives way to a friend.</summary>
    public override int? FindPlace(RoomPeer peer)
    {
        if (Room.Seats.Count == Size)
            return peer.IsResident ? null : Room.Seats.Find(seat => seat.IsResident)?.Place;
        return Room.Seats is [var friend] ? friend.Place ^ 1 : 0;
    }

    public override bool TurnsAway(string userId) => IsClosedTo(userId);

    public override bool MaySay(RoomSeat sender, SendEvent sent) => base.MaySay(sender, sent) || FindRemoved(sender, sent) != null;

    /// <summary>To his friend he may say again that he plays.</summary>
    protected override void PartFrom(RoomSeat seat) => Decide(seat, isWilling: false, seen: 0);

    public override ListedRoom List()
    {
        var listed = base.List();
        int people = Room.Seats.Count(seat => !seat.IsResident);
        return listed with
        {
            PlayerCount = Room.Seats.Count,
            IsFull = people >= Size,
            Properties = new Dictionary<string, object?>(listed.Properties) { [MatchProtocol.AwaitsOthers] = IsReady },
        };
    }
}
