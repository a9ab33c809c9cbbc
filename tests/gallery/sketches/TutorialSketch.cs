using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>A step of the tutorial, as it is to look.</summary>
static class TutorialSketch
{
    /// <summary>The arrow leads to the only thing in the light, the sheet below tells what it does; all else waits in the shade.</summary>
    [Showcase("tutorial", At = [1.8])]
    static void Open(SceneObject root)
    {
        TurnSketches.Throw(root);
        var above = root.AddRect("Tutorial");
        above.Rect.Fill();
        above.Add<Canvas>().Order = 1000;
        var lit = SKRect.Create(646, 481, 101, 160);
        Kit.Surface(above, new SpotLook(lit)).Fill();
        Kit.Art(above, root.World.Assets.Load<Sprite>("board/marks/Arrow_Color5"), 260).Place(lit.MidX - 130, lit.Top - 156);

        var sheet = Kit.Panel(above).Place(560, 690, 800, 190).Object;
        Kit.Art(sheet, Emoji.Parrot, 210).At(0, 1, -60, -10);
        Kit.Heading(sheet, "Odd or even?").Place(170, 22, 420, 46);
        Kit.Text(sheet, TextStyle.Body, "This booster brings an odd sum.\nPress it before you throw.")
            .Aligned(Alignment.Upper | Alignment.Left)
            .Place(171, 76, 420, 84);
        Kit.Button(sheet, Glaze.Sun, "OK").At(1, .5f, -28, -4, 180, 96);
        Kit.Button(above, Glaze.Shell, "Skip the tutorial").At(.5f, 1, 0, -28, 300, 66);
    }
}
