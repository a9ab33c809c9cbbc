/*
 * Holds the player's friends and friend settings, and tells listeners when either changes. Each
 * login empties both and requests them again; the answers come in separately and raise their own
 * events. Changes go to the backend first, and the local state follows only after it has answered.
 * Pending requests are part of the settings, so answering one means reading settings and friends
 * anew.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>Reads everything anew whenever somebody signs in.</summary>
public sealed class FriendManager : Entity, IFriendManager
{
    /// <summary>Until the backend has answered.</summary>
    static readonly FriendsSettings Unknown = new(false, [], false, 0, 0);

    readonly PlayfabFriendService _playfab;
    readonly IFriendService _platform = new EmptyFriendService();
    FriendsSettings _settings = Unknown;

    public FriendManager(IContext context)
        : base(context)
    {
        _playfab = new PlayfabFriendService(context);
        // Keeps the lobby's count of waiting friend requests in step with each settings answer.
        FriendsSettingsUpdated += (_, _) =>
            WaitingThings.Set(LogicAtomWindowLobby.WndNotifications, MailKind.FriendRequests, PendingRequests.Count);
        PlayfabFriendStatusProvider = new PlayfabPersonaState(context, this);
        GameService.ExecuteAfterEachLogin(() =>
        {
            (_settings, Friends) = (Unknown, []);
            RequestFriendsSettings();
            RequestFriends();
        });
    }

    public event EventHandler<IReadOnlyCollection<FriendProfile>>? FriendsArrayUpdated;
    public event EventHandler<bool>? ChangeFriendsInteractableState;
    public event EventHandler? FriendsSettingsUpdated;

    public IReadOnlyCollection<FriendProfile> Friends { get; private set; } = [];

    public IReadOnlyList<string> PendingRequests => _settings.PendingRequests;

    public bool IsOpenToFriendship => _settings.IsOpenToFriendship;

    public int PlayfabFriendsCount => Friends.Count(IsPlayfab);

    public int MaxPlayfabFriends => _settings.MaxFriends;

    public IFriendStatus PlayfabFriendStatusProvider { get; }

    public void RequestFriendsSettings() =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetPlayerFriendsSettings.WithPayload(UserInfo.MasterId)
                .OnSuccess(settings =>
                {
                    _settings = settings;
                    FriendsSettingsUpdated?.Invoke(this, EventArgs.Empty);
                })
                .OnFailure(error => Log.Error("Failed to fetch friends settings: " + error))
        );

    public async void RequestFriends()
    {
        // Remembered before the waits, to be compared once the names are back.
        string player = UserInfo.MasterId;
        var lists = await Task.WhenAll(_playfab.RequestFriends(), _platform.RequestFriends());
        // The same Id on two platforms stays as two friends; only a match in all three parts
        // counts as a double, and the first one is kept.
        FriendProfile[] friends =
        [
            .. lists.SelectMany(list => list).DistinctBy(friend => (friend.SocialPlatform, friend.PlatformId, friend.Id)),
        ];
        ProfanityFilter.CheckAndReplaceAsync([.. friends.Select(friend => friend.Name)], names =>
        {
            // Another account may have been signed in meanwhile.
            if (player == UserInfo.MasterId)
                Update([.. friends.Zip(names, (friend, name) => friend with { Name = name })]);
        });
    }

    public bool IsFriend(string playerId) => Friends.Any(friend => friend.Id == playerId);

    public async void RemovePlayfabFriend(string playerId, Action<bool> callback)
    {
        // The list may be older than the friendship.
        bool isRemoved = await _playfab.RemoveFriend(playerId);
        if (isRemoved)
            Update([.. Friends.Where(friend => !IsPlayfab(friend) || friend.Id != playerId)]);
        callback(isRemoved);
    }

    /// <summary>
    /// Asking oneself fails at once without a call. If the other has already asked, his request is
    /// accepted instead, and the callback tells how that went.
    /// </summary>
    public async void SendPlayfabFriendRequest(string playerId, Action<bool> callback)
    {
        if (playerId == UserInfo.MasterId)
            callback(false);
        else if (PendingRequests.Contains(playerId))
        {
            Log.Info("Trying to send friend request to somebody who has already sent this player a request, accepting request instead");
            RespondToFriendRequest(playerId, true, () => callback(true), _ => callback(false));
        }
        else
        {
            bool isAsked = await _playfab.AddFriend(playerId);
            // He may have asked as well: then they are friends by now.
            RequestFriends();
            // Doesn't wait for the list requested above, so Friends may still be the old one when
            // the callback runs.
            callback(isAsked);
        }
    }

    public void RespondToFriendRequest(string playerId, bool isAccepted, Action onSuccess, Action<string> onError)
    {
        // Checked against the settings held here: until they have loaded the list is empty, and
        // each answer ends in onError.
        if (!PendingRequests.Contains(playerId))
        {
            onError($"Cannot respond to friend request from {playerId}, no such request");
            return;
        }
        GameService.ExecuteCloudScript(
            CloudScripts
                .RespondToFriendRequest.WithPayload(new FriendResponse(playerId, isAccepted))
                .OnSuccess(() =>
                {
                    // Accepting moves a player from the pending requests to the friends, so both
                    // are read again. onSuccess doesn't wait for either.
                    RequestFriendsSettings();
                    RequestFriends();
                    onSuccess();
                })
                .OnFailure(onError)
        );
    }

    public void ChangeInteractableState(bool isInteractable) => ChangeFriendsInteractableState?.Invoke(this, isInteractable);

    void Update(IReadOnlyCollection<FriendProfile> friends)
    {
        // Set before the event, so a handler that reads Friends or IsFriend sees the new list.
        Friends = friends;
        FriendsArrayUpdated?.Invoke(this, friends);
    }

    static bool IsPlayfab(FriendProfile friend) => friend.SocialPlatform == SocialPlatform.Playfab;
}
