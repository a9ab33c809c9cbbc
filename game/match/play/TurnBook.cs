namespace Mercavia;

/// <summary>
/// Counts the turns that players had while they were there, and tells by them who has really played. It knows the board alone, so every client says
/// the same as the referee.
/// </summary>
public sealed class TurnBook
{
    /// <summary>
    /// From one turn of a player to his next. People throw every twenty seconds, the quickest every six or seven; a program that plays for prizes
    /// would take none.
    /// </summary>
    static readonly TimeSpan ShortestRound = TimeSpan.FromSeconds(5);

    const int FewestTurns = 5;

    readonly IBoardManager _board;
    readonly HashSet<(Player, uint Round)> _turns = [];

    /// <summary>Turns that came no sooner after each other than people play.</summary>
    readonly Dictionary<Player, (int Count, TimeSpan Last)> _calmTurns = [];

    public TurnBook(IBoardManager board)
    {
        _board = board;
        board.Events.BeforePlayerStartsTurn += Count;
    }

    /// <summary>He had some turns, or was there until the end.</summary>
    /// <param name="result">His, once the match is over. Before that only his turns can tell.</param>
    public bool WasThere(Player player, Winner? result = null) =>
        CountCalm(player) >= FewestTurns || result is { Disconnected: false, IsBankrupt: false };

    /// <summary>And he played as people do. What he won by haste is worth no more than the stake.</summary>
    /// <inheritdoc cref="WasThere"/>
    public bool HasPlayed(Player player, Winner? result = null) =>
        WasThere(player, result) && 2 * CountCalm(player) >= _turns.Count(turn => turn.Item1 == player);

    int CountCalm(Player player) => _calmTurns.GetValueOrDefault(player).Count;

    void Count(Player player)
    {
        // Who says that he is on his way back may play all the same.
        if (
            player.PlayerState is not (PlayerState.Connected or PlayerState.Reconnecting)
            || !_turns.Add((player, _board.BoardTurnCounter.CurrentTurn))
        )
            return;
        var now = _board.PlayedTime.Played;
        if (!_calmTurns.TryGetValue(player, out var calm) || now >= calm.Last + ShortestRound)
            _calmTurns[player] = (calm.Count + 1, now);
    }
}
