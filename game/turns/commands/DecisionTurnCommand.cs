namespace Mercavia;

/// <summary>
/// Waits for one decision from the log. The player is announced first; the client that plays him decides and writes it there. When it
/// was there already, the command completes in the same frame.
/// </summary>
public sealed class DecisionTurnCommand<TDecision>(IBoardManager board, TurnType turnType, TurnConfigBase<TDecision> config)
    : TurnCommand(board)
    where TDecision : class, ITurnDecision
{
    Player? _turnHolder;

    /// <summary>Null until it came.</summary>
    public TDecision? Decision { get; private set; }

    protected override void OnExecute(object?[] args)
    {
        Log.Info($"{Line($". awaiting decision from: {CurrentActivePlayer.Id} ({BoardManager.CurrentActivePlayer.Id})")}");
        _turnHolder ??= BoardManager.CurrentActivePlayer;
        BoardManager.SetActivePlayer(CurrentActivePlayer, turnType, config);
        BoardManager.PlayerDecisionReceiver.Await(
            new DecisionRequest(CurrentActivePlayer, typeof(TDecision), config, OnDecision) { TurnType = turnType }
        );
    }

    protected override void OnReinitialize(IReadOnlyCollection<Player> players)
    {
        if (Decision == null && players.Contains(CurrentActivePlayer))
            Execute();
    }

    void OnDecision(ITurnDecision decision)
    {
        Log.Info($"{Line($" decision made by player: {CurrentActivePlayer.Id}")}");
        BoardManager.PlayedTime.Add(decision);
        // Whoever had to decide in the middle of another's turn steps back.
        BoardManager.BoardPlayers.SetActivePlayer(_turnHolder!);
        Decision = config.Check((TDecision)decision);
        Complete();
    }

    // Asked for inside the log's own text, which isn't made when nobody reads it.
    string? Line(string news) => $"#decisions.turn <{config.GetType().Name}, {typeof(TDecision).Name}>{news}".Highlight("yellow", true);
}
