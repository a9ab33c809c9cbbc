using System.Globalization;
using Mercavia.Services;
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>One call of a cloud function: take it from <see cref="CloudScripts"/>, add argument and callbacks, and execute it once.</summary>
public sealed class CloudScript(string name)
{
    static readonly JsonSerializerSettings Settings = new() { NullValueHandling = NullValueHandling.Ignore };

    readonly Envelope _envelope = new();
    Action<string>? _onSuccess;
    Action<string>? _onFailure;
    Action<BackendError>? _onPlayFabError;
    uint _attempts;
    bool _alwaysRetry;

    public string Name { get; } = name;

    public object? Payload => _envelope.Payload;

    /// <summary>Whether the call may be made again after the backend couldn't be reached.</summary>
    public bool CanRetry => _alwaysRetry || _attempts > 0;

    /// <summary>The answer must not stand in the log.</summary>
    internal bool IsSecret { get; init; }

    internal string? RandomHashSeed => _envelope.RandomHashSeed;

    internal string Argument => JsonConvert.SerializeObject(_envelope, Settings);

    public CloudScript WithPayload(object payload)
    {
        _envelope.Payload = payload;
        return this;
    }

    /// <summary>Makes the backend prove that the answer is its own.</summary>
    public CloudScript WithSecretHash()
    {
        _envelope.RandomHashSeed = RandomStringGenerator.GenerateNewString(8);
        return this;
    }

    public CloudScript MakeSeveralAttempts(uint attempts = 5)
    {
        _attempts = attempts;
        return this;
    }

    public CloudScript AlwaysRetry()
    {
        _alwaysRetry = true;
        return this;
    }

    /// <param name="callback">Gets the result as JSON, or an empty text.</param>
    public CloudScript OnSuccess(Action<string> callback)
    {
        _onSuccess += callback;
        return this;
    }

    public CloudScript OnSuccess(Action callback) => OnSuccess((string _) => callback());

    /// <summary>Reads the result; one that is missing or can't be read counts as a failure.</summary>
    public CloudScript OnSuccess<T>(Action<T> callback) =>
        OnSuccess(
            (string json) =>
            {
                if (json.Length == 0)
                {
                    Fail($"cloud script '{Name}' return empty json");
                    return;
                }
                T? value;
                try
                {
                    value = JsonParser.Deserialize<T>(json);
                }
                catch (JsonException e)
                {
                    Fail($"cloud script '{Name}' returned something else: {e.Message}");
                    return;
                }
                if (value == null)
                    Fail($"cloud script '{Name}' parsed json data is undefiend");
                else
                    callback(value);
            }
        );

    public CloudScript OnFailure(Action<string> callback)
    {
        _onFailure += callback;
        return this;
    }

    public CloudScript OnFailure(Action callback) => OnFailure((string _) => callback());

    /// <summary>The backend couldn't be reached, and no attempt is left.</summary>
    public CloudScript OnPlayFabError(Action<BackendError> callback)
    {
        _onPlayFabError += callback;
        return this;
    }

    public CloudScript OnAnyResult(Action callback) => OnSuccess(callback).OnFailure(callback);

    internal CloudScript SetSession(string? key)
    {
        _envelope.SessionKey = key;
        return this;
    }

    internal CloudScript SetPlatform(SocialType type)
    {
        _envelope.Platform = $"{type}".ToLowerInvariant();
        return this;
    }

    internal CloudScript SetServerTime(DateTime time)
    {
        _envelope.ServerTime = time.ToString("MM/dd/yyyy HH:mm:ss", CultureInfo.InvariantCulture);
        _envelope.TimeHash = CheckValues.OfTime(_envelope.ServerTime);
        return this;
    }

    internal void UseAttempt() => _attempts -= _attempts > 0 ? 1u : 0;

    internal void Response(string json) => _onSuccess?.Invoke(json);

    internal void Fail(string error) => _onFailure?.Invoke(error);

    internal void Fail(BackendError error)
    {
        Fail(error.ToString());
        _onPlayFabError?.Invoke(error);
    }

    sealed class Envelope
    {
        [JsonProperty("sproutVersion")]
        public bool SproutVersion => false;

        [JsonProperty("sessionKey")]
        public string? SessionKey { get; set; }

        [JsonProperty("platform")]
        public string? Platform { get; set; }

        [JsonProperty("serverTime")]
        public string? ServerTime { get; set; }

        [JsonProperty("randomHashSeed")]
        public string? RandomHashSeed { get; set; }

        [JsonProperty("timeHash")]
        public int? TimeHash { get; set; }

        [JsonProperty("requestData")]
        public object? Payload { get; set; }
    }
}
