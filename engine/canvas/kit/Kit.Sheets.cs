using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

public static partial class Kit
{
    /// <summary>Calm water behind a whole screen.</summary>
    public static Surface Sea(SceneObject parent) => Ground(parent, "Sea", new SeaLook());

    /// <summary>Darkens everything behind a window and keeps pointers from it.</summary>
    public static Surface Veil(SceneObject parent) => Ground(parent, "Veil", new VeilLook());

    static Surface Ground(SceneObject parent, string name, Look look)
    {
        var ground = Surface(parent, look).Fill();
        ground.Object.Name = name;
        return ground;
    }

    /// <summary>Paper to put things on. Never lay one on another: take a <see cref="Hollow"/>.</summary>
    public static Surface Panel(SceneObject parent) => Surface(parent, new PaperLook());

    /// <summary>A hollow in paper: the ground of lists and sums.</summary>
    public static Surface Hollow(SceneObject parent, float radius = Radius.Field) => Surface(parent, new HollowLook(radius));

    /// <summary>A white sheet in a <see cref="Hollow"/>, such as a letter in a list. One to press is a <see cref="Row"/>.</summary>
    public static Surface Sheet(SceneObject parent) => Surface(parent, new PlateLook(SKColors.White, Radius.Field));

    /// <summary>A dark plate on water, for words that need a ground.</summary>
    public static Surface Plate(SceneObject parent, float opacity = .62f) => Surface(parent, new PlateLook(Ink.Dark.Faint(opacity), 100));

    /// <summary>A night glass tray that holds tools on the board.</summary>
    public static Surface Tray(SceneObject parent) =>
        Surface(
            parent,
            new PlateLook(
                Ink.Text.Faint(.62f),
                Radius.Window,
                SKColors.White.Faint(.34f),
                2.5f,
                new Shadow(12, 18, .30f),
                Ink.Dark.Faint(.70f)
            )
        );

    /// <summary>A line between two parts of a panel.</summary>
    public static Surface Divider(SceneObject parent) => Surface(parent, new PlateLook(Paper.Hollow, 1.5f)).Sized(400, 3);

    /// <summary>A window with a title on a painted band. Put things into its Body.</summary>
    /// <param name="height">Without one the things stand under one another, and the window is as high as they are.</param>
    public static PaperWindow Window(SceneObject parent, Phrase title, float width, float height = 0, Glaze? band = null)
    {
        var window = parent.AddRect("Window").Add<PaperWindow>().At(.5f, .5f, 0, 0, width, height);
        window.Build(title, band ?? Glaze.Sea, fits: height == 0);
        return window;
    }

    /// <summary>A question in the middle of the screen. Add its answers.</summary>
    public static Dialog Dialog(SceneObject parent, Picture art, Phrase title, Phrase words)
    {
        var dialog = parent.AddRect("Dialog").Add<Dialog>();
        dialog.Build(art, title, words);
        return dialog;
    }

    /// <summary>A bubble of ink that explains something. It is as large as its words, with an arrow above or below.</summary>
    /// <param name="arrow">Distance of the arrow from the left edge; none stands in the middle.</param>
    public static Surface Tooltip(SceneObject parent, string words, bool arrowUp = false, float? arrow = null)
    {
        var style = TextStyle.Label with { Color = SKColors.White, Wraps = true };
        float width = Math.Min(320, parent.World.Fonts.Measure(words, style.Size, style.Weight) + 1);
        var text = Text(parent, style, words).Aligned(Alignment.Center);
        text.Rect.Size = new Vector2(width, 0);
        float height = text.Measure(Axis.Vertical)!.Value.Preferred;
        var bubble = Surface(parent, new BubbleLook(arrow ?? (width + 32) / 2, arrowUp)).Sized(width + 32, height + 36);
        bubble.Object.Name = "Tooltip";
        bubble.TakesHits = false;
        text.Object.SetParent(bubble.Object, keepWorldPlace: false);
        text.Fill(16, 0, 16, 0);
        return bubble;
    }

    /// <summary>Explains a control or anything else that takes pointers, while one rests on it.</summary>
    public static T Hinted<T>(this T part, Func<string> words)
        where T : Component
    {
        part.Object.GetOrAdd<Hint>().Words = words;
        return part;
    }

    /// <summary>Says that something is under way.</summary>
    public static Spinner Spinner(SceneObject parent, Picture art, float size = 96)
    {
        var spinner = parent.AddRect("Spinner").Add<Spinner>();
        spinner.Build(art, size);
        return spinner;
    }
}
