namespace Mercavia;

/// <summary>
/// A command that changes a board. It often does so by parts: <see cref="Run"/> runs another command as the present part, and players
/// who have to be asked anew are asked through it.
/// </summary>
public abstract class GameplayCommand(IBoardManager board) : Command(board.Context)
{
    ICommand? _part;

    protected IBoardManager BoardManager { get; } = board;

    protected BoardManagerEvents Events => BoardManager.Events;

    /// <summary>Asks again whatever waits for one of these players: another device plays them now.</summary>
    public void Reinitialize(IReadOnlyCollection<Player> players)
    {
        if (Config is { LogCommands: true })
            Log.Info($"{ConsoleHeaders.Commands} => {GetType().Name}.Reinitialize");
        OnReinitialize(players);
    }

    protected virtual void OnReinitialize(IReadOnlyCollection<Player> players) => (_part as GameplayCommand)?.Reinitialize(players);

    /// <param name="onDone">Goes on from here; usually ends with <see cref="Command.Complete"/>.</param>
    protected void Run(ICommand part, Action onDone)
    {
        _part = part;
        part.OnDone(() =>
        {
            if (_part == part)
                _part = null;
            onDone();
        });
        part.Execute();
    }

    /// <summary>Hands the turn on and completes. Exactly one command may do that in each turn.</summary>
    protected void EndTurn()
    {
        BoardManager.GoToNextPlayer();
        Complete();
    }

    /// <summary>
    /// Lets the active player throw the dice, a moment later, and completes. He needs a throw left, or the match stands still.
    /// </summary>
    protected void ThrowDice()
    {
        var cell = BoardManager.BoardPlayers.GetCurrentPlayerCell();
        BoardManager.BoardCommandsFacade.ExecuteOnNextTick(CellCommandFactory.Create(CellCommand.ThrowDice, BoardManager, cell)!);
        Complete();
    }
}
