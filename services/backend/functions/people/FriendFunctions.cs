namespace Mercavia.Services;

/// <summary>Friends and those who want to become some.</summary>
static class FriendFunctions
{
    const int MaxFriends = 100,
        MaxRequests = 100;

    /// <summary>Others learn neither who asked a player nor whom he knows. Each knows what he has asked himself.</summary>
    [CloudFunction("getPlayerFriendsSettings")]
    public static FriendsSettings GetSettings(BackendCall call, string player)
    {
        Find(call, player);
        var pending =
            player == call.PlayerId
                ? call.Database.Rows<string>($"select sender from friend_request where account = {player} order by time")
            : HasAsked(call, call.PlayerId, player) ? [call.PlayerId]
            : [];
        return new(
            ProfileFunctions.IsOpenToFriendship(call, player),
            pending,
            Friendship.AreFriends(call, call.PlayerId, player),
            Friendship.Friends(call, player).Count,
            MaxFriends
        );
    }

    [CloudFunction("sendFriendRequest")]
    static void SendRequest(BackendCall call, string player)
    {
        Find(call, player);
        if (player == call.PlayerId)
            throw new FunctionException("Nobody is his own friend");
        if (Friendship.AreFriends(call, call.PlayerId, player))
            throw new FunctionException("They are friends already");
        bool isBlocked = Friendship.Blocks(call, player, call.PlayerId);
        if (!isBlocked && HasAsked(call, player, call.PlayerId))
        {
            Befriend(call, player);
            return;
        }
        // Who is blocked isn't told so.
        if (!ProfileFunctions.IsOpenToFriendship(call, player) || isBlocked)
            throw new FunctionException("The player takes no requests");
        call.Database.Run(
            $"""
            insert into friend_request (account, sender, time)
            values ({player}, {call.PlayerId}, {call.Now}) on conflict (account, sender) do nothing
            """
        );
        // Where too many wait, those go first who ask everybody.
        if (call.Database.First<int>($"select count(*) from friend_request where account = {player}") > MaxRequests)
            call.Database.Run(
                $"""
                delete from friend_request where account = {player} and sender = (
                    select request.sender from friend_request request where request.account = {player}
                    order by (select count(*) from friend_request other where other.sender = request.sender) desc, request.time desc
                    limit 1)
                """
            );
    }

    [CloudFunction("respondToFriendRequest")]
    static void Respond(BackendCall call, FriendResponse response)
    {
        if (!HasAsked(call, response.PlayerId, call.PlayerId))
            throw new FunctionException("There is no such request");
        // Who asked may have thought better of it since.
        if (response.IsAccepted && !Friendship.Blocks(call, response.PlayerId, call.PlayerId))
            Befriend(call, response.PlayerId);
        else
            Friendship.Forget(call, call.PlayerId, response.PlayerId);
    }

    /// <summary>Also when the other one has ended it already.</summary>
    [CloudFunction("removeFriend")]
    static void Remove(BackendCall call, string player)
    {
        if (Friendship.AreFriends(call, call.PlayerId, player))
            Friendship.Forget(call, call.PlayerId, player);
    }

    /// <summary>No platform is connected that could tell.</summary>
    [CloudFunction("requestSteamFriends")]
    static SteamFriends RequestSteamFriends(BackendCall call, SteamPlayer _) => new(new([]));

    static void Befriend(BackendCall call, string player)
    {
        foreach (var each in new[] { call.PlayerId, player })
            if (Friendship.Friends(call, each).Count >= MaxFriends)
                throw new FunctionException("A list of friends is full");
        Friendship.Befriend(call, call.PlayerId, player);
    }

    static bool HasAsked(BackendCall call, string sender, string player) =>
        call.Database.First<int>($"select count(*) from friend_request where account = {player} and sender = {sender}") > 0;

    static void Find(BackendCall call, string player)
    {
        if (call.Accounts.Profile(player) == null)
            throw new FunctionException("There is no such player");
    }
}

/// <summary>What a player says about friendship, and how far it has come.</summary>
/// <param name="PendingRequests">Ids of those who wait for the player's answer.</param>
/// <param name="IsMyFriend">Among another player's settings: he is a friend already.</param>
public sealed record FriendsSettings(
    bool IsOpenToFriendship,
    IReadOnlyList<string> PendingRequests,
    bool IsMyFriend,
    int FriendsCount,
    int MaxFriends
);

/// <summary>The answer to a player who wants to be a friend.</summary>
[JsonCamelCase]
public sealed record FriendResponse(string PlayerId, bool IsAccepted);

[JsonCamelCase]
public sealed record SteamPlayer(string SteamId);

[JsonCamelCase]
public sealed record SteamFriends(SteamFriendsList Friendslist);

[JsonCamelCase]
public sealed record SteamFriendsList(IReadOnlyList<SteamFriend> Friends);

[JsonCamelCase]
public sealed record SteamFriend(string Steamid);
