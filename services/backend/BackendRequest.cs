namespace Mercavia.Services;

/// <summary>
/// One operation of the backend, whole in one file: the record is what a client sends, <c>Answer</c> is what the server does with it.
/// A new operation is a new record; nothing else has to know it.
/// </summary>
public abstract record BackendRequest
{
    internal abstract object Run(BackendCall call);
}

/// <inheritdoc/>
public abstract record BackendRequest<TReply> : BackendRequest
    where TReply : notnull
{
    internal abstract TReply Answer(BackendCall call);

    internal sealed override object Run(BackendCall call) => Answer(call);
}

/// <summary>The reply of an operation that has nothing to tell but its success.</summary>
public readonly record struct Nothing;
