/*
 * Builds an offer window with two fixed rows: a large stage for a pawn beside two smaller ones for
 * dice and a chest, then three slots with sums, and the price and the button underneath. Open
 * creates the window and passes its body to AddStage, which gives back the coloured tile on which
 * Open puts the art. AddName then adds a name plate to that same tile and measures it, so the
 * stage has to be placed first. The positions are plain numbers that share their edges, so moving
 * one block means moving its neighbours too.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>An offer for one player, as it is to look.</summary>
static class OfferSketch
{
    /// <summary>Six slots: a pawn on its pier, dice and a chest in the light of their grades, three sums; below them the price and the one thing to press.</summary>
    [Showcase("offer", At = [1])]
    static void Open(SceneObject root)
    {
        BoardPictures.AddTo(root.World);
        ItemPictures.AddTo(root.World);
        var body = Sketch.OpenWindow(root, "Just for you", 1480, 920, Glaze.Iris);

        // The hero is 560 wide and the next stage starts at 584, a gap of 24; its height of 588 is
        // met by the upper stages (330), a gap of 24 and the slots (234).
        var hero = AddStage(body, 4, 0, 0, 560, 588);
        Kit.Surface(hero, new PierLook()).At(.5f, 0, 0, 274, 540, 270);
        Sketch.AddPawn(hero, 280, 396, 5.8f, "unicorn", PlayerColor.Red2);
        AddName(hero, "Lady Sparkle");

        var dice = AddStage(body, 3, 584, 0, 404, 330);
        Kit.Art(dice, Load("Dice/Skin04/Dice03"), 282).Place(-2, 14).Shadow = null;
        Kit.Art(dice, Load("Dice/Skin04/Dice03"), 282).Place(128, -54).Shadow = null;
        AddName(dice, "Gilded Pair");

        var chest = AddStage(body, 3, 1012, 0, 404, 330);
        Kit.Art(chest, Chests.Of(Glaze.Coral), 344).At(.5f, 0, 28, -46).Shadow = null;
        AddName(chest, "Captain's Chest");

        (Picture Art, string Sum, string Twice)[] sums =
        [
            (Hoards.Gold(5), "500", "×2"),
            (Hoards.Chips(5), "250 000", ""),
            (Emoji.AdmissionTickets, "5", ""),
        ];
        // Slots are 264 wide and step by 284, so they start at 584, 868 and 1152; the last ends at
        // 1416, as the chest's stage and the button do.
        foreach (var (i, (art, sum, twice)) in sums.Index())
        {
            var slot = Kit.Surface(body, new TileLook(Glaze.Shell, Radius.Panel, Edge.Button, Gloss: false))
                .Place(584 + i * 284, 354, 264, 234)
                .Object;
            Kit.Surface(slot, new OrnamentLook(Paper.Hollow, .5f, Radius.Panel)).Fill(0, 0, 0, Edge.Button);
            Kit.Surface(slot, new GlowLook(Glaze.Sun.Light.Faint(.7f))).At(.5f, 0, 0, -10, 250, 250);
            Kit.Art(slot, art, i == 2 ? 190 : 216).At(.5f, 0, 0, i == 2 ? -10 : -6).Shadow = null;
            Kit.Heading(slot, sum).Aligned(Alignment.Center).Place(16, 168, 232, 46);
            Kit.Sticker(slot, twice, height: 58).At(1, 0, 10, -14);
        }

        OfferPriceView.Add(body).Place(0, 620, 736, 144).Show(Sketch.Gold(400), before: Sketch.Gold(1000));
        Kit.Button(body, Glaze.Sun, "Buy", Symbol.ShoppingCartSimpleFill).Place(760, 622, 656, 140);

        // A name with a slash is a path among the items: "Dice/Skin04/Dice03" becomes
        // "SteamItems/Dice/Skin04/Dice03/Preview". One without a slash is looked up as a named
        // picture.
        static Picture Load(string item) => item.Contains('/') ? Picture.At($"SteamItems/{item}/Preview") : Picture.Named(item);
    }

    static SceneObject AddStage(SceneObject body, int grade, float x, float y, float width, float height)
    {
        // The grade is an index into the glazes, so it has to lie within that table.
        var glaze = RarityLook.Glazes[grade];
        var stage = Kit.Surface(body, new TileLook(glaze, Radius.Panel, Edge.Button, Gloss: false, Ornament: .14f))
            .Place(x, y, width, height)
            .Object;
        // The light follows the shorter side and reaches a little past it: 404 by 330 gives 379.5.
        float light = Math.Min(width, height) * 1.15f;
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, .5f, 0, -20, light, light);
        // One more dot than the grade, so grade 0 still shows one; grade 3 gives four, at 24, 43,
        // 62 and 81.
        for (int i = 0; i <= grade; i++)
            Kit.Surface(stage, new PlateLook(SKColors.White, 6)).Place(24 + i * 19, 24, 12, 12);
        return stage;
    }

    /// <summary>What it is called, on its lower edge; it can be seen closely.</summary>
    static void AddName(SceneObject stage, string name)
    {
        // The width stops at 344, and a stage narrower than 384 keeps 20 free on both sides.
        var plate = Kit.Surface(stage, new PlateLook(Ink.Dark.Faint(.62f), 100))
            .At(.5f, 1, 0, -20, Math.Min(344, stage.Rect.Width - 40), 56)
            .Object;
        // The room kept for the icon on the right is kept on the left as well, so that the name
        // stays in the middle.
        Kit.Text(plate, TextStyle.Name, name).Toned(SKColors.White).Aligned(Alignment.Center).Fill(52, 0, 52, 0);
        Kit.Icon(plate, Symbol.InfoFill, 32, SKColors.White).At(1, .5f, -16, 0);
    }
}
