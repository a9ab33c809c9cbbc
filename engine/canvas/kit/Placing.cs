using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Puts what the kit made into its place, in the same statement: <c>Kit.Button(panel, Glaze.Sun, "Play").Place(28, 136, 300, 84)</c>.
/// Numbers are units as read off a picture, to the right and down.
/// </summary>
public static class Placing
{
    /// <summary>By the upper left corner within the parent.</summary>
    public static T Place<T>(this T part, float x, float y, float width, float height)
        where T : Component
    {
        part.Rect.Place(x, y, width, height);
        return part;
    }

    /// <summary>By the upper left corner, in the size that the part has.</summary>
    public static T Place<T>(this T part, float x, float y)
        where T : Component => part.Place(x, y, part.Rect.Width, part.Rect.Height);

    /// <summary>At a point of the parent given as shares of its width and height, moved right and down from there.</summary>
    public static T At<T>(this T part, float shareX, float shareY, float x, float y, float width, float height)
        where T : Component
    {
        part.Rect.At(shareX, shareY, x, y, width, height);
        return part;
    }

    /// <summary>At a point of the parent, in the size that the part has.</summary>
    public static T At<T>(this T part, float shareX, float shareY, float x = 0, float y = 0)
        where T : Component => part.At(shareX, shareY, x, y, part.Rect.Width, part.Rect.Height);

    /// <summary>Fills the parent but for these margins.</summary>
    public static T Fill<T>(this T part, float left = 0, float top = 0, float right = 0, float bottom = 0)
        where T : Component
    {
        part.Rect.Fill(left, top, right, bottom);
        return part;
    }

    /// <summary>Takes the middle of the screen, which is there on screens of every shape, and by which pictures are drawn.</summary>
    public static T Center<T>(this T part)
        where T : Component => part.At(.5f, .5f, 0, 0, Canvas.ReferenceWidth, Canvas.ReferenceHeight);

    /// <summary>Gives it a size and leaves the place to the layout above.</summary>
    public static T Sized<T>(this T part, float width, float height)
        where T : Component
    {
        part.Rect.Size = new System.Numerics.Vector2(width, height);
        return part;
    }

    /// <summary>Shows a text in another colour of the look.</summary>
    public static Text Toned(this Text text, SKColor color)
    {
        text.Color = color;
        return text;
    }

    /// <summary>Dresses a text for a glaze.</summary>
    public static Text On(this Text text, Glaze glaze)
    {
        (text.Color, text.Relief) = (glaze.Text, glaze.Relief);
        return text;
    }

    /// <summary>Dresses a text for water and pictures, where it needs a shade.</summary>
    public static Text OnWater(this Text text)
    {
        (text.Color, text.Relief) = (SKColors.White, new TextRelief(Ink.Dark.Faint(.55f), Math.Max(2, text.Size * .07f)));
        return text;
    }

    /// <summary>Leaves a text next to the face, sign or control that it belongs to, also where words begin on the right.</summary>
    public static Text Beside(this Text text)
    {
        text.KeepsSide = true;
        return text;
    }

    public static Text Aligned(this Text text, Alignment alignment)
    {
        text.Alignment = alignment;
        return text;
    }
}
