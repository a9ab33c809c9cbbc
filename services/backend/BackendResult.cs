using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>How a request to the backend ended: with a value, or with an error that says whether it ever got through.</summary>
public sealed class BackendResult<T>
    where T : notnull
{
    public BackendResult(T value) => Value = value;

    internal BackendResult(BackendError error) => Error = error;

    [MemberNotNullWhen(true, nameof(Value)), MemberNotNullWhen(false, nameof(Error))]
    public bool IsSuccess => Error is null;

    public T? Value { get; }

    public BackendError? Error { get; }

    /// <summary>The same failure, where another value was hoped for.</summary>
    public BackendResult<TOther> Failed<TOther>()
        where TOther : notnull => new(Error ?? throw new InvalidOperationException("The request succeeded."));
}

/// <summary>Why a request failed.</summary>
public sealed record BackendError(BackendErrorCode Code, string Message)
{
    /// <summary>What was asked, as the client that asked knows.</summary>
    [JsonIgnore]
    public string? ApiEndpoint { get; init; }

    /// <summary>Somebody answers at the address who can't prove that he is the server.</summary>
    [JsonIgnore]
    public bool IsUntrusted { get; init; }

    /// <summary>Whether the request got no proper answer, so that the backend may or may not have carried it out.</summary>
    public bool IsTransport => Code < BackendErrorCode.InvalidRequest;

    public override string ToString() => $"{Code} ({(int)Code}): {Message}";
}

/// <summary>Reasons of a failure. Those below 1000 arise on the client's side; the game's windows know some numbers by heart.</summary>
public enum BackendErrorCode
{
    Cancelled = 1,
    Unreachable = 2,
    NotUnderstood = 3,

    /// <summary>The server is there, as it seems, but doesn't answer.</summary>
    TimedOut = 4,

    /// <summary>The account is on this machine, and a newer version has changed its store.</summary>
    Outgrown = 5,

    InvalidRequest = 1000,

    /// <summary>By whoever runs the server.</summary>
    ShutOut = 1002,

    UnknownCode = 1016,
    Unavailable = 1123,
    LinkedIdentifierAlreadyClaimed = 1184,
    TooMany = 1199,
    SpentCode = 1226,

    /// <summary>What is to be replaced is no longer what the client knows.</summary>
    Outdated = 1227,

    /// <summary>This server is for another game.</summary>
    OtherGame = 1228,

    /// <summary>The server had the player, and has neither him nor a way to sign him in again.</summary>
    SignedOut = 1229,

    UnknownOperation = 2000,
    NotSignedIn = 2001,
    UnknownAccount = 2002,
    Failed = 2003,
}
