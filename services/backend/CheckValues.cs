namespace Mercavia.Services;

/// <summary>
/// The check values of cloud-function calls, alike on both sides. They tell a mangled message or a foreign server; they keep no secret.
/// </summary>
public static class CheckValues
{
    /// <summary>Goes with the "serverTime" text of a call.</summary>
    public static int OfTime(string serverTime) => Hash("time/" + serverTime);

    /// <summary>Answers the random seed of a call that wants a verified reply.</summary>
    public static int OfReply(string seed, string sessionKey) => Hash($"reply/{seed}/{sessionKey}");

    /// <summary>Shows that a player means to delete his own account.</summary>
    public static int OfDeletion(string playerId, string sessionKey, string timestamp) => Hash($"{playerId}_{sessionKey}_{timestamp}");

    static int Hash(string text)
    {
        var hash = 0;
        foreach (var c in text)
            hash = unchecked(hash * 31 + c);
        return hash;
    }
}
