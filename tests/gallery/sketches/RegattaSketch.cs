/*
 * Shows a tournament's lobby in two states, before and during the search for rivals. Open and
 * Search each call Begin with the number of seats taken and then add the buttons of their state.
 * Begin draws what both share: the cup, the player's own pawn and four seats, for which AddSeat
 * chooses between a free and a filled card.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The lobby of a tournament's match of four, as it is to look.</summary>
static class RegattaSketch
{
    static readonly (string Name, string Figure, PlayerColor Color, string Wins, string Chips, string Device)[] Players =
    [
        ("Marina", "panda", PlayerColor.Blue, "318", "184 500", "desktop-fill"),
        ("Captain Kiko", "frog", PlayerColor.Green, "204", "2.4M", "game-controller-fill"),
        ("Sunniva", "tiger-face", PlayerColor.Yellow, "1 240", "860K", "desktop-fill"),
    ];

    /// <summary>Before the search: he chooses who sails for him, and sees what it costs.</summary>
    [Showcase("tournament-lobby", At = [1])]
    static void Open(SceneObject root)
    {
        Begin(root, taken: 0);
        // The arrows are 84 wide and start at 40 and 560, so they stand evenly around x 342, the
        // middle of pawn, pier and name plate.
        foreach (int end in (int[])[0, 1])
            Kit.IconButton(root, Glaze.Shell, end == 0 ? Symbol.CaretLeftBold : Symbol.CaretRightBold, 84).Place(40 + end * 520, 932);
        var play = Kit.Button(root, Glaze.Sun, "Play", Symbol.PlayFill).Place(688, 918, 620, 134);
        Kit.PricePill(play.Object, "1", Emoji.AdmissionTickets, height: 64).At(1, .5f, -28, -4);
    }

    /// <summary>While rivals come in, each card turns to its player's colour.</summary>
    [Showcase("tournament-lobby-search", At = [1])]
    static void Search(SceneObject root)
    {
        Begin(root, taken: 3);
        Kit.Button(root, Glaze.Shell, "Cancel", Symbol.XBold).Place(768, 932, 460, 106);
    }

    /// <summary>
    /// Seats are filled from the top with the first entries of Players, so taken must not exceed
    /// the 3 that it holds. It also sets the wording: above 0 the remaining seats are being
    /// searched for, at 0 they are just free.
    /// </summary>
    static void Begin(SceneObject root, int taken)
    {
        Sketch.Begin(root, "Harbour Cup", Symbol.ArrowLeftBold);
        AddCup(root);
        // Foot is the share of the pier's height at which one stands. Taking 335 * Foot off brings
        // that spot to y 716, just under the pawn's 712.
        Kit.Surface(root, new PierLook()).Place(342 - 335, 716 - 335 * PierLook.Foot, 670, 335);
        Sketch.AddPawn(root, 342, 712, 6.6f, "panda", PlayerColor.Blue);
        ItemPictures.AddTo(root.World);
        Kit.Art(root, root.World.Assets.Load<Sprite>("SteamItems/Dice/Skin04/Dice01/Preview")!, 128).Place(496, 690).Shadow = null;
        var name = Kit.Plate(root, .78f).Place(140, 934, 404, 80).Object;
        Kit.Heading(name, "Marina").Toned(SKColors.White).Aligned(Alignment.Center).Fill(20, 0, 20, 0);

        // Cards are 220 high and 232 apart, at 136, 368, 600 and 832, so the last ends at 1052. An
        // index of -1 stands for a seat without a player; with 3 taken only the fourth gets it.
        for (int i = 0; i < 4; i++)
            AddSeat(root, 136 + i * 232, i < taken ? i : -1, isSearched: taken > 0);
    }

    /// <summary>The cup on its pier, and boats that race for it.</summary>
    static void AddCup(SceneObject root)
    {
        // Also the centre of the buttons that Open and Search add: 688 + 620 / 2 and 768 + 460 / 2
        // both give 998.
        const float Middle = 998;
        Kit.Surface(root, new GlowLook(SKColors.White.Faint(.7f))).Place(Middle - 340, 110, 680, 680);
        Kit.Surface(root, new PierLook()).Place(Middle - 210, 640 - 210 * PierLook.Foot, 420, 210);
        Kit.Art(root, Emoji.Trophy, 400).Place(Middle - 200, 270);
        foreach (var (x, y, size) in new[] { (704, 196, 104f), (1180, 250, 118f), (1136, 690, 158f) })
            Kit.Art(root, Emoji.Sailboat, size).Place(x, y);
    }

    static void AddSeat(SceneObject root, float y, int player, bool isSearched)
    {
        const float Width = 560,
            Height = 220;
        if (player < 0)
        {
            var free = Kit.Surface(root, new PlateLook(Ink.Dark.Faint(.66f), Radius.Panel, SKColors.White.Faint(.3f), 3))
                .Place(1332, y, Width, Height - 4)
                .Object;
            Kit.Surface(free, new PierLook(Free: true)).At(0, .5f, 24, 8, 230, 115);
            // Centred over the pier: 99 + 80 / 2 and 24 + 230 / 2 both give 139.
            if (isSearched)
                Kit.Spinner(free, Emoji.GameDie, 80).At(0, .5f, 99, -32);
            Kit.Text(free, TextStyle.Name, isSearched ? "Looking for a player…" : "Free seat").Toned(SKColors.White).Fill(276, 0, 20, 0);
            return;
        }
        var (name, figure, color, wins, chips, device) = Players[player];
        var glaze = color.Glaze();
        var seat = Kit.Surface(root, new TileLook(glaze, Radius.Panel, Edge.Large, Gloss: false, Ornament: .12f))
            .Place(1332, y, Width, Height)
            .Object;
        Kit.Avatar(seat, glaze, Picture.Named(figure), 154).Place(26, 29);
        Kit.Heading(seat, name).On(glaze).Place(206, 28, 280, 48);
        Kit.Text(seat, TextStyle.Label, $"Matches won: {wins}").Toned(glaze.Text).Place(207, 76, 280, 32);
        Kit.Icon(seat, Picture.Named(device), 40, glaze.Text).At(1, 0, -24, 26);
        var purse = Kit.Surface(seat, new PlateLook(glaze.Edge.Faint(.62f), 100)).Place(206, 124, 250, 60).Object;
        Kit.Art(purse, Coins.Chip, 50).At(0, .5f, 4, 0).Shadow = null;
        Kit.Text(purse, TextStyle.Name, chips).Toned(SKColors.White).Fill(68, 0, 14, 0);
    }
}
