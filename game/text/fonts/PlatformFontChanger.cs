using Mercavia.Engine;

namespace Mercavia;

/// <summary>Sets the text on its object in another way on some platforms.</summary>
public sealed class PlatformFontChanger : Component
{
    public FontInfo Info { get; set; } = new();

    public IReadOnlyList<SocialType> Platforms { get; set; } = [];

    protected override void OnStart()
    {
        if (Get<Text>() is { } text && Platforms.Contains(SocialType.Google))
            Info.Apply(text, FontInfo.Of(text));
    }
}
