namespace Mercavia.Services;

/// <summary>Who has broken off counts on which others waited. Who does so more often than anybody changes his mind stands last in line, behind a resident who makes a match possible.</summary>
sealed class BrokenCounts
{
    /// <summary>Anybody may change his mind, again and again, or lose his line once a minute.</summary>
    const int Most = 12;

    readonly RecentCounts _times = new(Times.ToForget);

    public void Note(string userId, long now) => _times.Add(userId, now);

    public int Of(string userId, long now) => _times.Of(userId, now);

    public bool IsLast(string userId, long now) => Of(userId, now) > Most;
}
