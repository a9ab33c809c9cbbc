using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>
/// One operation of the backend, whole in one file: the record is what a client sends, <c>Answer</c> is what the server does with it.
/// A new operation is a new record; nothing else has to know it. Send the very same record again when its answer was lost: the backend
/// knows it by its id, and does nothing twice.
/// </summary>
public abstract record BackendRequest
{
    protected BackendRequest() { }

    /// <summary>A changed copy is another request.</summary>
    protected BackendRequest(BackendRequest original) { }

    [JsonIgnore]
    internal string Id => field ??= Guid.NewGuid().ToString("N");

    /// <summary>Whether the answer opens something. Such answers are never kept: asked again, the backend gives a fresh one.</summary>
    internal virtual bool IsSecret => false;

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
