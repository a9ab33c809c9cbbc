using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

public static partial class Kit
{
    /// <summary>Pictures on what can't be used now.</summary>
    internal const float OffOpacity = .45f;

    /// <summary>A square tile with a picture over its name, as along the side of a menu.</summary>
    public static TileButton ArtButton(SceneObject parent, Picture art, Phrase name, Glaze? glaze = null)
    {
        var tile = Tile(parent, glaze ?? Glaze.Shell);
        tile.Rect.Size = new Vector2(132);
        (tile.Skin.Radius, tile.Skin.Edge) = (Radius.Panel, Edge.Button);
        var ornament = Surface(tile.Face, new OrnamentLook(Paper.Hollow, .55f, Radius.Panel)).Fill();
        ornament.TakesHits = false;
        var picture = Art(tile.Face, art);
        (picture.Rect.AnchorMin, picture.Rect.AnchorMax) = (new(.18f, .27f), new(.82f, .93f));
        (picture.Rect.SizeDelta, picture.Rect.AnchoredPosition) = (Vector2.Zero, Vector2.Zero);
        var caption = Text(tile.Face, TextStyle.Strong with { Size = 20 }, name).Aligned(Alignment.Center);
        (caption.Rect.AnchorMin, caption.Rect.AnchorMax, caption.Rect.Pivot) = (Vector2.Zero, new(1, 0), new(.5f, 0));
        tile.Skin.Dress(worn =>
        {
            bool isLarge = tile.Rect.Height > 180;
            caption.Size = isLarge ? 28 : 20;
            (caption.Rect.SizeDelta, caption.Rect.AnchoredPosition) = (new(-20, caption.Size + 8), new(0, isLarge ? 16 : 7));
            bool shell = worn == Glaze.Shell;
            (ornament.Opacity, picture.Opacity) = (shell ? 1 : 0, worn == Glaze.Slate ? OffOpacity : 1);
            caption.On(worn);
            if (shell)
                (caption.Color, caption.Relief) = (Ink.Dark, null);
        });
        return tile;
    }

    /// <summary>A wide tile that leads to something large: a title, a line below it, and art on the right.</summary>
    public static TileButton Banner(SceneObject parent, Glaze glaze, Picture art, Phrase title, Phrase line)
    {
        var tile = Tile(parent, glaze);
        tile.Rect.Size = new Vector2(592, 148);
        (tile.Skin.Radius, tile.Skin.Edge, tile.Skin.Ornament) = (Radius.Panel, Edge.Large, .09f);
        var light = Surface(tile.Face, new GlowLook(SKColors.White.Faint(.38f)));
        light.TakesHits = false;
        var picture = Art(tile.Face, art);
        var texts = tile.Face.AddRect("Texts");
        var column = texts.Add<ColumnLayout>();
        (column.Alignment, column.StretchesWidth) = (Alignment.Left, true);
        var name = Text(texts, TextStyle.Title with { Wraps = true }, title);
        (name.Unbroken, name.LineSpacing) = (.8f, .9f);
        var words = Text(texts, TextStyle.Label, line);
        words.Object.Active = !line.IsEmpty;
        tile.Skin.Dress(worn =>
        {
            float height = tile.Rect.Height,
                size = height * .92f,
                letters = height > 200 ? 62 : 40;
            picture.Rect.At(1, .5f, -size * .04f, 0, size, size);
            light.Rect.At(1, .5f, size * .1f, 0, size * 1.24f, size * 1.24f);
            texts.Rect.Fill(26, 0, size + 10, 0);
            name.On(worn).Size = letters;
            words.Size = Math.Max(20, letters * .46f);
            words.Color = worn.Text.Faint(.92f);
            picture.Opacity = worn == Glaze.Slate ? OffOpacity : 1;
        });
        return tile;
    }

    /// <summary>Something to choose among others, on a white sheet: put anything on its Body. The chosen one gets a golden rim and a tick.</summary>
    public static Choice Choice(SceneObject parent)
    {
        var choice = parent.AddRect("Choice").Add<Choice>();
        choice.Rect.Size = new Vector2(222, 400);
        choice.Build();
        return choice;
    }

    /// <summary>A number that matters, in a hollow: a sign, what it is, and how much.</summary>
    public static Sum Sum(SceneObject parent, Picture icon, SKColor tone, Phrase label, Phrase value)
    {
        var sum = Hollow(parent).Object.Add<Sum>();
        sum.Rect.Size = new Vector2(262, 84);
        sum.Build(icon, tone, label, value);
        return sum;
    }

    /// <summary>A line of options: a sign, a name over an explanation, and room for a control at the end.</summary>
    public static Setting Setting(SceneObject parent, Phrase name, Phrase line = default, Picture icon = default)
    {
        var setting = parent.AddRect("Setting").Add<Setting>();
        setting.Rect.Size = new Vector2(0, 74);
        setting.Build(name, line, icon);
        return setting;
    }
}
