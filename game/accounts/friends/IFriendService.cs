using Mercavia.Services;

namespace Mercavia;

/// <summary>One place where friends come from.</summary>
public interface IFriendService
{
    /// <summary>Comes back with the list, however long that takes.</summary>
    Task<IReadOnlyList<FriendProfile>> RequestFriends();

    /// <summary>Whether the other player was asked.</summary>
    Task<bool> AddFriend(string playerId);

    /// <summary>Whether they are no friends any more.</summary>
    Task<bool> RemoveFriend(string playerId);
}

/// <summary>A platform without friends, like this one.</summary>
public sealed class EmptyFriendService : IFriendService
{
    public Task<IReadOnlyList<FriendProfile>> RequestFriends() => Task.FromResult<IReadOnlyList<FriendProfile>>([]);

    public Task<bool> AddFriend(string playerId) => Task.FromResult(false);

    public Task<bool> RemoveFriend(string playerId) => Task.FromResult(false);
}

/// <summary>The friends of a Steam user, as far as the backend can ask for them. He makes and leaves them there.</summary>
public sealed class OtherUserFriendService(IContext context, string steamId) : Entity(context), IFriendService
{
    public Task<IReadOnlyList<FriendProfile>> RequestFriends()
    {
        var end = new TaskCompletionSource<IReadOnlyList<FriendProfile>>();
        GameService.ExecuteCloudScript(
            CloudScripts
                .RequestSteamFriends.WithPayload(new SteamPlayer(steamId))
                .OnSuccess(found =>
                    end.TrySetResult([
                        .. found.Friendslist.Friends.Select(friend => new FriendProfile(
                            SocialPlatform.Steam,
                            friend.Steamid,
                            friend.Steamid,
                            null,
                            friend.Steamid
                        )),
                    ])
                )
                .OnFailure(() => end.TrySetResult([]))
        );
        return end.Task;
    }

    public Task<bool> AddFriend(string playerId) => Task.FromResult(false);

    public Task<bool> RemoveFriend(string playerId) => Task.FromResult(false);
}

/// <summary>The friends whom the backend keeps.</summary>
public sealed class PlayfabFriendService(IContext context) : Entity(context), IFriendService
{
    static readonly TimeSpan FRIEND_REQUEST_TIME = TimeSpan.FromSeconds(10);

    Task<IReadOnlyList<FriendProfile>>? _request;

    /// <summary>One request answers all who wait.</summary>
    public Task<IReadOnlyList<FriendProfile>> RequestFriends() => _request is { IsCompleted: false } ? _request : _request = Load();

    public Task<bool> AddFriend(string playerId) => Execute(CloudScripts.SendFriendRequest, playerId);

    public Task<bool> RemoveFriend(string playerId) => Execute(CloudScripts.RemoveFriend, playerId);

    async Task<IReadOnlyList<FriendProfile>> Load()
    {
        while (true)
        {
            var friends = await Context.Get<BackendClient>()!.Send(new GetFriends());
            if (friends.IsSuccess)
                return [.. friends.Value.Select(FriendProfile.Of)];
            Log.Error($"{friends.Error.Code}: {friends.Error.Message}");
            Log.Info($"The friend list will be requested again in: {FRIEND_REQUEST_TIME.TotalSeconds} seconds");
            await Task.Delay(FRIEND_REQUEST_TIME, World.Time);
        }
    }

    Task<bool> Execute(CloudScript<string, Nothing> script, string playerId)
    {
        var end = new TaskCompletionSource<bool>();
        GameService.ExecuteCloudScript(
            script.WithPayload(playerId).OnSuccess(() => end.TrySetResult(true)).OnFailure(() => end.TrySetResult(false))
        );
        return end.Task;
    }
}
