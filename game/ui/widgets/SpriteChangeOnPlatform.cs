using Mercavia.Engine;

namespace Mercavia;

/// <summary>Gives a picture another look on some platforms.</summary>
public sealed class SpriteChangeOnPlatform : Component
{
    public Dictionary<MercaviaPlatform, Sprite> Sprites { get; } = new();

    protected override void OnStart()
    {
        if (Sprites.TryGetValue(MVPlatform.Current, out var sprite))
            Get<Image>().SetSprite(sprite);
    }
}
