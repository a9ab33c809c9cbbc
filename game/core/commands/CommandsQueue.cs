/*
 * Runs commands one at a time in the order added, starting at most one per tick of the game loop.
 */
namespace Mercavia;

/// <summary>The queue that moves with the game loop.</summary>
public class CommandsQueue : Entity, ICommandsQueue
{
    readonly Queue<ICommand> _waiting = new();

    public CommandsQueue(IContext context)
        : base(context)
    {
        GameLoop.Tick += OnTick;
        if (!GameLoop.IsRun)
            GameLoop.Run();
    }

    public ICommand? CurrentActive { get; private set; }

    public void AddCommand(ICommand? command)
    {
        if (command != null)
            _waiting.Enqueue(command);
    }

    /// <summary>
    /// Completes what still waits, but leaves the active command to end by itself.
    /// </summary>
    public void Release()
    {
        GameLoop.Tick -= OnTick;
        while (_waiting.TryDequeue(out var command))
            command.ForceComplete();
    }

    void OnTick(object? sender, double seconds)
    {
        if (CurrentActive != null || !_waiting.TryDequeue(out var command))
            return;
        // Set before Execute, as is the handler: a command may complete inside that call, and
        // OnDone then needs CurrentActive.
        CurrentActive = command;
        command.Done += OnDone;
        command.Execute();
    }

    void OnDone(object? sender, EventArgs e)
    {
        CurrentActive!.Done -= OnDone;
        CurrentActive = null;
    }
}
