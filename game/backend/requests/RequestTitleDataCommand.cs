namespace Mercavia;

/// <summary>Reads one setting that the backend keeps for all players.</summary>
public sealed class RequestTitleDataCommand<T>(IContext context, string key)
    : RequestOneCommand<T, RequestManyTitleDataCommand, RequestTitleDataCommand<T>>(context, key, new RequestManyTitleDataCommand(context));

/// <summary>Reads one thing that the backend has written about a player.</summary>
public sealed class RequestUserDataCommand<T>(IContext context, string key)
    : RequestOneCommand<T, RequestManyUserDataCommand, RequestUserDataCommand<T>>(context, key, new RequestManyUserDataCommand(context))
{
    /// <summary>Another player than the signed-in one.</summary>
    public RequestUserDataCommand<T> ForUser(string userID)
    {
        Request.ForUser(userID);
        return this;
    }
}

/// <summary>Base of commands that read the value of a single key. They complete either way.</summary>
public abstract class RequestOneCommand<T, TRequest, TSelf>(IContext context, string key, TRequest request) : Command(context)
    where TRequest : RequestManyDataCommand<TRequest>
    where TSelf : RequestOneCommand<T, TRequest, TSelf>
{
    protected TRequest Request { get; } = request;

    /// <summary>A value that is missing or can't be read arrives as the default.</summary>
    public TSelf OnSuccess(Action<T?> callback)
    {
        Request.OnKey(key, callback);
        return (TSelf)this;
    }

    public TSelf OnFailure(Action callback)
    {
        Request.OnFailure(callback);
        return (TSelf)this;
    }

    protected override void OnExecute(object?[] args) => Request.OnDone(Complete).Execute();
}
