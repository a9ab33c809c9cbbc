namespace Mercavia;

/// <summary>
/// Counts the turns that players had while they were there, and tells by them who has really played. It knows the board alone, so every client says
/// the same as the referee.
/// </summary>
public sealed class TurnBook
{
    /// <summary>
    /// For each turn of anybody, on average. To show one takes three and a half; then people think. A program that plays for prizes would take none.
    /// </summary>
    static readonly TimeSpan ShortestTurn = TimeSpan.FromSeconds(3);

    const int FewestTurns = 5;

    /// <summary>In milliseconds.</summary>
    const int ShortAbsence = 3000;

    readonly IBoardManager _board;
    readonly HashSet<(Player, uint Round)> _turns = [];

    // Of each player, what had been played when his first turn began, and his last.
    readonly Dictionary<Player, (Moment First, Moment Last)> _times = [];

    // When the last turn of each began, by the service's clock.
    readonly Dictionary<Player, long?> _begun = [];

    int _all;

    public TurnBook(IBoardManager board)
    {
        _board = board;
        board.Events.BeforePlayerStartsTurn += Count;
    }

    /// <summary>He had some turns, or was there until the end.</summary>
    /// <param name="result">His, once the match is over. Before that only his turns can tell.</param>
    public bool WasThere(Player player, Winner? result = null) =>
        _turns.Count(turn => turn.Item1 == player) >= FewestTurns && IsCalm(player)
        // A match that stands still doesn't count for how long somebody has been away.
        || result is { Disconnected: false, IsBankrupt: false } && !HadGone(player);

    /// <summary>The others were gone before two sides had played: who wins so wins nothing but the stakes.</summary>
    /// <param name="result">Empty while the match goes on.</param>
    public bool IsDeserted(IReadOnlyList<Winner> result) =>
        _board
            .PlayersHolder.Players.Where(player => WasThere(player, result.FirstOrDefault(line => line.PlayerSlot == player.Id)))
            .Select(player => player.Team)
            .Distinct()
            .Count() < 2;

    /// <summary>Before the others went. Whose line breaks for a moment just then, for the first time, was there.</summary>
    bool HadGone(Player player) =>
        player.PlayerState == PlayerState.Disconnected
        && (player.Absences.Count > 0 || _board.PlayersHolder.Players.Max(other => other.AwaySince) - player.AwaySince >= ShortAbsence);

    /// <summary>And he played as people do. What he won by haste is worth no more than the stake.</summary>
    /// <inheritdoc cref="WasThere"/>
    public bool HasPlayed(Player player, Winner? result = null) => WasThere(player, result) && IsCalm(player);

    /// <summary>Whoever sees all turns decides no sooner.</summary>
    bool IsCalm(Player player) =>
        !_times.TryGetValue(player, out var times)
        || times.Last.Played - times.First.Played >= (times.Last.Turn - times.First.Turn) * ShortestTurn;

    void Count(Player player)
    {
        _all++;
        // Who says that he is on his way back may play all the same. Who was here since his last turn keeps the others playing, whenever his line breaks.
        long? last = _begun.GetValueOrDefault(player);
        if (
            player.PlayerState is PlayerState.Connected or PlayerState.Reconnecting
            || player.Absences.Exists(absence => absence.Back >= last)
        )
            Note(player);
        _begun[player] = _board.PlayedTime.Now ?? 0;
    }

    /// <summary>He decides something himself: in this round he is there, though his line may have been gone when his turn began.</summary>
    public void Note(Player player)
    {
        if (!_turns.Add((player, _board.BoardTurnCounter.CurrentTurn)))
            return;
        var now = new Moment(_all, _board.PlayedTime.Played);
        _times[player] = (_times.TryGetValue(player, out var times) ? times.First : now, now);
    }

    readonly record struct Moment(int Turn, TimeSpan Played);
}
