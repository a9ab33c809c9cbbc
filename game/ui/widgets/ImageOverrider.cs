using Mercavia.Engine;

namespace Mercavia;

/// <summary>Dresses a picture, and the button that wears it, for the board of the match.</summary>
public sealed class ImageOverrider : Component
{
    /// <summary>What the board of the running match shows in place of others; null outside a match.</summary>
    sealed class Overrides
    {
        public IImageOverrideConfig? Config { get; set; }
    }

    public static IImageOverrideConfig? Config
    {
        set => World.Current!.Item(static _ => new Overrides()).Config = value;
    }

    protected override void OnStart()
    {
        if (World.Item(static _ => new Overrides()).Config is not { } config)
            return;
        Sprite? Changed(Sprite? sprite) => sprite != null && config.TryGet(sprite, out var other) ? other : sprite;
        if (Get<Image>() is { } image)
            image.Sprite = Changed(image.Sprite);
        if (Get<Button>() is { Sprites: { } sprites } button)
            button.Sprites = new StateSprites(
                Changed(sprites.Hover),
                Changed(sprites.Pressed),
                Changed(sprites.Selected),
                Changed(sprites.Disabled)
            );
    }
}
