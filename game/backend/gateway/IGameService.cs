using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// The one road to the backend: the session, cloud functions, and the data of the game and its players. Calls made before the sign-in
/// wait for it.
/// </summary>
public interface IGameService
{
    /// <summary>Raised when everything may begin, and again when another account was signed in.</summary>
    event EventHandler<Reason> LoginDone;

    /// <summary>A cloud function answered with an error text of its own.</summary>
    event EventHandler<string> CloudScriptFailed;

    /// <summary>The names of the player's statistics.</summary>
    event EventHandler<string[]> RecievePlayerStatistic;

    /// <summary>Answers reads of the own data that brought no callback.</summary>
    event EventHandler<IReadOnlyDictionary<string, string>> PlayerDataReceived;

    /// <summary>The same for another player's data.</summary>
    event EventHandler<(string PlayerId, IReadOnlyDictionary<string, string> Data)> OtherPlayerDataReceived;

    /// <summary>Whether a write of the own data has succeeded.</summary>
    event EventHandler<bool> UpdatePlayerDataResult;

    /// <summary>The player's name and picture were read anew, or couldn't be.</summary>
    event EventHandler BackendUserDataChanged;

    bool IsLoggedIn { get; }

    /// <summary>Goes with every cloud function; null until the backend has given it.</summary>
    string? SessionKey { get; }

    SocialType GetSocialType();

    void Login();

    /// <summary>Tells the backend which language the player reads.</summary>
    void SetProfileLanguage(Action? onSuccess = null, Action<BackendError>? onError = null);

    void ExecuteCloudScript(CloudScript script);

    /// <summary>Which revision of the cloud functions all calls of this run ask for.</summary>
    Task<CloudScriptSettings> GetCloudScriptRevisionAsync();

    /// <summary>The server's time in UTC, at once when it is known.</summary>
    void GetServerTime(Action<DateTime> callback);

    /// <summary>Keys that the backend doesn't hold are missing in the answer.</summary>
    void RequestTitleData(IReadOnlyCollection<string> keys, Action<IReadOnlyDictionary<string, string>> onSuccess, Action<string> onError);

    /// <summary>Reads a player's texts; fails only after several attempts.</summary>
    /// <param name="playerId">Null for the player himself.</param>
    /// <param name="callback">Gets the player's id as it was given here.</param>
    void RequestUserData(
        string? playerId,
        DataAccessLevel level,
        IReadOnlyCollection<string> keys,
        Action<string?, IReadOnlyDictionary<string, string>>? callback = null,
        Action<string>? onError = null
    );

    /// <param name="isPublic">Whether other players may read it; null leaves that as it is.</param>
    void UpdatePlayerData(IReadOnlyDictionary<string, string?> data, Action<bool>? callback = null, bool? isPublic = null);

    void RequestPlayerStatistics();

    /// <summary>Answers by <see cref="BackendUserDataChanged"/>.</summary>
    void RefreshBackendUserData();

    /// <summary>Notes something for those who look into how the game is played.</summary>
    /// <param name="callback">Gets the note's id.</param>
    void SendEvent(string name, Dictionary<string, object?>? body, Action<string>? callback = null);

    /// <summary>A list of texts under one key of the player's data, for those who only read it.</summary>
    IPlayerDataReader GetPlayerDataReader(string key, bool useCache);

    /// <summary>The same for those who write it too.</summary>
    IPlayerDataReaderWriter GetPlayerDataReaderWriter(string key, bool useCache);
}
