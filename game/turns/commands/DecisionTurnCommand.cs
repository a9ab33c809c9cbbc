namespace Mercavia;

/// <summary>
/// Waits for one decision from the log. The player is announced first; the client that plays him decides and writes it there. When it
/// was there already, the command completes at once.
/// </summary>
public sealed class DecisionTurnCommand<TDecision>(IBoardManager board, TurnType turnType, TurnConfigBase<TDecision> config)
    : TurnCommand(board)
    where TDecision : class, ITurnDecision
{
    Player? _turnHolder;

    string? Tag => $"#decisions.turn <{config.GetType().Name}, {typeof(TDecision).Name}>".Highlight("yellow", true);

    /// <summary>Null until it came.</summary>
    public TDecision? Decision { get; private set; }

    protected override void OnExecute(object?[] args)
    {
        Log.Info($"{Tag}. awaiting decision from: {CurrentActivePlayer.Id}");
        _turnHolder ??= BoardManager.CurrentActivePlayer;
        BoardManager.SetActivePlayer(CurrentActivePlayer, turnType, config);
        BoardManager.PlayerDecisionReceiver.Await(new DecisionRequest(CurrentActivePlayer, typeof(TDecision), config, OnDecision));
    }

    protected override void OnReinitialize(IReadOnlyCollection<Player> players)
    {
        if (Decision == null && players.Contains(CurrentActivePlayer))
            Execute();
    }

    void OnDecision(ITurnDecision decision)
    {
        Log.Info($"{Tag} decision made: {decision}");
        BoardManager.PlayedTime.Add(decision);
        // Whoever had to decide in the middle of another's turn steps back.
        BoardManager.BoardPlayers.SetActivePlayer(_turnHolder!);
        Decision = config.Check((TDecision)decision);
        Complete();
    }
}
