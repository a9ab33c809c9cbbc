namespace Mercavia;

/// <summary>Tells that a match is won, and how, from its board and log alone: alike for all clients and for the referee.</summary>
public sealed class VictoryWatch : Entity, IDisposable
{
    /// <summary>Seconds in which who has only lost the line can come back before the others claim their victory.</summary>
    public const float Patience = 120;

    readonly BoardManagerBase _board;
    readonly PlayerDecisionReceiver _decisions;

    public VictoryWatch(BoardManagerBase board, PlayerDecisionReceiver decisions)
        : base(board.Context)
    {
        (_board, _decisions) = (board, decisions);
        var events = board.Events;
        events.PlayerWonTime += () => Tell(WinType.Last);
        events.PlayerWonResorts += () => Tell(WinType.Resort);
        events.PlayerWonTrippleMonopoly += () => Tell(WinType.Tripple);
        events.PlayerWonLine += () => Tell(WinType.Line);
        events.PlayerWonBankrupts += OnPlayerWonBankrupts;
        decisions.VictoryClaimed += OnVictoryClaimed;
    }

    /// <summary>It comes again when nobody has won that way, and the match went on.</summary>
    public event Action<WinType>? Won;

    // The board has its events to itself; the log outlives it.
    public void Dispose() => _decisions.VictoryClaimed -= OnVictoryClaimed;

    // One cell can win a match in two ways. The first one ends it.
    void Tell(WinType how)
    {
        if (!_board.IsStopped)
            Won?.Invoke(how);
    }

    /// <summary>Whether a match is over when a player leaves, so that nobody plays on for him. Residents don't go on without people.</summary>
    public static bool EndsWithout(IBoardManager board, Player leaver) =>
        HasWinner(board, leaver)
        || board.PlayersHolder.Players.All(other => other == leaver || other.IsBot || other.PlayerState == PlayerState.Left);

    static bool HasWinner(IBoardManager board, Player? leaver) =>
        board.PlayersHolder.Players.Any(player => IsLast(board, player, other => other == leaver || other.PlayerState == PlayerState.Left));

    // Opponents who have only lost the line may come back, and are played until then.
    void OnPlayerWonBankrupts()
    {
        if (HasWinner(_board, null))
            Tell(WinType.Last);
    }

    // But who has nobody left to play against needn't wait for them.
    void OnVictoryClaimed(string sender, long time)
    {
        // Clocks of players may go a little faster.
        long latest = time - (long)((Patience - 5) * 1000);
        if (
            _board.PlayersHolder.GetPlayerById(sender) is { IsBankrupt: false } player
            && IsLast(_board, player, other =>
                other.IsSeatedBot || other.PlayerState == PlayerState.Left || player.FindWaitFor(other) <= latest
            )
        )
        {
            _board.PlayedTime.Hear(time);
            Tell(WinType.Last);
        }
        else
            Log.Error($"{sender} claims a victory that isn't his");
    }

    static bool IsLast(IBoardManager board, Player player, Func<Player, bool> isGone) =>
        board.PlayersHolder.Players.All(other => other.Team == player.Team || other.IsBankrupt || isGone(other));
}
