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

    /// <summary>The host has just sent the player away.</summary>
    NotInvited = 7,
}
