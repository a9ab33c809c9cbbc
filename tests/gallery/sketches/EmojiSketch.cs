using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What players say and throw while others think, as it is to look.</summary>
static class EmojiSketch
{
    static readonly string[] Faces =
    [
        "grinning-face-with-smiling-eyes",
        "face-with-tears-of-joy",
        "smiling-face-with-heart-eyes",
        "smiling-face-with-sunglasses",
        "winking-face",
        "partying-face",
        "star-struck",
        "thinking-face",
        "sleeping-face",
        "crying-face",
        "angry-face",
        "exploding-head",
        "face-screaming-in-fear",
        "face-blowing-a-kiss",
        "thumbs-up",
        "clapping-hands",
    ];

    /// <summary>The panel grows out of its button. What is thrown flies in an arc, largest where it is highest.</summary>
    [Showcase("emoji", At = [1.8])]
    static void Open(SceneObject root)
    {
        var hud = HudShows.Open(root, change: HideBoats);
        hud.Panels[0].SetProgress(0);
        hud.Panels[2].SetProgress(.7f);
        hud.Panels[3].ShowSmile(root.World.Assets.Load<Sprite>("pictures/fluent-emoji/face-with-tears-of-joy")!);
        AddFlight(root, new(1500, 1000), new(96, 996), 520);
        AddTools(root, hud);
        AddPanel(root);
    }

    /// <summary>One of them would pass below the tools just now.</summary>
    static void HideBoats(BoardStage board)
    {
        foreach (var boat in board.Location.Object.GetAllInChildren<SpriteRenderer>().Where(picture => picture.Object.Name == "Boat"))
            boat.Object.Active = false;
    }

    static void AddTools(SceneObject root, UIGameHUD hud)
    {
        // These take the place of the purse.
        hud.Object.Children.Last(part => part.Get<TileButton>() != null).Active = false;
        Kit.IconButton(root, Glaze.Sea, Symbol.SmileyFill, 64).At(1, 1, -24, -166);
        Kit.IconButton(root, Glaze.Night, Symbol.BasketFill, 64).At(1, 1, -100, -166).Badge.Content = "4";
        Kit.IconButton(root, Glaze.Sun, Symbol.CoinsFill, 64).At(1, 1, -176, -166);
    }

    static void AddPanel(SceneObject root)
    {
        const float Cell = 78,
            Margin = 20,
            Width = 4 * Cell + 2 * Margin,
            Height = Width + 82;
        var arrow = Kit.Surface(root, new PlateLook(Paper.Edge, 5)).At(1, 1, -56, -248, 34, 34);
        arrow.Rect.Pivot = new Vector2(.5f);
        arrow.Rect.LocalRotation = 45;
        var panel = Kit.Panel(root).At(1, 1, -24, -250, Width, Height).Object;
        Kit.Tabs(panel, "Emoji", "Stickers").Place(Margin, Margin, Width - 2 * Margin, 62);
        foreach (var (i, face) in Faces.Index())
        {
            var (x, y) = (Margin + i % 4 * Cell, Margin + 70 + i / 4 * Cell);
            bool isPointed = i == 5;
            if (isPointed)
                Kit.Surface(panel, new HollowLook(Radius.Field)).Place(x + 1, y + 1, Cell - 2, Cell - 2);
            float size = isPointed ? 70 : 58;
            Kit.Art(panel, Picture.Named(face), size).Place(x + (Cell - size) / 2, y + (Cell - size) / 2);
        }
    }

    /// <param name="height">Of the arc over its ends.</param>
    static void AddFlight(SceneObject root, Vector2 from, Vector2 to, float height)
    {
        Vector2 At(float time) => Vector2.Lerp(from, to, time) - new Vector2(0, 4 * time * (1 - time) * height);
        void Add(Look look, float time, float size, float angle = 0, float opacity = 1)
        {
            var (x, y) = (At(time).X, At(time).Y);
            var thing = Kit.Surface(root, look).Place(x, y, size, size);
            thing.Rect.At(0, 0, x, y, size, size, new Vector2(.5f));
            (thing.Rect.LocalRotation, thing.Opacity) = (angle, opacity);
        }
        for (float time = .13f; time < .55f; time += .018f)
            Add(new PlateLook(SKColors.White, 100), time, 8 + 14 * time, opacity: .2f + time * 1.3f);
        var tomato = new ArtLook(root.World.Assets.Load<Sprite>("pictures/fluent-emoji/tomato")!, new Shadow(16, 10, .3f));
        Add(tomato, .56f, 150, 24);
        Add(new SplashLook(SKColor.Parse("#E8325A")), 1, 150);
    }
}
