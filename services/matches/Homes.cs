namespace Mercavia.Services;

/// <summary>Where players sit. Somebody with many accounts runs them in the same place, and no name tells them from friends.</summary>
static class Homes
{
    const string Key = "Home";

    /// <summary>The player signs in from there.</summary>
    public static void Note(BackendCall call, string player) =>
        call.Data.WriteState(
            player,
            Key,
            // So little tells homes apart, but not which one it is: many thousand addresses have the same.
            AddressName.Of(call.Address)
                is { } address
                ? Convert.ToHexString(Secret.Hash(address), 0, 2)
                : null
        );

    /// <summary>The home from which a player has signed in last. Null for those of the server's own machine, and for residents.</summary>
    public static string? Find(BackendCall call, string player) => call.Data.ReadState<string>(player, Key);
}
