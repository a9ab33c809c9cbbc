using System.Globalization;
using System.Text.RegularExpressions;

namespace Mercavia.Services;

/// <summary>What the service knows of the game's matches, so that no member can spoil one for the others.</summary>
static partial class MatchProtocol
{
    /// <summary>The property that tells how far a room has come: below <see cref="Ready"/> it's a lobby.</summary>
    public const string State = "C0";

    /// <summary>The service counts down to the match.</summary>
    public const int Counting = 1;

    /// <summary>The lobby is closed: who is in the room now is in the match.</summary>
    public const int Ready = 2;

    public const int Playing = 3;

    public const int Over = 4;

    /// <summary>The event that lists all seats. In a match only those need it who just came in.</summary>
    public const byte Seats = 2;

    /// <summary>Who takes a member out of the lobby, or goes himself.</summary>
    public const byte Removal = 3;

    /// <summary>What a member says of himself when he sits down, and whenever that changes. Only he can tell it, and newcomers hear it first.</summary>
    public const byte Card = 6;

    /// <summary>That a member can be heard.</summary>
    const byte Speaker = 69;

    /// <summary>Changes of seats that a member plays.</summary>
    const byte SeatChanges = 1;

    /// <summary>A board that a player has made, for whoever asks the master of a free table.</summary>
    const byte Board = 31;

    /// <summary>Where nobody pays, others may look on.</summary>
    const int MostMembers = 8;

    /// <summary>At a table.</summary>
    public const int MostPlayers = 4;

    /// <summary>Its sender takes back his seat, which has his new number from now on.</summary>
    public const byte Return = 5;

    /// <summary>What a player has decided.</summary>
    public const byte Decision = 8;

    /// <summary>Its sender doesn't come back.</summary>
    public const byte Farewell = 18;

    /// <summary>Its sender claims to have nobody left to play against.</summary>
    const byte Claim = 19;

    /// <summary>The property by which players find a room, and find back to it. It goes with the room's name.</summary>
    public const string ShortName = "shortName";

    /// <summary>The property with the number that the service drew for the start: the match's first chance comes from it.</summary>
    public const string Chance = "chance";

    /// <summary>The property with the milliseconds that were left to the match when it was told. The service counts them.</summary>
    public const string Countdown = "countdown";

    /// <summary>The property with the kind of the lobby: whether there is a bet, and whether friends play it; a tournament, or a league.</summary>
    const string Kind = "C1";

    /// <summary>The property with a board that a player has made. Only who comes in gets it.</summary>
    public const string OwnBoard = "C10";

    /// <summary>
    /// Properties in which members speak of themselves (<see cref="Company"/>): their platforms, with dots between them; whom they don't want to meet
    /// and their own ids, with blanks; whether all platforms may come, and how many of them don't want that.
    /// </summary>
    public const string Platforms = "C4",
        Avoided = "C5",
        Members = "C6",
        IsForAll = "C8",
        ApartCount = "nonCrossplayCount";

    /// <summary>
    /// On which platform who writes these plays, and whether with nobody from others. Lists and sums can't tell: others may have come and gone since he read
    /// them.
    /// </summary>
    public const string OwnPlatform = "platform",
        IsApart = "apart";

    /// <summary>Letters of a platform's name.</summary>
    public const int LongestPlatform = 20;

    /// <summary>The property that tells whether two friends wait for two others. The service knows.</summary>
    public const string AwaitsOthers = "C7";

    /// <summary>The property with a name that players have agreed on, to meet there.</summary>
    public const string Meeting = "table";

    /// <summary>The kind, mode and map of a room, and with how much money all begin.</summary>
    public static readonly IReadOnlyList<string> Game = [Kind, "C2", "C3", "startMoney"];

    /// <summary>What everybody has to see to know a room again.</summary>
    public static readonly IReadOnlyList<string> Listed = [State, .. Game, ShortName];

    // Of a match with a price, as the game writes them: a name in other letters finds its file on one machine, and not on the next.
    static readonly HashSet<string> Boards =
    [
        .. new[] { "Classic", "Fantasy", "Wonderland" }.Select(name =>
            $"{name}Map.CardsConfig_{name}.RulesConfig_{name}.GameViewConfig_{name}"
        ),
    ];

    // What the mode of a match with a price consists of. All else comes from the game's own boards.
    static readonly HashSet<string> OfPrice = ["C2", "C3", "C11", "startMoney"];

    // Changes of seats, decisions, leaves, and claims of victory.
    static readonly HashSet<byte> Deciding = [SeatChanges, Seats, Removal, 4, Return, Card, Decision, Farewell, Claim];

    // Nobody writes them as they stand there: the service does.
    static readonly HashSet<string> OfService =
    [
        ShortName,
        Chance,
        Countdown,
        Kind,
        Platforms,
        Avoided,
        Members,
        IsForAll,
        ApartCount,
        OwnPlatform,
        IsApart,
    ];

    /// <summary>What each player stakes, in chips, when the lobby says that there is a bet.</summary>
    public static int StakeOf(IReadOnlyDictionary<string, object?> properties) =>
        properties.GetValueOrDefault(Kind) is "1.0.0.0" or "1.1.0.0" || IsLeague(properties) ? ReadMode(properties)?.Stake ?? 0 : 0;

    /// <summary>
    /// The mode's five numbers: how many boosters there are, the time, whether two play against two, and the stake with its place in the ladder. Null for
    /// a mode that the game doesn't write for a match with this price, letter by letter: it might read it otherwise, and people would pay to play by
    /// whatever rules the host likes. Two friends only play as partners, and in a tournament there are none. Null also for another board than the game's.
    /// </summary>
    static (bool HasPartners, int Stake)? ReadMode(IReadOnlyDictionary<string, object?> properties) =>
        properties.GetValueOrDefault("C2") is string mode
        && PricedMode().Match(mode) is { Success: true } numbers
        && (!properties.TryGetValue("C3", out var board) || board is string name && Boards.Contains(name))
        && (numbers.Groups[1].Value == "1") is var hasPartners
        && int.Parse(numbers.Groups[2].Value, CultureInfo.InvariantCulture) is var stake
        && !(hasPartners ? IsTournament(properties) : IsForFriends(properties))
            ? (hasPartners, stake)
            : null;

    [GeneratedRegex(@"\A[0124]\.(?:30|60)\.([01])\.(?:[1-9]?[0-9])\.([1-9][0-9]{0,8}|0)\z")]
    private static partial Regex PricedMode();

    /// <summary>
    /// Whether a table is one that the game opens. One of another kind would be shown with a stake that nobody plays for, and one whose name has no
    /// number is found by nobody whom a list leads there.
    /// </summary>
    public static bool IsSound(string room, IReadOnlyDictionary<string, object?> properties) =>
        properties.GetValueOrDefault(Kind) is null || (IsPrivate(properties) || HasPrice(properties)) && RoomName().IsMatch(room);

    /// <summary>Names the room of a match to which people of another one are called. Players tell each other the digits in its middle.</summary>
    public static string CreateName(string former)
    {
        string id = $"{Guid.NewGuid()}";
        string digits = $"{Random.Shared.Next(10_000):0000}-{Random.Shared.Next(10_000):0000}";
        return $"{(former.StartsWith('+') ? "+" : "")}{id[..14]}{digits}{id[23..]}";
    }

    [GeneratedRegex(@"\A\+?[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]+\z")]
    private static partial Regex RoomName();

    /// <summary>
    /// Whether everybody who plays in a room pays for it. That never changes. Where nobody could say what it costs, there is no match.
    /// </summary>
    public static bool HasPrice(IReadOnlyDictionary<string, object?> properties) =>
        properties.GetValueOrDefault(Kind) is "1.0.0.0" or "1.1.0.0" or "0.0.1.0" or "0.0.0.1";

    /// <summary>Whether a table is for those who know its number.</summary>
    public static bool IsPrivate(IReadOnlyDictionary<string, object?> properties) => properties.GetValueOrDefault(Kind) is "0.0.0.0";

    /// <summary>Whether friends meet there, who then look for two others.</summary>
    public static bool IsForFriends(IReadOnlyDictionary<string, object?> properties) => properties.GetValueOrDefault(Kind) is "1.1.0.0";

    /// <summary>
    /// Whether only who knows its number finds a table. That of two friends is theirs, and others are brought there. All four find back to their match.
    /// </summary>
    public static bool IsHidden(IReadOnlyDictionary<string, object?> listed) =>
        IsPrivate(listed) || IsForFriends(listed) && listed.GetValueOrDefault(State) is not >= Ready;

    /// <summary>
    /// How many seats a room has, of as many as its maker wants. Where everybody pays, the mode says how many play.
    /// </summary>
    public static int FitSeats(int wanted, IReadOnlyDictionary<string, object?> properties) =>
        !HasPrice(properties) ? Math.Clamp(wanted, 1, MostMembers)
        : IsLeague(properties) ? 2
        : IsForFriends(properties) ? MostPlayers
        : Math.Min(FewestPlayers(properties), MostPlayers) is var fewest && IsDuel(StakeOf(properties)) ? fewest
        : Math.Clamp(wanted, fewest, MostPlayers);

    /// <summary>How many have to pay before a match begins.</summary>
    public static int FewestPlayers(IReadOnlyDictionary<string, object?> properties) =>
        ReadMode(properties) is not { } mode || !IsTournament(properties) && StakeOf(properties) == 0 ? int.MaxValue
        : mode.HasPartners || IsTournament(properties) ? MostPlayers
        : FewestOfStrangers;

    const int FewestOfStrangers = 2;

    /// <summary>For so much nobody plays against several strangers: they may know each other. The game offers 25,000, and then 50,000.</summary>
    public static bool IsDuel(long stake) => stake > 25_000;

    /// <summary>Whether two play against two.</summary>
    public static bool HasPartners(IReadOnlyDictionary<string, object?> properties) => ReadMode(properties) is { HasPartners: true };

    /// <summary>Whether a property says what is played, and for how much.</summary>
    public static bool IsTerm(string key) => key == Kind || OfPrice.Contains(key);

    /// <summary>Whether a room means to play in a tournament: the third number of its lobby says so, and no other does.</summary>
    public static bool IsTournament(IReadOnlyDictionary<string, object?> properties) => properties.GetValueOrDefault(Kind) is "0.0.1.0";

    /// <summary>Whether it means to play in a league: so says the fourth one.</summary>
    public static bool IsLeague(IReadOnlyDictionary<string, object?> properties) => properties.GetValueOrDefault(Kind) is "0.0.0.1";

    /// <summary>Three digits each of the third and the fourth group.</summary>
    public static string ShortNameOf(string room) =>
        room.Split('-') is [.., { Length: >= 3 } third, { Length: >= 3 } fourth, _] ? third[..3] + fourth[..3] : room;

    /// <summary>How long a property may be, and what its limit is called.</summary>
    public static (string Name, int Length) FindLimit(string key, ServerLimits limits) =>
        key switch
        {
            OwnBoard => (nameof(limits.RoomBoardLength), limits.RoomBoardLength),
            _ => (nameof(limits.RoomPropertyLength), limits.RoomPropertyLength),
        };

    /// <summary>Whether an event can change who wins.</summary>
    public static bool IsDeciding(byte code, int state) => Deciding.Contains(code) && (code is not (Seats or Card) || state < Ready);

    /// <summary>
    /// Whether members may say something to each other while they wait for a match with a price. Who sits there, and for what, the service tells alone.
    /// </summary>
    public static bool IsSmallTalk(byte code) => code is Card or Speaker;

    /// <summary>How many bytes an event may take, as its receivers get it. The game needs half of that at most.</summary>
    public static int FindMost(byte code) =>
        code switch
        {
            Card => 2 << 10,
            SeatChanges => 4 << 10,
            Seats => 16 << 10,
            Board => 128 << 10,
            _ => 8 << 10,
        };

    /// <summary>What can decide a match reaches all, whomever its sender wants to tell.</summary>
    public static EventReceivers Correct(byte code, EventReceivers receivers) =>
        Deciding.Contains(code) && (code != Seats || receivers == EventReceivers.Master) ? EventReceivers.All : receivers;

    /// <summary>
    /// Whether a member may change a property. Once the lobby is closed, the mode stands, and only the end is still to come. No match begins
    /// or ends before its lobby was closed: those who sit there wouldn't notice. Where it has a price, the service closes it, and says when it's over.
    /// </summary>
    /// <param name="state">The room's at present.</param>
    public static bool MayWrite(string key, object? value, bool isMaster, int state, bool hasPrice) =>
        isMaster
        && (
            state >= Ready ? !hasPrice && key == State && value is int next && next > state && next <= Over
            : hasPrice ? OfPrice.Contains(key)
            : !OfService.Contains(key) && (key != State || value is null or (int and <= Ready))
        );
}
