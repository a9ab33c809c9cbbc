namespace Mercavia;

/// <summary>
/// Waits for one decision from the log. The player is announced first; the client that plays him decides and writes it there. When it
/// was there already, the command completes at once.
/// </summary>
public sealed class DecisionTurnCommand<TDecision>(IBoardManager board, TurnType turnType, TurnConfig<TDecision> config)
    : TurnCommand(board)
    where TDecision : class, ITurnDecision
{
    Player? _turnHolder;

    /// <summary>Null until it came.</summary>
    public TDecision? Decision { get; private set; }

    protected override void OnExecute(object?[] args)
    {
        Log.Info(
            $"#decisions.turn <{config.GetType().Name}, {typeof(TDecision).Name}>. awaiting decision from: {CurrentActivePlayer.Id}".Highlight(
                "yellow",
                true
            )
        );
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
        Log.Info(
            $"#decisions.turn <{config.GetType().Name}, {typeof(TDecision).Name}> decision made: {decision}".Highlight("yellow", true)
        );
        BoardManager.PlayedTime.Add(decision);
        // Whoever had to decide in the middle of another's turn steps back.
        BoardManager.BoardPlayers.SetActivePlayer(_turnHolder!);
        Decision = config.Check((TDecision)decision);
        Complete();
    }
}
