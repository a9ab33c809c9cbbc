namespace Mercavia.Services;

/// <summary>Whom a host has invited to his table, and whom he has sent away. Only his word counts there, and he can take it back.</summary>
sealed class GuestList(RoomClock clock)
{
    const int MostInvited = 200;

    readonly Dictionary<string, long> _sentAway = [];
    readonly HashSet<string> _invited = [];

    public void SendAway(string userId)
    {
        _invited.Remove(userId);
        _sentAway[userId] = clock.Now + Times.SentAway;
    }

    public void Invite(string userId)
    {
        _sentAway.Remove(userId);
        if (_invited.Count < MostInvited)
            _invited.Add(userId);
    }

    /// <summary>Who is invited gets the seat of who isn't.</summary>
    public bool Yields(RoomSeat guest, string userId) => _invited.Contains(userId) && !_invited.Contains(guest.UserId);

    public bool IsSentAway(string userId) => clock.Now < _sentAway.GetValueOrDefault(userId);

    /// <summary>For the next process.</summary>
    public IReadOnlyList<string> SentAway => [.. _sentAway.Keys.Where(IsSentAway)];
}
