/*
 * Plays the friends list with five fixed people, all derived from the array of names. Requests
 * raise their events at once, and questions to the other side are answered with success without
 * changing the list. The object is its own status provider, so presence comes from the same Ids as
 * the list.
 */
namespace Mercavia.Gallery;

/// <summary>People whom the player knows, without anybody behind them.</summary>
sealed class SamplePeople : IFriendManager, IFriendStatus, IFriendsHelper
{
    /// <summary>
    /// The order matters: a person's Id and portrait come from his place here. Captain Kiko, at
    /// index 1, gets Id "2" and the portrait Skin02/02. The pending requests and the states below
    /// name people by these Ids, and so does a letter in SampleMail.
    /// </summary>
    static readonly string[] Names = ["Hopper", "Captain Kiko", "Professor Ada", "Lena", "Old Tobias"];

    public event EventHandler<IReadOnlyCollection<FriendProfile>>? FriendsArrayUpdated;

    public event EventHandler<bool>? ChangeFriendsInteractableState;

    public event EventHandler? FriendsSettingsUpdated;

    public event Action? Updated;

    public IReadOnlyCollection<FriendProfile> Friends { get; } =
    [
        .. Names.Select(
            (name, i) => new FriendProfile(SocialPlatform.Playfab, $"{i + 1}", name, $"{CharacterDefinition.PortraitsRoot}/Skin02/0{i + 1}")
        ),
    ];

    /// <summary>
    /// Lena and Old Tobias, who are in Friends as well.
    /// </summary>
    public IReadOnlyList<string> PendingRequests => ["4", "5"];

    public bool IsOpenToFriendship => true;

    public int PlayfabFriendsCount => Names.Length;

    public int MaxPlayfabFriends => 100;

    public IFriendStatus PlayfabFriendStatusProvider => this;

    public void RequestFriendsSettings() => FriendsSettingsUpdated?.Invoke(this, EventArgs.Empty);

    public void RequestFriends() => FriendsArrayUpdated?.Invoke(this, Friends);

    public bool IsFriend(string playerId) => true;

    public void RemovePlayfabFriend(string playerId, Action<bool> callback) => callback(true);

    public void SendPlayfabFriendRequest(string playerId, Action<bool> callback) => callback(true);

    public void RespondToFriendRequest(string playerId, bool isAccepted, Action onSuccess, Action<string> onError) => onSuccess();

    public void ChangeInteractableState(bool isInteractable) => ChangeFriendsInteractableState?.Invoke(this, isInteractable);

    /// <summary>
    /// Captain Kiko and Professor Ada are online and Lena is playing, which leaves Hopper and Old
    /// Tobias offline.
    /// </summary>
    public PersonaState GetPersonaState(FriendProfile friend) =>
        friend.Id switch
        {
            "2" or "3" => PersonaState.Online,
            "4" => PersonaState.Playing,
            _ => PersonaState.Offline,
        };

    public void UpdateAllFriendsStatus() => Updated?.Invoke();

    public void InviteFriend(FriendProfile friend, string roomKey) { }

    public bool IsPlayerInvited(string playfabId) => false;

    public void RemovePlayerInvited(string playfabId) { }

    public void Clear() { }
}
