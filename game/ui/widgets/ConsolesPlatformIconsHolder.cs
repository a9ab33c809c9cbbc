using Mercavia.Engine;

namespace Mercavia;

/// <summary>The signs of the platforms that a player may come from. Only consoles show them to one another: here all stay hidden.</summary>
public sealed class ConsolesPlatformIconsHolder : Component
{
    public Dictionary<SocialType, SceneObject> PlatformIcons { get; } = new();

    protected override void OnCreate() => ResetIcons();

    public void ResetIcons()
    {
        foreach (var icon in PlatformIcons.Values)
            icon.Active = false;
    }

    public void SetPlatformIcon(SocialType platform) { }

    public void SetPlatformIcon(MercaviaPlatform platform) { }
}
