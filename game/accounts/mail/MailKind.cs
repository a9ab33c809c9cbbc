namespace Mercavia;

/// <summary>What waits for the player in his mailbox.</summary>
public enum MailKind
{
    News,
    Letters,
    FriendRequests,
    Invitations,
}
