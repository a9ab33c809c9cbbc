using System.Globalization;
using System.Text.Json;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// One call of a cloud function: take it from <see cref="CloudScripts"/>, add callbacks, and execute it once. This one takes nothing and
/// gives nothing.
/// </summary>
public class CloudScript(string name)
{
    CloudScriptData _data = new();
    Action? _onSuccess;
    Action<string>? _onFailure;
    Action<BackendError>? _onPlayFabError;

    public string Name => name;

    /// <summary>Whether the call may be made again after the backend couldn't be reached.</summary>
    public bool CanRetry => !IsOrder && (RetriesAlways || Attempts > 0);

    /// <summary>The answer must not stand in the log.</summary>
    internal bool IsSecret { get; init; }

    /// <summary>The player orders something that costs or changes something: it goes by <see cref="Orders"/>, and fails only when refused.</summary>
    public bool IsOrder { get; init; }

    /// <summary>Why the backend gave no answer of the function; null when it did.</summary>
    public BackendError? Error { get; private set; }

    internal JsonElement? Payload
    {
        get => _data.RequestData;
        init => _data = _data with { RequestData = value };
    }

    internal uint Attempts { get; set; }

    internal bool RetriesAlways { get; set; }

    internal string? RandomHashSeed
    {
        get => _data.RandomHashSeed;
        set => _data = _data with { RandomHashSeed = value };
    }

    internal string Argument => JsonSerializer.Serialize(_data, BackendJson.Arguments);

    /// <summary>Whose call it is.</summary>
    internal string? Session
    {
        get => _data.SessionKey;
        set => _data = _data with { SessionKey = value };
    }

    internal void SetPlatform(SocialType type) => _data = _data with { Platform = $"{type}".ToLowerInvariant() };

    internal void SetServerTime(DateTime time)
    {
        string text = time.ToString("MM/dd/yyyy HH:mm:ss", CultureInfo.InvariantCulture);
        _data = _data with { ServerTime = text, TimeHash = CheckValues.OfTime(text) };
    }

    internal void UseAttempt() => Attempts -= Attempts > 0 ? 1u : 0;

    internal void AddSuccess(Action callback) => _onSuccess += callback;

    internal void AddFailure(Action<string> callback) => _onFailure += callback;

    internal void AddPlayFabError(Action<BackendError> callback) => _onPlayFabError += callback;

    /// <param name="json">The reply, or an empty text.</param>
    internal virtual void Response(string json) => _onSuccess?.Invoke();

    internal void Fail(string error) => _onFailure?.Invoke(error);

    internal void Fail(BackendError error)
    {
        Error = error;
        Fail(error.ToString());
        _onPlayFabError?.Invoke(error);
    }
}

/// <summary>A call that gives a reply.</summary>
public sealed class CloudScript<TReply>(string name) : CloudScript(name)
{
    TReply? _reply;
    bool _isReplyWanted;

    /// <summary>A reply that is missing or can't be read counts as a failure.</summary>
    public CloudScript<TReply> OnSuccess(Action<TReply> callback)
    {
        _isReplyWanted = true;
        AddSuccess(() => callback(_reply!));
        return this;
    }

    internal override void Response(string json)
    {
        if (_isReplyWanted && Read(json) is { } error)
            Fail(error);
        else
            base.Response(json);
    }

    /// <summary>What is wrong with it, or null.</summary>
    string? Read(string json)
    {
        if (json.Length == 0)
            return $"cloud script '{Name}' return empty json";
        try
        {
            _reply = JsonSerializer.Deserialize<TReply>(json, BackendJson.Options);
        }
        catch (JsonException e)
        {
            return $"cloud script '{Name}' returned something else: {e.Message}";
        }
        return _reply == null ? $"cloud script '{Name}' parsed json data is undefiend" : null;
    }
}

/// <summary>A call that needs its argument before anything else: <see cref="CloudScriptExtensions"/> have <c>WithPayload</c>.</summary>
/// <typeparam name="TReply"><see cref="Nothing"/> where only the success counts.</typeparam>
public sealed class CloudScript<TArgument, TReply>(string name)
{
    public string Name => name;

    /// <inheritdoc cref="CloudScript.IsOrder"/>
    public bool IsOrder { get; init; }
}
