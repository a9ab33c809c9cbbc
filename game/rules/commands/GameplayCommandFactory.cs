namespace Mercavia;

/// <summary>Makes the board's commands for those who ask by type.</summary>
public sealed class GameplayCommandFactory(IBoardManager board) : Entity(board.Context)
{
    /// <summary>A command that waits to be run; null for a type that nobody can ask for.</summary>
    /// <param name="args">As <see cref="GameplayCommandType"/> tells.</param>
    public GameplayCommand? Create(GameplayCommandType type, IReadOnlyList<object?> args)
    {
        switch (type)
        {
            case GameplayCommandType.BlinkCellsCommand:
                return new BlinkCellsCommand(board, (IReadOnlyList<int>)args[0]!, (bool)args[1]!);
            case GameplayCommandType.SetupFestivalCommand:
                return new SetupFestivalCommand(board, [.. args.Cast<int>()]);
            case GameplayCommandType.SpawnCharactersCommand:
                return new SpawnCharactersCommand(board, true, args.FirstOrDefault() as IReadOnlyDictionary<string, int>);
            case GameplayCommandType.SelectFirstPlayerCommand:
                return new SelectFirstPlayerCommand(board, (int)args[0]!);
            case GameplayCommandType.PlayerThrowDiceCommand:
                return new PlayerThrowDiceCommand(board, (IPlayerDecisionReceiver)args[0]!, (string)args[1]!);
            default:
                Log.Error($"Trying to create unknown command type {type}");
                return null;
        }
    }
}
