namespace Mercavia;

/// <summary>Calls a method; over when the method returns, or when it calls the action that it was handed.</summary>
public sealed class CallMethodCommand : Command
{
    readonly Action<Action> _action;

    public CallMethodCommand(IContext context, string? key, Action? simpleAction)
        : this(context, key, done =>
        {
            simpleAction?.Invoke();
            done();
        }) { }

    public CallMethodCommand(IContext context, string? key, Action<Action> action)
        : base(context)
    {
        _commandKey = key;
        _action = action;
    }

    protected override void OnExecute(object?[] args) => _action(Complete);
}
