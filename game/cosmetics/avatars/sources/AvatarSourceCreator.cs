namespace Mercavia;

/// <summary>Knows whose account shows the player's picture on this platform.</summary>
static class AvatarSourceCreator
{
    public static INativeAvatarSource Create(IContext context) => new GoogleAvatarSource(context);
}
