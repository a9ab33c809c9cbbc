namespace Mercavia.Services;

/// <summary>Texts by key that the backend keeps for each player.</summary>
sealed class PlayerData(Database database)
{
    const int MaxKeys = 500;

    public Dictionary<string, string> Read(string player, UserDataStore store, IReadOnlyCollection<string> keys, bool publicOnly)
    {
        if (keys.Count > MaxKeys)
            throw new BackendException(BackendErrorCode.InvalidRequest, "These are too many keys.");
        var found = new Dictionary<string, string>();
        foreach (var key in keys)
        {
            var value = database.Text(
                $"""
                select value from player_data
                where account = {player} and store = {(int)store} and key = {key} and public >= {(publicOnly ? 1 : 0)}
                """
            );
            if (value != null)
                found[key] = value;
        }
        return found;
    }

    /// <summary>Writes one text, or removes it when it's null.</summary>
    /// <param name="isPublic">Whether other players may read it; null leaves that as it is, and a new text private.</param>
    public void Write(string player, UserDataStore store, string key, string? value, bool? isPublic = null)
    {
        if (value == null)
        {
            database.Run($"delete from player_data where account = {player} and store = {(int)store} and key = {key}");
            return;
        }
        database.Run(
            $"""
            insert into player_data (account, store, key, value, public) values ({player}, {(int)store}, {key}, {value}, {isPublic
                ?? false})
            on conflict do update set value = excluded.value, public = coalesce({isPublic}, public)
            """
        );
        if (database.Number($"select count(*) from player_data where account = {player}") > MaxKeys)
            throw new BackendException(BackendErrorCode.InvalidRequest, "The player has too many keys.");
    }

    /// <summary>Counts the player's own writes.</summary>
    public int NextVersion(string player) =>
        (int)database.Number($"update account set data_version = data_version + 1 where id = {player} returning data_version");

    /// <summary>What a feature of the backend keeps for itself about a player.</summary>
    public T? ReadState<T>(string player, string key)
        where T : class =>
        Read(player, UserDataStore.Server, [key], false).TryGetValue(key, out var json) ? BackendJson.Read<T>(json) : null;

    /// <inheritdoc cref="ReadState"/>
    public void WriteState(string player, string key, object? state) =>
        Write(player, UserDataStore.Server, key, state == null ? null : BackendJson.Write(state));
}
