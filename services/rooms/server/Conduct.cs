namespace Mercavia.Services;

/// <summary>What a room remembers of a user, whether he sits there or not.</summary>
sealed class Conduct(RoomClock clock)
{
    /// <summary>Milliseconds after which it's forgotten that he thought better of it, or kept others waiting.</summary>
    public const int TimeToForget = 2 * 60_000;

    const int TimeToWaver = 20_000;

    int _changes;
    long _lastChange;

    /// <summary>What he may still say, whatever line he comes by: a new one doesn't let him say more.</summary>
    public required Allowance Words { get; init; }

    /// <summary>The same for what he speaks.</summary>
    public Allowance Speech { get; } = Allowance.OfSpeech(() => clock.Now);

    /// <summary>He hadn't the stake, or kept others waiting for nothing. Until then he isn't let in again.</summary>
    public long UnwelcomeUntil { get; set; }

    public bool IsUnwelcome => IsNoFriend || clock.Now < UnwelcomeUntil;

    /// <summary>His host has sent him away: he isn't let in as a friend before he's invited. He may still come to play against them.</summary>
    public bool IsNoFriend { get; set; }

    /// <summary>When he went, if the match had hardly begun. He may have come back, and lost his line again.</summary>
    public long? FledAt { get; set; }

    /// <summary>When he left the match by a new line, though his old one seemed to hold.</summary>
    public long? LeftAt { get; set; }

    /// <summary>
    /// By which the others in the match know him, until they have heard that he doesn't come back. Who is back for a moment has another, and they don't know
    /// it yet.
    /// </summary>
    public int? Number { get; set; }

    /// <summary>How often he has sat down here. Each time the others' games tell him how the table stands.</summary>
    public int Visits { get; set; }

    /// <summary>He may come back in each minute twice, and sixty times more: some lines break for a whole evening.</summary>
    public Allowance Returns { get; } = new(perSecond: 1, () => clock.Now / 30, most: 60);

    /// <summary>How often he has lately thought better of it.</summary>
    public int Changes => clock.Now < _lastChange + TimeToForget ? _changes : 0;

    /// <summary>He has just thought better of it, and would rather go somewhere else.</summary>
    public bool IsWavering => Changes > 0 && clock.Now < _lastChange + TimeToWaver;

    public void ChangeMind(int times = 1) => (_changes, _lastChange) = (Changes + times, clock.Now);

    /// <summary>Whatever was before, he may come.</summary>
    public void Forgive() => (IsNoFriend, UnwelcomeUntil, _changes, Visits) = (false, 0, 0, 0);
}
