using System.Text;

namespace Mercavia.Services;

/// <summary>Texts by key that the backend keeps for each player.</summary>
sealed class PlayerData(BackendCall call)
{
    const int MaxKeys = 500;

    /// <summary>In letters; a game's have some twenty. Not every store finds rows by long ones.</summary>
    const int MaxKeyLength = 200;

    /// <summary>For what a player writes himself.</summary>
    const int MaxBytes = 4 << 20;

    /// <summary>
    /// In bytes, for each text that others wait for: what they look up, and what the backend has to know of a player while it answers them. A player's
    /// own may be longer. Texts from a time without this limit are as if they weren't there.
    /// </summary>
    const int Longest = 100_000;

    Database Database => call.Database;

    /// <param name="isForHim">The player reads his own.</param>
    public Dictionary<string, string> Read(
        string player,
        UserDataStore store,
        IReadOnlyCollection<string> keys,
        bool publicOnly,
        bool isForHim = false
    )
    {
        if (keys.Count > MaxKeys)
            throw new BackendException(BackendErrorCode.InvalidRequest, "These are too many keys.");
        var found = Database
            .Rows<(string Key, string Value)>(
                $"""
                select key, value from player_data
                where account = {player} and store = {store} and key in {keys} and public >= {publicOnly}
                and octet_length(value) <= {(isForHim ? int.MaxValue : Longest)}
                """
            )
            .ToDictionary();
        return keys.Distinct().Where(found.ContainsKey).ToDictionary(key => key, key => found[key]);
    }

    /// <summary>Writes one text, or removes it when it's null.</summary>
    /// <param name="isPublic">Whether other players may read it; null leaves that as it is, and a new text private.</param>
    public void Write(string player, UserDataStore store, string key, string? value, bool? isPublic = null)
    {
        if (value == null)
        {
            Database.Run($"delete from player_data where account = {player} and store = {store} and key = {key}");
            return;
        }
        if (store != UserDataStore.Writable && !HasRoom(value))
            throw new BackendException(BackendErrorCode.InvalidRequest, "The record is too long.");
        Database.Run(
            $"""
            insert into player_data (account, store, key, value, public) values ({player}, {store}, {key}, {value}, {isPublic ?? false})
            on conflict (account, store, key) do update
            set value = excluded.value, public = coalesce({isPublic}, player_data.public)
            """
        );
    }

    /// <summary>Whether a text isn't too long for others to wait for.</summary>
    public static bool HasRoom(string text) => Encoding.UTF8.GetByteCount(text) <= Longest;

    /// <summary>Writes what a player asks to be kept, as far as he has room.</summary>
    public void WriteOwn(string player, IReadOnlyDictionary<string, string?> data, bool? isPublic)
    {
        // Others wait while it's written.
        if (data.Count > MaxKeys || data.Keys.Any(key => key.Length > MaxKeyLength))
            throw HasNoRoom();
        // On the wire each of them takes six signs.
        if (data.Values.Any(value => value?.Any(sign => char.IsControl(sign) && !char.IsWhiteSpace(sign)) == true))
            throw new BackendException(BackendErrorCode.InvalidRequest, "This is no text.");
        // Two of his requests that lock the same rows, each in another order, would wait for each other, and others for them.
        foreach (var (key, value) in data.OrderBy(entry => entry.Key, StringComparer.Ordinal))
            Write(player, UserDataStore.Writable, key, value, isPublic);
        var (keys, bytes) = Database.First<(int, long)>(
            $"""
            select count(*), coalesce(sum(octet_length(key) + octet_length(value)), 0) from player_data
            where account = {player} and store = {UserDataStore.Writable}
            """
        );
        if (keys > MaxKeys || bytes > MaxBytes || isPublic == true && data.Values.Any(value => value != null && !HasRoom(value)))
            throw HasNoRoom();
    }

    static BackendException HasNoRoom() => new(BackendErrorCode.InvalidRequest, "The player has no room for so much data.");

    /// <summary>Counts the player's own writes.</summary>
    public int NextVersion(string player) =>
        Database.First<int>($"update account set data_version = data_version + 1 where id = {player} returning data_version");

    /// <summary>What a feature of the backend keeps for itself about a player.</summary>
    public T? ReadState<T>(string player, string key)
        where T : class =>
        Read(player, UserDataStore.Server, [key], false).TryGetValue(key, out var json) ? BackendJson.Read<T>(json) : null;

    /// <inheritdoc cref="ReadState"/>
    public void WriteState(string player, string key, object? state) =>
        Write(player, UserDataStore.Server, key, state == null ? null : BackendJson.Write(state));
}
