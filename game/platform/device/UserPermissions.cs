namespace Mercavia;

/// <summary>What the system or the user's account may forbid.</summary>
public enum UserPermissions
{
    MultiplayerPlay = 0,
    CrossPlatformPlay = 1,
    DisplayAvatars = 2,
    PurchaseRealmoney = 3,
    CommunicationWithOthers = 4,
    MicrophoneUsage = 5,
}
