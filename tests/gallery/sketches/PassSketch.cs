using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The investor pass, as it is to look.</summary>
static class PassSketch
{
    /// <summary>Ranks that are reached; the last one's second prize still lies there.</summary>
    const int Reached = 4;

    const float Left = 190,
        Step = 196;

    static readonly (Picture Prize, int Grade, string Count)[] Free =
    [
        (Coins.Chip, 0, "2K"),
        (Emoji.AdmissionTickets, 1, "×2"),
        (Coins.Chip, 1, "10K"),
        (Emoji.Cookie, 1, ""),
        (Coins.Gold, 2, "20"),
        (Emoji.AdmissionTickets, 1, "×5"),
        (Hoards.Chips(2), 2, "50K"),
    ];

    static readonly (Picture Prize, int Grade, string Count)[] Investor =
    [
        (Emoji.Balloon, 1, ""),
        (Hoards.Chips(2), 2, "50K"),
        (Emoji.GameDie, 2, ""),
        (Chests.Of(Glaze.Coral), 3, ""),
        (Emoji.Octopus, 2, ""),
        (Hoards.Gold(3), 3, "300"),
        (Emoji.Dragon, 4, ""),
    ];

    /// <summary>How far one is, then what lies on the way: ranks along the top, the free prizes below, the investor's own in violet.</summary>
    [Showcase("pass", At = [1])]
    static void Open(SceneObject root)
    {
        var body = Sketch.OpenWindow(root, "Investor pass", 1640, 920, Glaze.Iris);
        AddRank(body);
        var track = Kit.Hollow(body, Radius.Panel).Place(0, 164, 1576, 608).Object;
        AddRanks(track);
        AddRow(track, "Free", Emoji.WrappedGift, null, 112, Free);
        AddRow(track, "Investor", Emoji.TopHat, Glaze.Iris, 356, Investor);
        foreach (int end in (int[])[0, 1])
            Kit.IconButton(track, Glaze.Shell, end == 0 ? Symbol.CaretLeftBold : Symbol.CaretRightBold, 76)
                .At(end, .5f, (end * 2 - 1) * 56, 40);
    }

    static void AddRank(SceneObject body)
    {
        Kit.Art(body, Emoji.Trophy, 148).Place(8, -6);
        Kit.Title(body, "Rank 4").Place(182, 8, 300, 54);
        var progress = Kit.Progress(body, Glaze.Sun, .68f).Place(182, 72, 760, 50);
        progress.Caption.Content = "340 / 500";
        Kit.Sum(body, Symbol.TimerFill, Glaze.Iris.Base, "Ends in", "12 days").Place(1200, 28, 262, 92);
        Kit.IconButton(body, Glaze.Shell, Symbol.InfoFill, 76).Place(1492, 36);
    }

    static void AddRanks(SceneObject track)
    {
        Kit.Surface(track, new PlateLook(Paper.Line, 8)).Place(Left + Step / 2, 48, Step * 6 + 60, 16);
        Kit.Surface(track, new BarLook(Glaze.Iris)).Place(Left + Step / 2, 48, Step * (Reached - .3f), 16);
        for (int i = 0; i < Free.Length; i++)
        {
            bool isReached = i < Reached;
            var glaze = isReached ? Glaze.Iris : Glaze.Shell;
            var mark = Kit.Tile(track, glaze).Place(Left + Step * (i + .5f) - 32, 22, 64, 68);
            (mark.Skin.Radius, mark.Skin.Gloss) = (32, false);
            Kit.Text(mark.Face, TextStyle.Name with { Weight = Weight.Black }, $"{i + 1}").On(glaze).Aligned(Alignment.Center).Fill();
        }
    }

    static void AddRow(
        SceneObject track,
        string name,
        Picture art,
        Glaze? ground,
        float y,
        (Picture Prize, int Grade, string Count)[] prizes
    )
    {
        var row = track.AddRect(name);
        row.Rect.Place(12, y, 1552, 236);
        if (ground != null)
            Kit.Surface(row, new TileLook(ground, Radius.Button, Edge.Button, Gloss: false, Shadow: false, Ornament: .12f)).Fill();
        else
            Kit.Surface(row, new PlateLook(SKColors.White, Radius.Button)).Fill();
        Kit.Art(row, art, 100).Place(40, 44);
        var title = Kit.Text(row, TextStyle.Name, name).Aligned(Alignment.Center).Place(10, 146, 160, 40);
        if (ground != null)
            title.On(ground);
        foreach (var (i, (prize, grade, count)) in prizes.Index())
        {
            var item = Kit.Item(row, RarityLook.Glazes[grade], prize, grade + 1).Place(Left - 12 + Step * i + 14, 22, 168, 192);
            item.Count = count;
            if (i >= Reached)
                continue;
            if (ground != null && i == Reached - 1)
            {
                Kit.Surface(row, new GlowLook(SKColors.White.Faint(.8f))).Place(Left + Step * i - 48, -32, 268, 300).Object.SiblingIndex =
                    1;
                Kit.Button(item.Object, Glaze.Sun, "Take").At(.5f, 1, 0, 12, 152, 60);
                continue;
            }
            // What is taken steps back.
            item.Owned = true;
            item.Object.Add<OpacityGroup>().Opacity = ground == null ? .5f : .62f;
        }
    }
}
