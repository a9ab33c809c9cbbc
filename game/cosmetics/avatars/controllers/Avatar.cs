// The kit has an Avatar too, which all screens know.
namespace Mercavia.Avatars;

/// <summary>A widget that does nothing by itself. What is wrapped round it brings the picture.</summary>
public sealed class Avatar(IAvatarConfig config) : IAvatarController
{
    public UIAvatar? UIAvatar { get; } = config.AvatarHolder is { } holder ? UIAvatar.In(holder) : null;

    public void Release() { }

    public void Refresh() { }

    public void VerifyImage() { }
}
