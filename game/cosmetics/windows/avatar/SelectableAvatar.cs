using Mercavia.Engine;

namespace Mercavia;

/// <summary>A face that the player can choose, or could if he had its pawn.</summary>
/// <param name="Id">Of the pawn, or <see cref="ServiceAvatar"/>.</param>
public sealed record SelectableAvatar(string Id, Picture Picture, bool IsActivated)
{
    /// <summary>The picture of his account, which is that of the pawn he shows.</summary>
    public const string ServiceAvatar = "ServiceAvatar";

    public bool IsService => Id == ServiceAvatar;
}
