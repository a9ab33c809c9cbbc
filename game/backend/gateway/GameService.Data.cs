/*
 * Reads and writes the game's and the player's data and tells the time of the server. Most methods
 * send one request through Ask and pass the outcome to a callback or an event; RequestUserData
 * runs its own loop because it retries. GetServerTime also serves the cloud calls, which can't be
 * stamped before it answers. Methods declared async void return at once, so callers learn the
 * outcome only through callbacks and events.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>Data of the game and of its players.</summary>
public sealed partial class GameService
{
    /// <summary>
    /// Counts all tries including the first, unlike the attempts of a CloudScript, which count the
    /// repeats.
    /// </summary>
    const int UserDataAttempts = 5;

    /// <summary>When the backend asks for a pause.</summary>
    static readonly TimeSpan RateLimitCooldown = TimeSpan.FromSeconds(5);

    public event EventHandler<string[]>? RecievePlayerStatistic;
    public event EventHandler<IReadOnlyDictionary<string, string>>? PlayerDataReceived;
    public event EventHandler<(string PlayerId, IReadOnlyDictionary<string, string> Data)>? OtherPlayerDataReceived;
    public event EventHandler<bool>? UpdatePlayerDataResult;

    public event EventHandler? BackendUserDataChanged;

    public async void RefreshBackendUserData()
    {
        if (!await BackendUser.RefreshAsync())
            Log.Error("Error in the update request of BackendUser");
        // Raised after a failed refresh too, so listeners can't take it as proof of new data.
        BackendUserDataChanged?.Invoke(this, EventArgs.Empty);
    }

    public void GetServerTime(Action<DateTime> callback)
    {
        // With a synced clock the callback runs at once, before this method returns; otherwise it
        // may come later. Callers must cope with both.
        if (TimeProvider.ServerSynced)
        {
            callback(TimeProvider.GetTime());
            return;
        }
        if (!Client.IsSignedIn)
        {
            Log.Info("Can't get server time. Player is not logged in");
            // The machine's time is handed out without syncing TimeProvider, so it isn't taken for
            // the server's and a later call can still ask.
            callback(World.Time.GetUtcNow().UtcDateTime);
            return;
        }
        Ask(
            new GetServerTime(),
            time =>
            {
                TimeProvider.Sync(time.ToUnixTimestamp());
                callback(TimeProvider.GetTime());
            },
            error =>
            {
                // Whoever waits goes on with this machine's time; the next one asks the server again.
                Log.Error($"The server doesn't tell its time: {error}");
                callback(World.Time.GetUtcNow().UtcDateTime);
            }
        );
    }

    /// <summary>
    /// A failure reaches onError as the bare message, without the error code, and nothing is
    /// retried here.
    /// </summary>
    public void RequestTitleData(
        IReadOnlyCollection<string> keys,
        Action<IReadOnlyDictionary<string, string>> onSuccess,
        Action<string> onError
    ) => Ask(new GetTitleData(keys), onSuccess, error =>
        {
            Log.Error("Error " + error.Message);
            onError(error.Message);
        });

    public async void RequestUserData(
        string? playerId,
        DataAccessLevel level,
        IReadOnlyCollection<string> keys,
        Action<string?, IReadOnlyDictionary<string, string>>? callback,
        Action<string>? onError
    )
    {
        // Any level other than Readonly reads the store that the client writes.
        var store = level == DataAccessLevel.Readonly ? UserDataStore.ReadOnly : UserDataStore.Writable;
        // Tries one to four are followed by a pause and another try; when the fifth fails, again
        // is false and onError gets the message.
        for (int attempt = 1; ; attempt++)
        {
            var result = await Client.Send(new GetUserData(keys, store, string.IsNullOrEmpty(playerId) ? null : playerId));
            if (result.IsSuccess)
            {
                // A callback takes the answer for itself and no event is raised. Without one, an
                // empty or null playerId means the player's own data, and any other id goes out
                // with its data through OtherPlayerDataReceived.
                if (callback != null)
                    callback(playerId, result.Value);
                else if (string.IsNullOrEmpty(playerId))
                    PlayerDataReceived?.Invoke(this, result.Value);
                else
                    OtherPlayerDataReceived?.Invoke(this, (playerId, result.Value));
                return;
            }
            PlayFabErrorHandler.Process(result.Error);
            bool again = attempt < UserDataAttempts;
            Log.Error($"Failed to get user data {string.Join(", ", keys)}, attempt: {again}, error: {result.Error.Message}");
            if (!again)
            {
                onError?.Invoke(result.Error.Message);
                return;
            }
            // The longer pause is for a backend that complains of too many requests; other errors
            // wait the configured delay.
            await Task.Delay(result.Error.Code == BackendErrorCode.TooMany ? RateLimitCooldown : Config.CloudScriptRetryDelay, World.Time);
            // Waiting for the network uses up no attempt, so a long time offline doesn't eat the
            // remaining tries, but neither callback nor onError comes until it is back.
            while (!NativeNetworkAccessor.IsNetworkAvaliable)
                await Task.Delay(Config.CloudScriptRetryDelay, World.Time);
        }
    }

    public void UpdatePlayerData(IReadOnlyDictionary<string, string?> data, Action<bool>? callback, bool? isPublic)
    {
        // The form only names the call in the log; what is sent depends on isPublic itself, where
        // null is passed on as null.
        string form = isPublic == true ? nameof(UserDataExtensions.UpdatePlayerDataWithCallback) : nameof(UpdatePlayerData);
        Log.Info($"GameService.{form}(). data:\n{string.Join("\n", data.Select(entry => $"{entry.Key}: {entry.Value}"))}");
        if (isPublic == true && callback != null)
            Log.Info($"callback: target: {callback.Target} method: {callback.Method}");
        // Both outcomes end here, so listeners of the event hear the result before the caller's
        // own callback does.
        void Finish(bool success)
        {
            UpdatePlayerDataResult?.Invoke(this, success);
            callback?.Invoke(success);
        }
        Ask(
            new UpdateUserData(data, isPublic),
            version =>
            {
                Log.Info("Success update player data. Data version = " + version);
                Finish(true);
            },
            error =>
            {
                Log.Error("Error when updating user data. " + error);
                Finish(false);
            }
        );
    }

    /// <summary>
    /// Only the names of the statistics go out with the event; their values are dropped.
    /// </summary>
    public void RequestPlayerStatistics() =>
        Ask(
            new GetStatistics(),
            statistics => RecievePlayerStatistic?.Invoke(this, [.. statistics.Select(statistic => statistic.Name)]),
            error => Log.Error("RequestPlayerStatistics ERROR " + error.Message)
        );

    public void SendEvent(string name, Dictionary<string, object?>? body, Action<string>? callback) =>
        this.ExecuteAfterLogin(() =>
        {
            // Writes into the caller's own dictionary, once the login is there, and replaces a
            // version that it already holds. A null body stays null and gets no version.
            if (body != null)
                body["version"] = Config.Version;
            Ask(
                new WritePlayerEvent(name, JsonParser.Serialize(body)),
                id => callback?.Invoke(id),
                error => Log.Error($"The event {name} wasn't noted: {error}")
            );
        });

    public IPlayerDataReader GetPlayerDataReader(string key, bool useCache) => GetPlayerDataReaderWriter(key, useCache);

    /// <summary>
    /// Each call builds a new object, also for a key that was asked for before. GetPlayerDataReader
    /// returns the same kind of object, seen through the narrower interface.
    /// </summary>
    public IPlayerDataReaderWriter GetPlayerDataReaderWriter(string key, bool useCache) => new PFDataReWritable(Context, key, useCache);
}
