using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Shows what a page of options is about, beside its lines.</summary>
public static class OptionStage
{
    const float ArtSize = 164,
        GlowSize = 300;

    /// <param name="column">Of the page.</param>
    /// <param name="middle">Of the picture, from the left side.</param>
    public static SceneObject AddTo(SceneObject column, float height, Picture art, float middle)
    {
        var stage = Kit.Surface(column, new PlateLook(Lagoon.Foam, Radius.Button, Lower: Lagoon.Shallow)).Sized(0, height).Object;
        Kit.Surface(stage, new OrnamentLook(SKColors.White, .14f, Radius.Button)).Fill();
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.8f))).Place(middle - GlowSize / 2, -40, GlowSize, GlowSize);
        Kit.Art(stage, art, ArtSize).Place(middle - ArtSize / 2, 12);
        return stage;
    }
}
