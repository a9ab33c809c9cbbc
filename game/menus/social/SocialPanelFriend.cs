namespace Mercavia;

public enum InviteStatus
{
    WasNotInvited = 0,
    WasInvited = 1,

    /// <summary>He sits at the table.</summary>
    Accepted = 2,
}

/// <summary>A friend beside a lobby, and how far his invitation has come.</summary>
public sealed class SocialPanelFriend(FriendProfile friendProfile)
{
    public FriendProfile FriendProfile => friendProfile;

    public PersonaState PersonaState { get; set; }

    public InviteStatus InvitationStatus { get; set; }

    /// <summary>The last invitation has only just gone.</summary>
    public bool IsCoolingDown { get; set; }
}
