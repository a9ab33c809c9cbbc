using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Asks the service of the tables which of the backend's friends are connected, every now and then, for new friends, and when somebody sits down beside the player.</summary>
public sealed class PlayfabPersonaState : Entity, IFriendStatus
{
    static readonly Wait Timeout = Wait.Seconds(15);

    readonly IFriendManager _friendManager;
    Dictionary<string, PersonaState> _online = [];
    RoomClient? _client;

    public PlayfabPersonaState(IContext context, IFriendManager friendManager)
        : base(context)
    {
        _friendManager = friendManager;
        friendManager.FriendsArrayUpdated += (_, _) => UpdateAllFriendsStatus();
        CoroutineManager.StartCoroutine(CheckStatus());
    }

    public event Action? Updated;

    public PersonaState GetPersonaState(FriendProfile friend) =>
        friend.SocialPlatform == SocialPlatform.Playfab && _friendManager.IsFriend(friend.Id)
            ? _online.GetValueOrDefault(friend.Id)
            : PersonaState.Offline;

    public void UpdateAllFriendsStatus()
    {
        string[] friends =
        [
            .. _friendManager.Friends.Where(friend => friend.SocialPlatform == SocialPlatform.Playfab).Select(friend => friend.Id),
        ];
        // The line needs a sign-in. Who has no friends yet hears how many are here all the same.
        if (GameService.IsLoggedIn)
            Client?.FindUsers(friends);
    }

    RoomClient? Client
    {
        get
        {
            if (_client == null && Context.Get<RoomClient>() is { } client)
            {
                _client = client;
                client.UsersFound += OnUsersFound;
                // He may have started his game a moment ago.
                client.MemberEntered += _ => UpdateAllFriendsStatus();
            }
            return _client;
        }
    }

    void OnUsersFound(IReadOnlyList<UserPresence> users)
    {
        _online = users
            .Where(user => user.IsOnline)
            .DistinctBy(user => user.UserId)
            .ToDictionary(user => user.UserId, user => user.IsPlaying ? PersonaState.Playing : PersonaState.Online);
        Updated.Raise(World);
    }

    IEnumerator CheckStatus()
    {
        while (true)
        {
            UpdateAllFriendsStatus();
            yield return Timeout;
        }
    }
}
