namespace Mercavia;

/// <summary>Base of commands that succeed or fail, and tell no more than that. They complete either way.</summary>
public abstract class OutcomeCommand<TSelf>(IContext context) : Command(context)
    where TSelf : OutcomeCommand<TSelf>
{
    Action? _onSuccess,
        _onFailure;

    public TSelf OnSuccess(Action callback)
    {
        _onSuccess += callback;
        return (TSelf)this;
    }

    public TSelf OnFailure(Action callback)
    {
        _onFailure += callback;
        return (TSelf)this;
    }

    protected override void OnDispose() => (_onSuccess, _onFailure) = (null, null);

    protected void Succeed() => End(_onSuccess);

    protected void Fail() => End(_onFailure);

    void End(Action? callbacks)
    {
        callbacks?.Invoke();
        Complete();
    }
}
