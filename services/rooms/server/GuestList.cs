namespace Mercavia.Services;

/// <summary>Whom a host has sent away from his table. Only his word counts there, and he can take it back.</summary>
sealed class GuestList(RoomClock clock)
{
    readonly Dictionary<string, long> _sentAway = [];

    public void SendAway(string userId) => _sentAway[userId] = clock.Now + Times.SentAway;

    public void Invite(string userId) => _sentAway.Remove(userId);

    public bool IsSentAway(string userId) => clock.Now < _sentAway.GetValueOrDefault(userId);

    /// <summary>For the next process.</summary>
    public IReadOnlyList<string> SentAway => [.. _sentAway.Keys.Where(IsSentAway)];
}
