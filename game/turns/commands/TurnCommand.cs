namespace Mercavia;

/// <summary>
/// Base of everything that a player does in his turn. Check first, on every client alike, whether there is anything to decide; then
/// <see cref="Ask"/>, and apply the answer to the board.
/// </summary>
public abstract class TurnCommand(IBoardManager board) : GameplayCommand(board)
{
    /// <summary>Who acts; null for the board's active player.</summary>
    public Player? Player { get; init; }

    protected Player CurrentActivePlayer => Player ?? BoardManager.CurrentActivePlayer;

    protected GameplayInventory GameplayInventory => BoardManager.GameplayInventory;

    protected Map Map => BoardManager.Map;

    protected PlayersHolder PlayersHolder => BoardManager.PlayersHolder;

    /// <summary>Asks the player for one decision.</summary>
    /// <param name="apply">Runs on every client, with a decision that the config allows.</param>
    protected void Ask<TDecision>(TurnType turnType, TurnConfigBase<TDecision> config, Action<TDecision> apply)
        where TDecision : class, ITurnDecision
    {
        var question = new DecisionTurnCommand<TDecision>(BoardManager, turnType, config) { Player = CurrentActivePlayer };
        Run(question, () => apply(question.Decision!));
    }
}
