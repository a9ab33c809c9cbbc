namespace Mercavia;

/// <summary>The player's friends from everywhere, and the requests between them.</summary>
public interface IFriendManager
{
    event EventHandler<IReadOnlyCollection<FriendProfile>> FriendsArrayUpdated;

    /// <summary>Whether the panel of friends answers, as while a lobby starts its match.</summary>
    event EventHandler<bool> ChangeFriendsInteractableState;

    event EventHandler FriendsSettingsUpdated;

    IReadOnlyCollection<FriendProfile> Friends { get; }

    /// <summary>Ids of those who want to be friends.</summary>
    IReadOnlyList<string> PendingRequests { get; }

    bool IsOpenToFriendship { get; }

    int PlayfabFriendsCount { get; }

    int MaxPlayfabFriends { get; }

    /// <summary>Which of the backend's friends are here.</summary>
    IFriendStatus PlayfabFriendStatusProvider { get; }

    void RequestFriendsSettings();

    void RequestFriends();

    bool IsFriend(string playerId);

    /// <param name="callback">Whether they are no friends any more.</param>
    void RemovePlayfabFriend(string playerId, Action<bool> callback);

    /// <summary>Asks a player; one who has asked already is answered with yes.</summary>
    void SendPlayfabFriendRequest(string playerId, Action<bool> callback);

    void RespondToFriendRequest(string playerId, bool isAccepted, Action onSuccess, Action<string> onError);

    void ChangeInteractableState(bool isInteractable);
}
