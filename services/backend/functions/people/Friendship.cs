using System.Text.Json;

namespace Mercavia.Services;

/// <summary>Who knows whom. A friendship is kept from both sides.</summary>
static class Friendship
{
    public static List<string> Friends(BackendCall call, string player) =>
        call.Database.Rows<string>($"select friend from friend where account = {player} order by since");

    public static bool AreFriends(BackendCall call, string player, string other) =>
        call.Database.First<int>($"select count(*) from friend where account = {player} and friend = {other}") > 0;

    public static void Befriend(BackendCall call, string player, string other)
    {
        Forget(call, player, other);
        // Both may do so at the same moment.
        if (string.CompareOrdinal(player, other) > 0)
            (player, other) = (other, player);
        call.Database.Run(
            $"insert into friend (account, friend, since) values ({player}, {other}, {call.Now}), ({other}, {player}, {call.Now})"
        );
    }

    /// <summary>Ends everything between two players, requests too.</summary>
    public static void Forget(BackendCall call, string player, string other)
    {
        call.Database.Run($"delete from friend where account = {player} and friend = {other} or account = {other} and friend = {player}");
        call.Database.Run(
            $"delete from friend_request where account = {player} and sender = {other} or account = {other} and sender = {player}"
        );
    }

    /// <summary>Whether a player wants nothing to do with another.</summary>
    public static bool Blocks(BackendCall call, string player, string other) => FindBlocked(call, player).Contains(other);

    /// <summary>With whom a player wants nothing to do. He keeps that list himself, so it may hold anything.</summary>
    public static IReadOnlyCollection<string> FindBlocked(BackendCall call, string player)
    {
        if (!call.Data.Read(player, UserDataStore.Writable, ["BlockedPlayers"], false).TryGetValue("BlockedPlayers", out var json))
            return [];
        try
        {
            // Every table that is looked at is compared with it, and it may be long.
            return BackendJson.Read<HashSet<string>>(json);
        }
        catch (JsonException)
        {
            return [];
        }
    }
}
