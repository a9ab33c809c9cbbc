namespace Mercavia;

/// <summary>Reads and writes of players' texts in the forms in which they are wanted most.</summary>
public static class UserDataExtensions
{
    /// <param name="callback">Gets the player's id as it was given here.</param>
    public static void RequestUserDataAlt(
        this IGameService service,
        string? playerId,
        DataAccessLevel level,
        Action<string?, IReadOnlyDictionary<string, string>> callback,
        params IReadOnlyCollection<string> keys
    ) => service.RequestUserData(playerId, level, keys, callback);

    public static void RequestUserDataAlt(
        this IGameService service,
        string? playerId,
        DataAccessLevel level,
        Action<string?, IReadOnlyDictionary<string, string>> callback,
        Action<string> onError,
        params IReadOnlyCollection<string> keys
    ) => service.RequestUserData(playerId, level, keys, callback, onError);

    /// <summary>The own data, for everybody who listens to <see cref="IGameService.PlayerDataReceived"/>.</summary>
    public static void RequestPlayerData(this IGameService service, DataAccessLevel level, params IReadOnlyCollection<string> keys) =>
        service.RequestUserData(null, level, keys);

    /// <summary>Writes what other players may read.</summary>
    public static void UpdatePlayerDataWithCallback(
        this IGameService service,
        IReadOnlyDictionary<string, string?> data,
        Action<bool> callback
    ) => service.UpdatePlayerData(data, callback, isPublic: true);
}
