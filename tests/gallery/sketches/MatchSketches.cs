/*
 * Draws two moments of a match on top of the sample board and HUD that HudShows.Open provides.
 * Each passes a callback that changes the board and says which cells stay lit, and then adds its
 * own layer to the root. Result also marks every panel through AddChange and AddMedal, which both
 * ask InnerSide where the middle of the screen is.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>Moments of a match as they are to look, for whoever builds them next.</summary>
static class MatchSketches
{
    /// <summary>What a player got or lost, beside his panel.</summary>
    static void AddChange(PlayerView panel, Glaze glaze, string sum, Sprite? coin = null)
    {
        // The side 0 or 1 becomes the direction -1 or 1, away from the panel. The tile is held by
        // its centre, so half its width plus 16 leaves a gap of 16: the offset is 114 with a coin
        // and 100 without.
        var (inner, way, width) = (InnerSide(panel), InnerSide(panel) * 2 - 1, coin == null ? 168 : 196);
        var tile = Kit.Surface(panel.Object, new TileLook(glaze, Radius.Field, Edge.Small, Gloss: false));
        tile.Rect.At(inner, .5f, way * (width / 2 + 16), 0, width, 56, new Vector2(.5f));
        if (coin != null)
            Kit.Art(tile.Object, coin, 38).At(0, .5f, 10, -2).Shadow = null;
        var text = Kit.Text(tile.Object, TextStyle.Name with { Weight = Weight.Black }, sum).On(glaze).Aligned(Alignment.Center);
        // With a coin the text begins at 52, because the coin covers 10 to 48.
        text.Fill(coin == null ? 10 : 52, 0, 12, Edge.Small);
    }

    /// <summary>A player's place at the end, on the corner of his panel.</summary>
    static void AddMedal(PlayerView panel, int place)
    {
        var glaze = place == 1 ? Glaze.Sun : Glaze.Shell;
        var medal = Kit.Surface(panel.Object, new TileLook(glaze, 26, Edge.Small, Gloss: false));
        // The pivot of one half puts the middle of the medal on the upper inner corner, 4 lower.
        // The radius of 26 makes it round.
        medal.Rect.At(InnerSide(panel), 0, 0, 4, 52, 52, new Vector2(.5f));
        Kit.Text(medal.Object, TextStyle.Name with { Weight = Weight.Black }, $"{place}")
            .On(glaze)
            .Aligned(Alignment.Center)
            .Fill(0, 0, 0, Edge.Small);
    }

    /// <summary>The side of a panel that looks to the middle of the screen: 0 is the left one.</summary>
    static int InnerSide(PlayerView panel) =>
        panel.PlayerViewPositionType is PlayerViewPositionType.BottomRight or PlayerViewPositionType.TopRight ? 0 : 1;

    /// <summary>What can be chosen stays in the light. The cell under the pointer rises and tells what choosing it would bring.</summary>
    [Showcase("pick-cell", At = [1.8])]
    static void PickCell(SceneObject root)
    {
        const int Pointed = 13;
        // The pointed cell has to be among the lit ones, since it is the one that rises and is
        // described.
        int[] cells = [1, 2, Pointed, 21, 27];
        HudShows.Open(root, change: board =>
        {
            board.Light(root, Sketch.Shade, cells);
            board[Pointed].Extrude(true);
        });
        InkBubble.Add(root, Emoji.PartyPopper, "Choose a city", "The festival doubles its rent").At(.5f, .5f);
        Kit.Button(root, Glaze.Shell, "Not now").At(.5f, .5f, 0, 122, 220, 66);
        // Placed by hand for the pointed cell: another value of Pointed does not move it. The sums
        // follow the words of the bubble, 38K doubled.
        var offer = Kit.Surface(root, new BubbleLook(110, false)).Place(530, 128, 220, 60).Object;
        Kit.Text(offer, TextStyle.Name, "38K → 76K").Toned(SKColors.White).Aligned(Alignment.Center).Fill(12, 0, 12, 0);
    }

    /// <summary>What won the match stays in the light, and the winner stands in its middle.</summary>
    [Showcase("result", At = [1.8])]
    static void Result(SceneObject root)
    {
        int[] resorts = [4, 11, 20, 27];
        // The winner is blue in several places that have to agree: the owner of the resorts, the
        // first entry of ends, the ribbon and the pawn.
        var hud = HudShows.Open(root, change: board =>
        {
            foreach (int cell in resorts)
                board.Own(cell, PlayerColor.Blue, 3, "400K");
            // The arrow is a child of cell 20, so its position is counted from that cell: .95
            // above it.
            var arrow = board[20].Object.AddChild("Last one").Add<SpriteRenderer>();
            arrow.Sprite = root.World.Assets.Load<Sprite>("board/marks/Arrow_Color0");
            arrow.Transform.LocalPosition = new Vector3(0, .95f, 0);
            arrow.Order = 900;
            board.Light(root, new VeilLook(), resorts);
        });
        hud.Panels[0].SetProgress(0);
        // The ping and the tool buttons are switched off, and the first panel's progress is set to
        // 0, so that only the outcome is left to see.
        hud.Ping.Object.Active = false;
        foreach (var tool in hud.Object.Children.Where(part => part.Get<TileButton>() != null))
            tool.Active = false;
        (int Place, string Chips)[] ends = [(1, "+75 000"), (3, "−25 000"), (4, "−25 000"), (2, "−25 000")];
        // Zip pairs by position, so the first entry belongs to the first panel, and it stops at
        // the shorter of the two. The sums balance: three losses of 25 000 make the 75 000 won.
        foreach (var (panel, (place, chips)) in hud.Panels.Zip(ends))
        {
            AddChange(panel, place == 1 ? Glaze.Leaf : Glaze.Night, chips, Coins.Chip);
            AddMedal(panel, place);
        }

        var winner = PlayerColor.Blue.Glaze();
        var middle = root.AddRect("Winner");
        // The parts below are laid out in this box of 640 by 560: the pawn at 320 is in its
        // middle, and the button ends at 448 + 92 = 540.
        middle.Rect.At(.5f, .5f, 0, 0, 640, 560);
        Kit.Surface(middle, new GlowLook(SKColors.White.Mix(Glaze.Sun.Light, .3f).Faint(.6f))).At(.5f, 0, 0, -170, 600, 600);
        Kit.Art(middle, root.World.Assets.Load<Sprite>("board/effects/Rays"), 640).At(.5f, 0, 0, -190).Opacity = .7f;
        Sketch.AddPawn(middle, 320, 214, 3.2f, "panda", PlayerColor.Blue).LoopVictoryAnimation();
        var ribbon = Kit.Surface(middle, new RibbonLook(winner)).At(.5f, 0, 0, 256, 560, 108).Object;
        Kit.Text(ribbon, TextStyle.Hero, "Victory!").On(winner).Aligned(Alignment.Center).Fill(30, 0, 30, 8);
        Kit.Text(middle, TextStyle.Name, "All four resorts are yours").OnWater().Aligned(Alignment.Center).At(.5f, 0, 0, 388, 620, 40);
        Kit.Button(middle, Glaze.Sun, "Continue").At(.5f, 0, 0, 448, 340, 92);
    }
}
