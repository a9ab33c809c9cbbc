/*
 * Shows what a player has won, laid over the main menu. The order of the calls carries the scene:
 * first the menu, then a cover with a veil over it, then the prizes within one centred area of
 * 1200 by 1000. There glow, rays and pawn are stacked from back to front, and ribbon, name and
 * lesser prizes follow below.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>Things that a player gets, as they are to look.</summary>
static class RewardSketch
{
    /// <summary>The finest thing stands in the light, the others line up below it, and all the rest is dark.</summary>
    [Showcase("reward", At = [1])]
    static void Open(SceneObject root)
    {
        MainMenuSketch.Open(root);
        var above = Sketch.Cover(root);
        Kit.Veil(above);
        BoardPictures.AddTo(root.World);
        var middle = above.AddRect("Reward");
        middle.Rect.At(.5f, .5f, 0, 0, 1200, 1000);
        Kit.Surface(middle, new GlowLook(SKColors.White.Mix(Glaze.Sun.Light, .3f).Faint(.6f))).At(.5f, 0, 0, -90, 760, 760);
        Kit.Art(middle, root.World.Assets.Load<Sprite>("board/effects/Rays"), 900).At(.5f, 0, 0, -160).Opacity = .8f;
        Sketch.AddPawn(middle, 600, 398, 4.6f, "unicorn", PlayerColor.Red2);
        var ribbon = Kit.Surface(middle, new RibbonLook(Glaze.Iris)).At(.5f, 0, 0, 476, 800, 108).Object;
        Kit.Text(ribbon, TextStyle.Hero, "Look what was inside!").On(Glaze.Iris).Aligned(Alignment.Center).Fill(30, 0, 30, 8);
        var name = middle.AddRect("Name");
        name.Rect.At(.5f, 0, 0, 600, 620, 40);
        var row = name.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, Space.Tight);
        Kit.Text(name, TextStyle.Name, "Lady Sparkle ").OnWater();
        // Five dots stand for grade 4: grades count from 0 as an index into Glazes, while Kit.Item
        // below is given grade + 1.
        for (int i = 0; i < 5; i++)
            Kit.Surface(name, new PlateLook(RarityLook.Glazes[4].Base, 7)).Sized(14, 14);
        (Picture Thing, int Grade, string Count)[] others =
        [
            (Coins.Chip, 2, "25 000"),
            (Coins.Gold, 3, "60"),
            (Emoji.AdmissionTickets, 1, "×3"),
        ];
        // The offsets are -176, 0 and 176, which centres a row of exactly three; another number of
        // things needs another shift than i - 1.
        foreach (var (i, (thing, grade, count)) in others.Index())
            Kit.Item(middle, RarityLook.Glazes[grade], thing, grade + 1).At(.5f, 0, (i - 1) * 176, 664, 152, 172).Count = count;
        Kit.Button(middle, Glaze.Sun, "Take").At(.5f, 1, 0, -20, 400, 100);
    }
}
