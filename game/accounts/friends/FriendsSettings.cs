namespace Mercavia;

/// <summary>What a player says about friendship, and how far it has come. Read from JSON by these names.</summary>
public sealed class FriendsSettings
{
    public bool IsOpenToFriendship { get; set; }

    /// <summary>Ids of those who wait for the player's answer.</summary>
    public IReadOnlyList<string> PendingRequests { get; set; } = [];

    /// <summary>Among another player's settings: he is a friend already.</summary>
    public bool IsMyFriend { get; set; }

    public int FriendsCount { get; set; }

    public int MaxFriends { get; set; }
}
