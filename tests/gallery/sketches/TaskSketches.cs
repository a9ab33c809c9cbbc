using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The tasks of a day and what they bring, as they are to look.</summary>
static class TaskSketches
{
    enum State
    {
        Locked,
        Open,
        Taken,
    }

    static readonly (string Name, Picture Art, float Size, CellSuit Suit, State State)[] Prizes =
    [
        ("Every task", Emoji.WrappedGift, 164, CellSuit.Suit1, State.Taken),
        ("Three tasks", Chests.Of(Glaze.Leaf), 224, CellSuit.Suit3, State.Open),
        ("Bonus", Chests.Of(Glaze.Iris), 224, CellSuit.Suit4, State.Taken),
        ("All five tasks", Chests.Of(Glaze.Sun), 224, CellSuit.Suit5, State.Locked),
    ];

    static readonly (string Words, float Share, string Progress)[] Tasks =
    [
        ("Win a match", 1, "1 / 1"),
        ("Build 3 hotels", 1, "3 / 3"),
        ("Throw 5 doubles", 1, "5 / 5"),
        ("Take 500 000 in rents", .64f, "320 000 / 500 000"),
        ("Buy out 2 cities", 0, "0 / 2"),
    ];

    /// <summary>Prizes first, the one that can be taken in the light; below them what they are given for, the finished tasks on top.</summary>
    [Showcase("tasks", At = [1])]
    static void Today(SceneObject root)
    {
        var body = Sketch.OpenWindow(root, "Daily tasks", 1400, 900);
        var band = body.Parent!;
        Kit.Icon(band, Symbol.TimerFill, 30, SKColors.White).Place(34, 32);
        Kit.Text(band, TextStyle.Strong, "New ones in 08:14:22").Toned(SKColors.White).Place(74, 26, 380, 42);
        foreach (var (i, (name, art, size, suit, state)) in Prizes.Index())
            AddPrize(body, name, art, size, SuitLook.Of(suit), state).Place(i * 280, 0, 262, 340);
        var schedule = Kit.Tile(body, Glaze.Sea).Place(1120, 0, 216, 340);
        (schedule.Skin.Radius, schedule.Skin.Edge, schedule.Skin.Ornament) = (Radius.Panel, Edge.Large, .09f);
        Kit.Surface(schedule.Face, new GlowLook(SKColors.White.Faint(.45f))).At(.5f, 0, 0, 0, 230, 230).TakesHits = false;
        Kit.Art(schedule.Face, Emoji.SpiralCalendar, 150).At(.5f, 0, 0, 40);
        Kit.Text(schedule.Face, TextStyle.Name with { Wraps = true }, "Coming prizes")
            .On(Glaze.Sea)
            .Aligned(Alignment.Center)
            .At(.5f, 1, 0, -24, 180, 84);

        var list = Kit.Hollow(body, Radius.Button).Place(0, 360, 1336, 392).Object;
        foreach (var (i, (words, share, progress)) in Tasks.Index())
        {
            bool isDone = share >= 1;
            var sheet = Kit.Surface(list, new PlateLook(SKColors.White)).Place(10, 10 + i * 75, 1316, 70).Object;
            if (isDone)
                Kit.Surface(sheet, new TileLook(Glaze.Leaf, 22, Edge.Small, Gloss: false, Shadow: false)).Place(18, 13, 44, 44);
            else
                Kit.Surface(sheet, new PlateLook(Paper.Warm, 100, Paper.Line, 3)).Place(19, 14, 42, 42);
            if (isDone)
                Kit.Icon(sheet, Symbol.CheckBold, 26, SKColors.White).Place(27, 20);
            Kit.Text(sheet, TextStyle.Strong, words).Place(84, 0, 560, 70);
            Kit.Progress(sheet, isDone ? Glaze.Leaf : Glaze.Sun, share).Place(700, 18, 500, 34).Caption.Content = progress;
            var gift = Kit.Art(sheet, Emoji.WrappedGift, 48).At(1, .5f, -30, 0);
            gift.Opacity = isDone ? 1 : .3f;
            if (isDone)
                Kit.Tick(sheet, Glaze.Leaf).At(1, .5f, -18, 12);
        }
    }

    static TileButton AddPrize(SceneObject parent, string name, Picture art, float size, SuitLook suit, State state)
    {
        var prize = Kit.Tile(parent, Glaze.Shell);
        (prize.Skin.Radius, prize.Skin.Edge, prize.Skin.Gloss) = (Radius.Panel, Edge.Large, false);
        var (light, deep) = state == State.Locked ? (Glaze.Slate.Light, Glaze.Slate.Base) : (suit.Top.Lit(.6f), suit.Top);
        var picture = Kit.Surface(prize.Face, new PlateLook(light, Radius.Button, Lower: deep)).Place(10, 10, 242, 192).Object;
        Kit.Surface(picture, new OrnamentLook(SKColors.White, .24f, Radius.Button)).Fill().TakesHits = false;
        if (state == State.Open)
            Kit.Surface(picture, new GlowLook(SKColors.White)).At(.5f, .5f, 0, 0, 230, 230).TakesHits = false;
        Kit.Art(picture, art, size).At(.5f, .5f, 0, 5);
        Kit.Text(prize.Face, TextStyle.Name, name).Aligned(Alignment.Center).Place(14, 206, 234, 44);
        if (state == State.Open)
            Kit.Button(prize.Face, Glaze.Sun, "Take").Place(20, 254, 222, 66);
        else if (state == State.Taken)
        {
            Kit.Tick(prize.Face, Glaze.Leaf).Place(74, 268, 36, 36);
            Kit.Text(prize.Face, TextStyle.Strong, "Taken").Toned(Glaze.Leaf.Edge).Place(120, 266, 120, 40);
        }
        else
        {
            Kit.Art(prize.Face, Emoji.Locked, 64).At(1, 0, -4, 2);
            Kit.Text(prize.Face, TextStyle.Strong, "2 tasks to go").Toned(Ink.Soft).Aligned(Alignment.Center).Place(14, 266, 234, 40);
        }
        return prize;
    }

    static readonly string[] Dates = ["21.12-23.12", "24.12-26.12", "27.12-29.12", "30.12-01.01", "02.01-04.01"];

    /// <summary>What the coming days bring: a column for each stretch, a row for each prize.</summary>
    [Showcase("tasks-schedule", At = [1])]
    static void Schedule(SceneObject root)
    {
        var body = Sketch.OpenWindow(root, "Coming prizes", 1400, 900);
        Kit.IconButton(body.Parent!, Glaze.Shell, Symbol.ArrowLeftBold, 68).Place(-18, -18);
        string[] rows = ["Three tasks", "Bonus", "All five tasks"];
        Picture[][] prizes =
        [
            [Chests.Of(Glaze.Leaf), Hoards.Chips(1), Emoji.Balloon, Emoji.GameDie, Hoards.Gold(1)],
            [Chests.Of(Glaze.Iris), Emoji.AdmissionTickets, Hoards.Chips(2), Emoji.Octopus, Emoji.PartyPopper],
            [Chests.Of(Glaze.Sun), Emoji.Unicorn, Hoards.Gold(4), Chests.Of(Glaze.Coral), Emoji.Dragon],
        ];
        Kit.Surface(body, new PlateLook(Glaze.Sea.Base.Faint(.14f), Radius.Button)).Place(216, 0, 216, 712);
        foreach (var (i, date) in Dates.Index())
            Kit.Text(body, TextStyle.Strong, date)
                .Toned(i == 0 ? Glaze.Sea.Edge : Ink.Soft)
                .Aligned(Alignment.Center)
                .Place(216 + i * 224, 8, 216, 40);
        foreach (var (i, name) in rows.Index())
        {
            Kit.Text(body, TextStyle.Name, name).Place(4, 56 + i * 218, 208, 206);
            foreach (var (j, prize) in prizes[i].Index())
            {
                var tile = Kit.Item(body, RarityLook.Glazes[Math.Min(4, i + 1 + j % 3)], prize, Math.Min(5, i + 2 + j % 3))
                    .Place(224 + j * 224, 56 + i * 218, 200, 206);
                tile.Skin.Radius = Radius.Button;
            }
        }
        var track = Kit.Hollow(body, 7).Place(216, 736, 1112, 14).Object;
        Kit.Surface(track, new PlateLook(Ink.Soft, 7)).Place(0, 0, 620, 14);
    }
}
