/*
 * Turns typed records into requests for keys and texts, and the backend's answers back into
 * records. Both Read methods take the accessors of the record type, ask for their keys and let
 * Fill make a new record of the texts; PlayFabUserData also writes a record's texts back. Ask
 * sends the requests and passes errors to the asker's handler before it calls onFailure. The
 * ReadAsync and WriteAsync extensions wrap the same calls in tasks.
 */
using Mercavia.Services;

namespace Mercavia.Backend;

/// <summary>Reads records from what the backend keeps for the whole game.</summary>
public interface IApplicationData
{
    void Read<T>(Action<T> onComplete, Action onFailure)
        where T : notnull, new();
}

/// <summary>Reads and writes records of the signed-in player.</summary>
public interface IUserData
{
    void Read<T>(Action<T> onComplete, Action onFailure)
        where T : notnull, new();

    /// <summary>A blank property is removed at the backend.</summary>
    /// <exception cref="NotSupportedException">A property is of a kind that has no text.</exception>
    void Write(object data, Action onComplete, Action onFailure);
}

/// <inheritdoc cref="IApplicationData"/>
public sealed class PlayFabApplicationData(IContext context) : Entity(context), IApplicationData
{
    public void Read<T>(Action<T> onComplete, Action onFailure)
        where T : notnull, new()
    {
        var accessors = Accessor.Of(typeof(T));
        Context
            .Get<BackendClient>()!
            .Ask(
                this,
                new GetTitleData([.. accessors.Select(accessor => accessor.Key)]),
                accessors.Fill(this, onComplete, onFailure),
                onFailure
            );
    }
}

/// <inheritdoc cref="IUserData"/>
public sealed class PlayFabUserData(IContext context) : Entity(context), IUserData
{
    BackendClient Client => Context.Get<BackendClient>()!;

    public void Read<T>(Action<T> onComplete, Action onFailure)
        where T : notnull, new()
    {
        var accessors = Accessor.Of(typeof(T));
        // The SourceAttribute of the record type picks the store; Write takes from it whether the
        // values are public.
        var store = SourceOf(typeof(T)).ReadOnly ? UserDataStore.ReadOnly : UserDataStore.Writable;
        Client.Ask(
            this,
            new GetUserData([.. accessors.Select(accessor => accessor.Key)], store),
            accessors.Fill(this, onComplete, onFailure),
            onFailure
        );
    }

    public void Write(object data, Action onComplete, Action onFailure)
    {
        // Takes the text of each accessor, so the whole record goes out and not just what changed.
        // The texts are made before the request is sent, so a property without a text throws here
        // and neither callback runs.
        var texts = Accessor.Of(data.GetType()).ToDictionary(accessor => accessor.Key, accessor => accessor.Read(data));
        // The keys are copied first because the loop assigns into the dictionary whose keys it
        // walks.
        foreach (string key in texts.Keys.ToArray())
            if (string.IsNullOrWhiteSpace(texts[key]))
                texts[key] = null;
        Client.Ask(this, new UpdateUserData(texts, SourceOf(data.GetType()).Public), _ => onComplete(), onFailure);
    }

    /// <summary>
    /// A record without the attribute is treated as if it had one with default values.
    /// </summary>
    static SourceAttribute SourceOf(Type record) =>
        (SourceAttribute?)Attribute.GetCustomAttribute(record, typeof(SourceAttribute)) ?? new SourceAttribute();
}

/// <summary>The same for those who wait.</summary>
public static class BackendRecordExtensions
{
    public static Task<T> ReadAsync<T>(this IApplicationData self)
        where T : notnull, new() => CapabilityExtensions.Await<T>(self.Read);

    public static Task<T> ReadAsync<T>(this IUserData self)
        where T : notnull, new() => CapabilityExtensions.Await<T>(self.Read);

    /// <summary>
    /// Await isn't asynchronous itself, so what Write throws at once comes out of this call and not
    /// through the task.
    /// </summary>
    public static Task WriteAsync(this IUserData self, object data) =>
        CapabilityExtensions.Await((done, failed) => self.Write(data, done, failed));

    /// <summary>Makes a record of an answer. Keys without a value leave its properties as they are.</summary>
    internal static Action<Dictionary<string, string>> Fill<T>(
        this IReadOnlyList<Accessor> accessors,
        Entity asker,
        Action<T> onComplete,
        Action onFailure
    )
        where T : notnull, new() =>
        texts =>
        {
            var record = new T();
            try
            {
                foreach (var accessor in accessors)
                    if (texts.TryGetValue(accessor.Key, out string? text))
                        accessor.Write(record, text);
            }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                // The half-filled record is dropped: one unreadable text fails the whole read.
                asker.BackendExceptionHandler.Process(e);
                onFailure();
                return;
            }
            // Outside the try, so that an exception from the caller's own callback isn't taken for
            // a bad text and followed by onFailure.
            onComplete(record);
        };

    /// <summary>Sends a request whose failure is told to whoever listens for the backend's errors.</summary>
    internal static void Ask<T>(this BackendClient client, Entity asker, BackendRequest<T> request, Action<T> onComplete, Action onFailure)
        where T : notnull => client.Invoke(asker.Context.World, request, onComplete, error =>
        {
            // The cause is handed on here, since onFailure carries no details.
            asker.PlayFabErrorHandler.Process(error);
            onFailure();
        });
}
