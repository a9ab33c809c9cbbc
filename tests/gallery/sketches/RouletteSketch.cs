/*
 * Builds a still picture of the prize wheel over the main menu, in the layer that Sketch.Cover
 * gives. Open lays the glow and rays first, then calls AddWheel, then sets the ribbon and buttons
 * around it. AddWheel colours the sectors and hangs the prizes from the same Fields table, so an
 * entry's position there settles both its colour and its angle.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The wheel of fortune, as it is to look.</summary>
static class RouletteSketch
{
    const float Size = 748;

    /// <summary>Clockwise from the pointer.</summary>
    static readonly (Picture Prize, int Grade, string Count)[] Fields =
    [
        (Emoji.Unicorn, 4, ""),
        (Coins.Chip, 1, "5K"),
        (Emoji.GameDie, 2, ""),
        (Coins.Gold, 3, "60"),
        (Emoji.AdmissionTickets, 1, "×3"),
        (Hoards.Chips(4), 4, "250K"),
        (Emoji.Octopus, 2, ""),
        (Emoji.Balloon, 3, ""),
    ];

    /// <summary>The wheel is the screen. Below it the throw, with what it costs; beside that how to get more, and all at once.</summary>
    [Showcase("roulette", At = [1])]
    static void Open(SceneObject root)
    {
        MainMenuSketch.Open(root);
        BoardPictures.AddTo(root.World);
        var above = Sketch.Cover(root);
        Kit.Veil(above);
        Kit.Surface(above, new GlowLook(SKColors.White.Mix(Glaze.Sun.Light, .3f).Faint(.5f))).At(.5f, 0, 0, -160, 1200, 1200);
        // Shares its centre with the glow: -160 + 1200 / 2 and -310 + 1500 / 2 both come to 440,
        // near the wheel's own 54 + 748 / 2 = 428.
        Kit.Art(above, root.World.Assets.Load<Sprite>("board/effects/Rays"), 1500).At(.5f, 0, 0, -310).Opacity = .4f;

        AddWheel(above);
        Kit.Ribbon(above, Glaze.Coral, TextStyle.Hero, "Wheel of fortune").At(.5f, 0, 0, 752);

        Kit.Button(above, Glaze.Leaf, "Get a ticket", Symbol.PlusBold).At(.5f, 1, -366, -68, 280, 84);
        var spin = Kit.Button(above, Glaze.Sun, "Spin").At(.5f, 1, 0, -54, 400, 112);
        Kit.Button(above, Glaze.Sea, "Spin all 3").At(.5f, 1, 366, -68, 280, 84);
        Kit.PricePill(spin.Object, "3/10", Emoji.AdmissionTickets);

        var next = Kit.Button(above, Glaze.Shell, "Coming prizes").Place(28, 26, 292, 74);
        next.Face.Get<RowLayout>()!.Spacing = Space.Normal;
        // First in the row, so that the calendar stands before the words.
        Kit.Art(next.Face, Emoji.SpiralCalendar, 48).Object.SiblingIndex = 0;
        Kit.IconButton(above, Glaze.Coral, Symbol.XBold, 74).At(1, 0, -28, 26);
    }

    public static void AddWheel(SceneObject above)
    {
        // A grade is an index into RarityLook.Glazes, so one outside its range fails here.
        var wheel = Kit.Surface(above, new WheelLook([.. Fields.Select(field => RarityLook.Glazes[field.Grade])]))
            .At(.5f, 0, 0, 54, Size, Size)
            .Object;
        foreach (var (i, (prize, _, count)) in Fields.Index())
            AddPrize(wheel, i * MathF.Tau / Fields.Length, prize, count);
        Kit.Surface(above, new PointerLook()).At(.5f, 0, 0, 18, 68, 94);
    }

    /// <summary>Prizes hang like the cabins of a Ferris wheel: they stay upright while it turns.</summary>
    static void AddPrize(SceneObject wheel, float angle, Picture prize, string count)
    {
        const float Reach = Size / 2 * WheelLook.Prizes;
        var (sin, cos) = MathF.SinCos(angle);
        var field = wheel.AddRect("Prize");
        // Sine leads right and minus cosine leads up, as y grows downwards. With eight fields, the
        // one at index 2 has an angle of 90°, which gives (Reach, 0), the right-hand side.
        field.Rect.At(.5f, .5f, sin * Reach, -cos * Reach, 140, 130, new(.5f));
        if (count.Length == 0)
        {
            Kit.Art(field, prize, 134).At(.5f, .5f);
            return;
        }
        // The size depends on the very text "250K": change it in Fields and the hoard shrinks to
        // 116. The art sits 12 higher to leave room for the count.
        Kit.Art(field, prize, count == "250K" ? 166 : 116).At(.5f, .5f, 0, -12);
        Kit.Heading(field, count).OnWater().Aligned(Alignment.Center).At(.5f, 1, 0, 12, 140, 42);
    }
}
