namespace Mercavia.Services;

/// <summary>What the service knows of the game's matches, so that no member can spoil one for the others.</summary>
static class MatchProtocol
{
    /// <summary>The property that tells how far a room has come: below <see cref="Ready"/> it's a lobby.</summary>
    public const string State = "C0";

    /// <summary>The lobby is closed: who is in the room now is in the match.</summary>
    public const int Ready = 2;

    public const int Playing = 3;
    public const int Over = 4;

    /// <summary>The event that lists all seats. In a match only those need it who just came in.</summary>
    const byte Seats = 2;

    // Changes of seats, decisions, leaves, and claims of victory.
    static readonly HashSet<byte> Deciding = [1, Seats, 3, 4, 5, 8, 18, 19];

    // Every member writes them as he comes and goes.
    static readonly HashSet<string> OfMembers = ["C4", "C5", "C6", "C7", "C8", "nonCrossplayCount"];

    /// <summary>Whether an event can change who wins.</summary>
    public static bool IsDeciding(byte code, int state) => Deciding.Contains(code) && (code != Seats || state < Ready);

    /// <summary>What can decide a match reaches all, whomever its sender wants to tell.</summary>
    public static EventReceivers Correct(byte code, EventReceivers receivers) =>
        Deciding.Contains(code) && (code != Seats || receivers == EventReceivers.Master) ? EventReceivers.All : receivers;

    /// <summary>Whether a member may change a property. The mode is fixed once the lobby is closed.</summary>
    /// <param name="state">The room's at present.</param>
    public static bool MayWrite(string key, object? value, bool isMaster, int state) =>
        OfMembers.Contains(key)
        || isMaster
            && state switch
            {
                < Ready => true,
                Ready => key == State && value is >= 0 and <= Over,
                Playing => key == State && value is Over,
                _ => false,
            };
}
