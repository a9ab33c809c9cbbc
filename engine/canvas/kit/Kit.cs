using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Every standard element of the look, made by one call below a parent and put in its place in the same statement. Whoever builds a
/// window needs no colour, font or radius besides what stands here.
/// </summary>
public static partial class Kit
{
    /// <summary>Words in one of the look's styles. Single lines shrink to fit.</summary>
    public static Text Text(SceneObject parent, TextStyle style, Phrase content = default)
    {
        var text = parent.AddRect("Text").Add<Text>();
        (text.Size, text.Weight, text.Color, text.Wrap) = (style.Size, style.Weight, style.Color, style.Wraps);
        text.TakesHits = false;
        text.Say(content);
        return text;
    }

    public static Text Title(SceneObject parent, Phrase content = default) => Text(parent, TextStyle.Title, content);

    public static Text Heading(SceneObject parent, Phrase content = default) => Text(parent, TextStyle.Heading, content);

    public static Text Body(SceneObject parent, Phrase content = default) => Text(parent, TextStyle.Body, content);

    public static Text Label(SceneObject parent, Phrase content = default) => Text(parent, TextStyle.Label, content);

    /// <summary>A sign of one colour, as <c>Symbol.HouseFill</c>.</summary>
    public static Icon Icon(SceneObject parent, Picture picture, float size = 32, SKColor? tone = null)
    {
        var icon = parent.AddRect("Icon").Add<Icon>();
        icon.Rect.Size = new Vector2(size);
        icon.TakesHits = false;
        icon.Tone = tone ?? Ink.Text;
        icon.Picture = picture;
        return icon;
    }

    /// <summary>A coloured picture, as <c>Emoji.Panda</c>, with a shadow of its shape.</summary>
    public static Art Art(SceneObject parent, Picture picture, float size = 80)
    {
        var art = parent.AddRect("Art").Add<Art>();
        art.Rect.Size = new Vector2(size);
        art.TakesHits = false;
        // Small things throw small shadows.
        art.Shadow = Shadow.Art with { Down = Math.Clamp(size * .05f, 2, 9), Blur = Math.Clamp(size * .045f, 1.5f, 8) };
        art.Picture = picture;
        return art;
    }

    /// <summary>Anything that only has a look.</summary>
    public static Surface Surface(SceneObject parent, Look look)
    {
        var surface = parent.AddRect("Surface").Add<Surface>();
        surface.Look = look;
        return surface;
    }

    public static TileButton Button(SceneObject parent, Glaze glaze, Phrase caption, Picture icon = default) =>
        Button<TileButton>(parent, glaze, caption, icon);

    /// <summary>A kind of button of one's own in the same dress.</summary>
    public static T Button<T>(SceneObject parent, Glaze glaze, Phrase caption, Picture icon = default)
        where T : TileButton, new()
    {
        var button = Tile<T>(parent, "Button", glaze);
        button.Rect.Size = new Vector2(240, 66);
        button.Say(caption);
        if (!icon.IsNone)
            button.Icon.Picture = icon;
        return button;
    }

    /// <summary>A square button with a sign.</summary>
    public static TileButton IconButton(SceneObject parent, Glaze glaze, Picture icon, float size = 70)
    {
        var button = Tile<TileButton>(parent, "Button", glaze, size * .28f);
        button.Rect.Size = new Vector2(size);
        button.Icon.Picture = icon;
        return button;
    }

    /// <summary>The coral tile on the upper right corner of what it closes.</summary>
    public static TileButton CloseTile(SceneObject parent)
    {
        var tile = IconButton(parent, Glaze.Coral, Symbol.XBold, 68);
        tile.Object.Add<LayoutElement>().Ignored = true;
        return tile.At(1, 0, 18, -18);
    }

    static T Tile<T>(SceneObject parent, string name, Glaze glaze, float? radius = null)
        where T : TileButton, new()
    {
        var button = parent.AddRect(name).Add<T>();
        button.Dress(glaze).Radius = radius;
        return button;
    }

    /// <summary>A number or short word over the upper right corner of its parent.</summary>
    public static Badge Badge(SceneObject parent, string content = "")
    {
        var badge = parent.AddRect("Badge").Add<Badge>();
        badge.Build();
        badge.Content = content;
        badge.Rect.At(1, 0, -4, 4, badge.Rect.Width, badge.Rect.Height, new Vector2(.5f));
        return badge;
    }
}
