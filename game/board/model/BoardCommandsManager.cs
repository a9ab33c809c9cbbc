namespace Mercavia;

/// <summary>
/// Runs everything that happens on a board after it was laid out: one command at a time, at most one in a frame. It knows the commands of
/// every cell.
/// </summary>
public sealed class BoardCommandsManager : Entity
{
    const int HurriedCommands = 1000;

    readonly Queue<ICommand> _waiting = new();
    readonly CellCommands _cellCommands;
    readonly Dictionary<(string Command, Player Player), List<Func<ICommand, ICommand>>> _decorators = new();

    public BoardCommandsManager(IBoardManager board)
        : base(board.Context)
    {
        _cellCommands = new CellCommands(board);
        GameLoop.Tick += OnTick;
        if (!GameLoop.IsRun)
            GameLoop.Run();
    }

    /// <summary>Runs many commands in a frame, to catch up with a match that is under way.</summary>
    public bool IsHurrying { get; set; }

    /// <summary>The running command; null between two.</summary>
    public ICommand? CurrentActive { get; private set; }

    /// <summary>Never runs inside this call.</summary>
    public void ExecuteOnNextTick(ICommand command) => _waiting.Enqueue(command);

    /// <summary>A turn begins on the cell.</summary>
    public void ExecuteBeforeTurn(int cellId, Player player) => Enqueue(_cellCommands.GetCommandsContainer(cellId).BeforeTurn, player);

    /// <summary>A move ended on the cell.</summary>
    public void ExecuteAfterTurn(int cellId, Player player) => Enqueue(_cellCommands.GetCommandsContainer(cellId).AfterTurn, player);

    /// <summary>A move went over the cell.</summary>
    public void ExecutePassCell(int cellId, Player player) => Enqueue(_cellCommands.GetCommandsContainer(cellId).PassCell, player);

    /// <summary>Puts another command around a player's next one of a kind, once. What is queued already stays as it is.</summary>
    public void EnqueueCommandDecorator(string command, Player player, Func<ICommand, ICommand> decorate)
    {
        Log.Info($"Enqueueing decorator for type {command} and player {player.Id}");
        if (!_decorators.TryGetValue((command, player), out var waiting))
            _decorators[(command, player)] = waiting = [];
        waiting.Add(decorate);
    }

    /// <summary>Whatever waits for one of these players asks again.</summary>
    public void ReinitializeCurrentCommand(IReadOnlyCollection<Player> players)
    {
        if (CurrentActive is not { } command)
            return;
        Log.Info($"{nameof(BoardCommandsManager)}.{nameof(ReinitializeCurrentCommand)}: {command.GetType().Name}");
        if (command is GameplayCommand gameplay)
            gameplay.Reinitialize(players);
        else
            Log.Error("Houston, we have a problem!");
    }

    /// <summary>Nothing starts any more.</summary>
    public void Release()
    {
        GameLoop.Tick -= OnTick;
        _waiting.Clear();
    }

    void OnTick(object? sender, double seconds)
    {
        for (int i = IsHurrying ? HurriedCommands : 1; i > 0 && CurrentActive == null && _waiting.TryDequeue(out var command); i--)
        {
            CurrentActive = command;
            command.OnDone(() => CurrentActive = null).Execute();
        }
    }

    void Enqueue(ICommand? command, Player player)
    {
        if (command == null)
            return;
        if (_decorators.Remove((command.CommandKey, player), out var decorators))
            command = decorators.Aggregate(command, (inner, decorate) => decorate(inner));
        _waiting.Enqueue(command);
    }
}
