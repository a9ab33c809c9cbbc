/*
 * Collects keys and callbacks through chained calls, then reads all the keys with one request when
 * the command executes. A subclass supplies Request, which does the reading, and Subject, which
 * marks the log lines. Success goes through Finish to the callbacks in the order they were added,
 * an error goes to the failure callbacks, and both end in Complete. Keys have to be added before
 * execution.
 */
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Base of commands that read several keys at once and hand the values on, raw or parsed. They complete either way.</summary>
public abstract class RequestManyDataCommand<TSelf>(IContext context) : Command(context)
    where TSelf : RequestManyDataCommand<TSelf>
{
    /// <summary>
    /// A set, so several callbacks may ask for the same key and it's still requested once.
    /// </summary>
    readonly HashSet<string> _keys = new();
    Action<IReadOnlyDictionary<string, string>>? _onSuccess;
    Action? _onFailure;

    TSelf Self => (TSelf)this;

    /// <summary>How the log calls what is asked.</summary>
    protected abstract string Subject { get; }

    public TSelf WithKeys(params IEnumerable<string> keys)
    {
        _keys.UnionWith(keys);
        return Self;
    }

    /// <summary>Asks for a key and reads its JSON. A value that is missing or can't be read arrives as the default.</summary>
    public TSelf OnKey<T>(string key, Action<T?> callback)
    {
        _keys.Add(key);
        // Parsing waits until the answer is there. After an error this callback doesn't run at
        // all, not even with the default.
        return OnSuccess(data => callback(Parse<T>(key, data.GetValueOrDefault(key))));
    }

    public TSelf OnSuccess(Action<IReadOnlyDictionary<string, string>> callback)
    {
        _onSuccess += callback;
        return Self;
    }

    public TSelf OnFailure(Action callback)
    {
        _onFailure += callback;
        return Self;
    }

    protected abstract void Request(
        IReadOnlyCollection<string> keys,
        Action<IReadOnlyDictionary<string, string>> onSuccess,
        Action<string> onError
    );

    protected virtual void OnNothingAsked() { }

    protected override void OnExecute(object?[] args)
    {
        if (_keys.Count == 0)
        {
            OnNothingAsked();
            // Without keys no request goes out, and the success callbacks get an empty dictionary.
            Finish(new Dictionary<string, string>());
            return;
        }
        string names = string.Join(", ", _keys);
        Log.Info($"#requests.{Subject} started: {names}");
        Request(
            _keys,
            data =>
            {
                Log.Info(
                    $"#requests.{Subject} finished ({names}) with response: \n\n{string.Join("\n", data.Select(pair => $"{pair.Key}: {pair.Value}"))}\n\n"
                );
                Finish(data);
            },
            error =>
            {
                Log.Error($"#requests.{Subject} finished ({names}) with error: {error}");
                _onFailure?.Invoke();
                Complete();
            }
        );
    }

    void Finish(IReadOnlyDictionary<string, string> data)
    {
        // Callbacks come before Complete, so whoever waits for the end of the command finds the
        // values already handed on.
        _onSuccess?.Invoke(data);
        Complete();
    }

    T? Parse<T>(string key, string? json)
    {
        // Missing and empty texts give the default without an error in the log. For an int that is
        // 0, which the callback can't tell from a stored 0.
        if (string.IsNullOrEmpty(json))
            return default;
        try
        {
            return JsonParser.Deserialize<T>(json);
        }
        catch (JsonException e)
        {
            Log.Error($"#requests.{Subject} {key} is no {typeof(T).Name}: {e.Message}");
            return default;
        }
    }
}
