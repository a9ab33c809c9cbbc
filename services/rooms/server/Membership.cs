namespace Mercavia.Services;

/// <summary>What a room remembers of a user, whether he sits there or not.</summary>
sealed class Membership(RoomClock clock)
{
    /// <summary>
    /// What he may say to the others: so many messages in a second, so many at once, and so many bytes that count for one. Whoever hears it may have a slow
    /// line, and a match needs a message every few seconds.
    /// </summary>
    const int MessagesPerSecond = 20,
        MostMessages = 300,
        MessageLength = 512;

    /// <summary>Whatever line he comes by: a new one doesn't let him say more.</summary>
    public Allowance Words { get; } = new(MessagesPerSecond, () => clock.Now, MostMessages, MessageLength);

    /// <summary>The same for what he speaks.</summary>
    public Allowance Speech { get; } = Allowance.OfSpeech(() => clock.Now);

    /// <summary>He may come back in each minute twice, and sixty times more: some lines break for a whole evening.</summary>
    public Allowance Returns { get; } = new(perSecond: 1, () => clock.Now / 30, most: 60);

    /// <summary>When he left the match by a new line, though his old one seemed to hold.</summary>
    public long? LeftAt { get; set; }

    /// <summary>
    /// By which the others in the match know him, until they have heard that he doesn't come back. Who is back for a moment has another, and they don't know
    /// it yet.
    /// </summary>
    public int? Number { get; set; }
}
