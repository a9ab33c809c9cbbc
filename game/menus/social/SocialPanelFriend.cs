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

    /// <summary>He is cut off, and his seat is kept. If his program has ended he finds back by an invitation.</summary>
    public bool IsAwaited { get; set; }
}
