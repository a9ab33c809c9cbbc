using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What a match brings besides its end, as it is to look.</summary>
static class NoteSketch
{
    /// <summary>A hotel has just been built. By one's own panel, on free water, a task has moved and an achievement is reached.</summary>
    [Showcase("match-notes", At = [1.8])]
    static void Open(SceneObject root)
    {
        const int Porto = 1;
        ItemPictures.AddTo(root.World);
        HudShows.Open(root, change: board =>
        {
            board.Place(0, Porto);
            board[Porto].SetHighlighted(true);
        });
        foreach (var (x, y, size) in new[] { (764, 690, 62f), (892, 660, 78f), (930, 800, 48f) })
            Kit.Art(root, Emoji.Sparkles, size).Place(x, y);

        var won = Kit.Surface(root, new TileLook(Glaze.Sun, Radius.Button, Edge.Button)).Place(1552, 750, 340, 88).Object;
        Kit.Surface(won, new GlowLook(SKColors.White.Faint(.85f))).At(1, .5f, 26, -12, 160, 160);
        Kit.Art(won, Emoji.Trophy, 112).At(1, 1, 8, -4);
        Kit.Label(won, "Achievement").Toned(Glaze.Sun.Text).Place(22, 8, 200, 28);
        Kit.Text(won, TextStyle.Name, "Five-star host").On(Glaze.Sun).Place(22, 35, 204, 40);

        var task = Kit.Surface(root, new PlateLook(Ink.Dark.Faint(.78f), Radius.Button, SKColors.White.Faint(.3f), 3))
            .Place(1394, 850, 270, 74)
            .Object;
        Kit.Art(task, Picture.At("SteamItems/BuildingsSkin/Skin01/BuildingsSkin01/Preview"), 92).Place(-2, -20).Shadow = null;
        Kit.Text(task, TextStyle.Strong with { Size = 20 }, "Hotels to build").Toned(SKColors.White).Place(90, 8, 170, 28);
        Kit.Progress(task, Glaze.Leaf, 2 / 3f).Place(90, 37, 164, 26).Caption.Content = "2 / 3";
    }
}
