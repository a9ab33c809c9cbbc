namespace Mercavia;

/// <summary>
/// Base of all commands. Work goes into <see cref="OnExecute"/> and ends with <see cref="Complete"/>, at once or much later; handlers
/// of <see cref="Done"/> run inside that call. A match executes the same command objects again and again, so nothing here refuses
/// a second start.
/// </summary>
public abstract class Command(IContext context) : Entity(context), ICommand
{
    /// <summary>Tells commands of one class apart in the log.</summary>
    protected string? _commandKey;

    public event EventHandler? Done;

    public string CommandKey => string.IsNullOrWhiteSpace(_commandKey) ? GetType().Name : $"{GetType().Name}[{_commandKey}]";

    public bool IsCompleted { get; private set; }

    public void Execute(params object?[] args)
    {
        LogStep("Execute");
        OnExecute(args);
    }

    public void ForceComplete()
    {
        Log.Warning("ForceComplete of Command: " + CommandKey);
        Complete();
    }

    public void Dispose()
    {
        OnDispose();
        Done = null;
        GC.SuppressFinalize(this);
    }

    protected virtual void OnExecute(object?[] args) => Complete();

    protected virtual void OnComplete() { }

    /// <summary>Stops what is still pending.</summary>
    protected virtual void OnDispose() { }

    protected void Complete()
    {
        LogStep("Complete");
        IsCompleted = true;
        OnComplete();
        Done?.Invoke(this, EventArgs.Empty);
        Done = null;
    }

    void LogStep(string step)
    {
        if (Config is { LogCommands: true })
            Log.Info($"{ConsoleHeaders.Commands} => {CommandKey}.{step}");
    }
}
