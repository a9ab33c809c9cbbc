/*
 * Shows the moment after a wheel has stopped, in layers laid one upon another. Win opens the main
 * menu, covers it, draws the wheel and shades it, then adds the light, the card with its pawn, and
 * the words and button. AddLight and AddCard both place things by their middle, and AddCard gives
 * back the room into which Win puts the prize.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What a wheel has brought, as it is to look.</summary>
static class PrizeCardSketches
{
    /// <summary>The prize has left the wheel, which waits behind it in the shade; the ribbon and the button have changed their words.</summary>
    [Showcase("wheel-prize", At = [1])]
    static void Win(SceneObject root)
    {
        MainMenuSketch.Open(root);
        BoardPictures.AddTo(root.World);
        var above = Sketch.Cover(root);
        Kit.Veil(above);
        RouletteSketch.AddWheel(above);
        // Comes after the wheel and before the light and card, so that only what lies behind is
        // darkened. The negative margins carry the shade 100 past the edges.
        Kit.Surface(above, new PlateLook(Ink.Dark.Faint(.5f), 0)).Fill(-100, -100, -100, -100);
        AddLight(above, new(960, 410));
        var card = AddCard(above, 4, "Lady Sparkle", "", 960, 456, 1.52f, 0);
        // 143 is half the picture's width of 286; as part of the card, the pawn grows with its
        // scale of 1.52.
        Sketch.AddPawn(card, 143, 206, 3.5f, "unicorn", PlayerColor.Blue);
        foreach (var (x, y, size) in new[] { (520, 170, 140f), (1290, 130, 100f), (1310, 430, 150f), (500, 500, 96f) })
            Kit.Art(above, Emoji.Sparkles, size).Place(x, y);

        Kit.Ribbon(above, Glaze.Coral, TextStyle.Hero, "You win!").At(.5f, 0, 0, 752);
        Kit.Text(above, TextStyle.Name, "Fortune smiles at you. This one's yours!")
            .Toned(SKColors.White)
            .Aligned(Alignment.Center)
            .At(.5f, 0, 0, 872, 900, 44);
        Kit.Button(above, Glaze.Sun, "Take it").At(.5f, 1, 0, -30, 400, 112);
    }

    /// <summary>
    /// Half of 1300 and half of 1700 are taken off, so glow and rays share the centre given.
    /// </summary>
    static void AddLight(SceneObject above, SKPoint at)
    {
        Kit.Surface(above, new GlowLook(SKColors.White.Mix(Glaze.Sun.Light, .3f).Faint(.6f))).Place(at.X - 650, at.Y - 650, 1300, 1300);
        Kit.Art(above, above.World.Assets.Load<Sprite>("board/effects/Rays"), 1700).Place(at.X - 850, at.Y - 850).Opacity = .42f;
    }

    /// <summary>A card by its middle, face up; gives the room of its picture, 286 by 264.</summary>
    static SceneObject AddCard(SceneObject above, int grade, string name, string count, float x, float y, float size, float angle)
    {
        var card = Kit.Surface(above, new PrizeCardLook(RarityLook.Glazes[grade], grade + 1)).Object;
        // The pivot of .5 makes x and y the card's middle, also when it is turned or scaled.
        card.Rect.At(0, 0, x, y, PrizeCardLook.Width, PrizeCardLook.Height, new(.5f));
        (card.Rect.LocalRotation, card.Rect.LocalScale) = (angle, new(size));
        // Without a count the name gets the whole height of 92; with one, the count stands at 304
        // and the name smaller at 358.
        if (count.Length > 0)
        {
            Kit.Title(card, count).Aligned(Alignment.Center).Place(16, 304, 284, 56);
            Kit.Text(card, TextStyle.Strong, name).Toned(Ink.Soft).Aligned(Alignment.Center).Place(16, 358, 284, 40);
        }
        else
            Kit.Heading(card, name).Aligned(Alignment.Center).Place(16, 304, 284, 92);
        var picture = card.AddRect("Picture");
        picture.Rect.Place(15, 15, 286, 282);
        return picture;
    }
}
