namespace Mercavia.Services;

/// <summary>Who may touch a player's texts.</summary>
public enum UserDataStore
{
    /// <summary>The player himself reads and writes them.</summary>
    Writable = 0,

    /// <summary>Only the backend writes them.</summary>
    ReadOnly = 1,

    /// <summary>They never leave the backend.</summary>
    Server = 2,
}

/// <summary>Reads texts of the signed-in player, or the public ones of another. Keys without a text are missing in the reply.</summary>
/// <param name="PlayerId">Null for the signed-in player.</param>
public sealed record GetUserData(IReadOnlyCollection<string> Keys, UserDataStore Store, string? PlayerId = null)
    : BackendRequest<Dictionary<string, string>>
{
    /// <summary>Letters of all texts that are told together. The game asks for a few short ones.</summary>
    const int Most = 512 << 10;

    internal override Dictionary<string, string> Answer(BackendCall call)
    {
        if (Store is not (UserDataStore.Writable or UserDataStore.ReadOnly))
            throw new BackendException(BackendErrorCode.InvalidRequest, "This store can't be read.");
        var player = PlayerId ?? call.PlayerId;
        bool isOwn = player == call.PlayerId;
        var found = call.Data.Read(player, Store, Keys, publicOnly: !isOwn, isForHim: isOwn);
        if (found.Count > 1 && found.Values.Sum(text => text.Length) > Most)
            throw new BackendException(BackendErrorCode.InvalidRequest, "These are too many texts at once.");
        if (Store == UserDataStore.ReadOnly && isOwn)
            foreach (var key in Keys.Distinct())
                if ((Histories.Find(call, player, key) ?? LeagueRivals.FindData(call, player, key)) is { } value)
                    found[key] = value;
        return found;
    }
}

/// <summary>Writes texts of the signed-in player; null removes one. The reply counts his writes.</summary>
/// <param name="Public">Whether other players may read them; null leaves that as it is, and new ones private.</param>
public sealed record UpdateUserData(IReadOnlyDictionary<string, string?> Data, bool? Public = null) : BackendRequest<int>
{
    internal override int Answer(BackendCall call)
    {
        Wardrobe.Check(call, Data);
        call.Data.WriteOwn(call.PlayerId, Data, Public);
        return call.Data.NextVersion(call.PlayerId);
    }
}
