namespace Mercavia;

/// <summary>Why a room couldn't be made or joined.</summary>
public enum ConnectionReason
{
    UNDEFINED = 0,
    CrossPlatformPremission = 1,
    PhotonDeclined = 2,
    RoomDoesNotExist = 3,
    InvitationExpired = 4,
    RoomIsFull = 5,

    /// <summary>Others had to wait for the player too often. For a while they come to him.</summary>
    LeftTooOften = 6,

    /// <summary>It's a friend's table, and he has to invite the player first.</summary>
    NotInvited = 7,
}
