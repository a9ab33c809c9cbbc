namespace Mercavia.Services;

/// <summary>A table of friends has a host. Only his word counts there, and he can take it back.</summary>
abstract partial class ServerRoom
{
    // Null where nobody is at home.
    readonly GuestList? _invited;

    /// <summary>Its people wait for each other there, and for their host most of all.</summary>
    public bool IsAmongFriends => _invited != null && Match == null;

    /// <summary>
    /// Without its host the table is closed. Whom he has called mustn't come to whoever stays there, and may pass for him. But one on whose name its people
    /// have agreed is everybody's.
    /// </summary>
    bool IsForsaken => IsAmongFriends && !_table.HasName && _seats.Count > 0 && FindSeat(Maker) == null;

    /// <summary>Somebody in the lobby doesn't want to meet a user whose word counts there. Whom he avoids himself his own filters say.</summary>
    protected virtual bool Avoids(string userId) =>
        IsAmongFriends
        && userId != Maker
        && (IsForsaken || Host is { } host && host.UserId != userId && host.Guest.Avoided.Contains(userId));

    /// <summary>Why somebody isn't let in though nobody there avoids him.</summary>
    protected virtual RoomRefusal? FindObjection(RoomPeer peer) => _invited?.IsSentAway(peer.UserId) == true ? RoomRefusal.Uninvited : null;

    /// <summary>He has had the time to say who he is, and no friend can see it.</summary>
    protected bool IsNameless(RoomSeat seat) =>
        IsAmongFriends && seat.Number != _master && !HasCard(seat) && Now >= seat.SatDownAt + Times.Absence;

    /// <summary>Whose line has broken only loses his seat.</summary>
    protected void SendAway(RoomSeat seat)
    {
        if (seat.Peer != null)
            _invited?.SendAway(seat.UserId);
        SendHome(seat);
    }

    /// <summary>Whom the master sends away, or who gives up his seat: he goes, whatever his client makes of it.</summary>
    protected RoomSeat? FindRemoved(RoomSeat sender, SendEvent sent) =>
        sent.Code != MatchProtocol.Removal
            ? null
            : _seats.Find(seat =>
                seat.Number != _master && $"{seat.Number}" == sent.Content as string && (sender.Number == _master || sender == seat)
            );

    /// <summary>Who still sits there without the host waits for nobody. Their games know that, but when he has given one of them the lead before.</summary>
    void SendForsakenHome()
    {
        if (IsForsaken && Now >= _freedAt + Times.Absence)
            _seats.ToList().ForEach(SendHome);
    }
}
