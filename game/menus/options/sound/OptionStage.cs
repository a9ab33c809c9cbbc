using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Shows what a page of options is about, beside its lines.</summary>
public static class OptionStage
{
    /// <summary>Where the right half of a page begins, and how wide it is.</summary>
    public const float Left = 648,
        Width = 648;

    const float ArtSize = 236,
        GlowSize = 320;

    /// <param name="middle">Of the picture, from the left side.</param>
    public static SceneObject AddTo(SceneObject page, float height, Picture art, float middle = Width / 2)
    {
        var stage = Kit.Surface(page, new PlateLook(Lagoon.Foam, Radius.Panel, Lower: Lagoon.Shallow)).Place(Left, 0, Width, height).Object;
        Kit.Surface(stage, new OrnamentLook(SKColors.White, .14f, Radius.Panel)).Fill();
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.8f))).Place(middle - GlowSize / 2, 0, GlowSize, GlowSize);
        Kit.Art(stage, art, ArtSize).Place(middle - ArtSize / 2, 44);
        return stage;
    }
}
