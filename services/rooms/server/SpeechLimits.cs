namespace Mercavia.Services;

/// <summary>How much somebody may still say to the others in a room.</summary>
sealed class SpeechLimits(RoomClock clock)
{
    /// <summary>
    /// So many messages in a second, so many at once, and so many bytes that count for one. Whoever hears it may have a slow line, and a match needs a message
    /// every few seconds.
    /// </summary>
    const int MessagesPerSecond = 20,
        MostMessages = 300,
        MessageLength = 512;

    /// <summary>Whatever line he comes by: a new one doesn't let him say more.</summary>
    public Allowance Words { get; } = new(MessagesPerSecond, () => clock.Now, MostMessages, MessageLength);

    /// <summary>The same for what decides nothing. Others may make his game say that, by asking without end, and it mustn't cost him his word.</summary>
    public Allowance Talk { get; } = new(MessagesPerSecond, () => clock.Now, MostMessages, MessageLength);

    /// <summary>The same for what he speaks.</summary>
    public Allowance Speech { get; } = Allowance.OfSpeech(() => clock.Now);
}
