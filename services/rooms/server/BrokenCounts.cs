namespace Mercavia.Services;

/// <summary>Who has broken off counts on which others waited. Who does so again and again stands last in line, behind the residents.</summary>
sealed class BrokenCounts
{
    /// <summary>Anybody may change his mind, and once more.</summary>
    const int Most = 2;

    readonly RecentCounts _times = new(Times.ToForget);

    public void Note(string userId, long now) => _times.Add(userId, now);

    public bool IsLast(string userId, long now) => _times.Of(userId, now) > Most;
}
