using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

public static partial class Kit
{
    /// <summary>A tile to press that holds anything: put things on its Face. When it is chosen it turns to sun.</summary>
    public static TileButton Tile(SceneObject parent, Glaze glaze)
    {
        var tile = Tile<TileButton>(parent, "Tile", glaze);
        tile.ChosenGlaze = Glaze.Sun;
        return tile;
    }

    /// <summary>A line of a list, 76 high and as wide as the list.</summary>
    public static Row Row(SceneObject parent, Phrase title, Phrase line = default)
    {
        var row = parent.AddRect("Row").Add<Row>();
        row.Rect.Size = new Vector2(0, 76);
        row.Build(title, line);
        return row;
    }

    public static Avatar Avatar(SceneObject parent, Glaze glaze, Picture figure, float size = 60)
    {
        var avatar = parent.AddRect("Avatar").Add<Avatar>();
        avatar.Rect.Size = new Vector2(size);
        avatar.TakesHits = false;
        avatar.Glaze = glaze;
        avatar.Figure = figure;
        return avatar;
    }

    /// <summary>An amount of something on water, with its coin.</summary>
    public static Pill Pill(SceneObject parent, Picture coin, Phrase amount)
    {
        var pill = parent.AddRect("Pill").Add<Pill>();
        pill.Rect.Size = new Vector2(240, 54);
        pill.Build(coin, amount);
        return pill;
    }

    /// <summary>A playing card, 190 by 266. It lies on its face until it is told what to show.</summary>
    public static Card Card(SceneObject parent, Phrase title = default, Phrase words = default)
    {
        var card = parent.AddRect("Card").Add<Card>();
        card.Rect.Size = new Vector2(Engine.Card.Width, Engine.Card.Height);
        card.Build(title, words);
        return card;
    }

    /// <summary>A tick on a white disc: done, chosen, owned.</summary>
    public static Surface Tick(SceneObject parent, Glaze glaze)
    {
        var disc = Surface(parent, new PlateLook(SKColors.White, 100, Shadow: new Shadow(2, 3, .35f))).Sized(30, 30);
        disc.TakesHits = false;
        var tick = Icon(disc.Object, Symbol.CheckBold, 0, glaze.Base);
        (tick.Rect.AnchorMin, tick.Rect.AnchorMax) = (new(.18f), new(.82f));
        return disc;
    }

    /// <summary>A leaf disc with a tick, in place of what has been done or taken. Small ones lie flat, in rows.</summary>
    public static Surface Done(SceneObject parent, float size)
    {
        var disc = Surface(parent, new TileLook(Glaze.Leaf, size / 2, Edge.Small, Gloss: false, Shadow: size > 50)).Sized(size, size);
        Icon(disc.Object, Symbol.CheckBold, size * .58f, SKColors.White).At(.5f, .5f, 0, -Edge.Small / 2);
        return disc;
    }

    /// <summary>A list to scroll, with its bar on the right. Put rows into its Content.</summary>
    public static ScrollView Scroll(SceneObject parent, float spacing = Space.Tight) => Scroll<ScrollView>(parent, spacing);

    /// <summary>A kind of scroll view of one's own in the same dress.</summary>
    public static T Scroll<T>(SceneObject parent, float spacing = Space.Tight)
        where T : ScrollView, new()
    {
        var list = parent.AddRect("Scroll");
        list.Rect.Size = new Vector2(428, 270);
        return Scrolling<T>(list, Space.Normal - 6, spacing, Radius.Button);
    }

    /// <summary>Things side by side, with a bar below where there are more than fit. Put them into its Content.</summary>
    /// <param name="reach">How far they may look out above and below.</param>
    public static ScrollView ScrollAcross(SceneObject parent, float spacing = Space.Small, float reach = 0)
    {
        var list = parent.AddRect("Scroll");
        var scroll = list.Add<ScrollView>();
        scroll.Vertical = false;
        var viewport = list.AddRect("Viewport");
        scroll.Viewport = viewport.Rect.Fill();
        viewport.Add<RectClip>().Padding = new Padding(0, -reach);
        var content = viewport.AddRect("Content");
        (content.Rect.AnchorMin, content.Rect.AnchorMax, content.Rect.Pivot) = (Vector2.Zero, new(0, 1), new(0, .5f));
        content.Rect.SizeDelta = Vector2.Zero;
        var row = content.Add<RowLayout>();
        (row.Spacing, row.StretchesHeight) = (spacing, true);
        content.Add<SizeFitter>().FitsWidth = true;
        scroll.Content = content.Rect;
        var bar = AddBar(list, BarDirection.LeftToRight);
        (bar.Rect.AnchorMin, bar.Rect.AnchorMax, bar.Rect.Pivot) = (Vector2.Zero, new(1, 0), new(.5f, 1));
        (bar.Rect.SizeDelta, bar.Rect.AnchoredPosition) = (new(-24, BarWidth), new(0, -Space.Tight));
        (scroll.HorizontalScrollbar, scroll.HorizontalVisibility) = (bar, ScrollbarVisibility.AutoHide);
        return scroll;
    }

    const float BarWidth = 10;

    /// <summary>Stands at the right edge; at 1 the beginning is in view.</summary>
    public static Scrollbar Scrollbar(SceneObject parent)
    {
        var bar = AddBar(parent, BarDirection.BottomToTop);
        (bar.Rect.AnchorMin, bar.Rect.AnchorMax, bar.Rect.Pivot) = (new(1, 0), Vector2.One, new(1, .5f));
        (bar.Rect.SizeDelta, bar.Rect.AnchoredPosition) = (new(BarWidth, -24), new(-12, 0));
        return bar;
    }

    static Scrollbar AddBar(SceneObject list, BarDirection direction)
    {
        var bar = Surface(list, new PlateLook(Paper.Line, 5)).Object.Add<Scrollbar>();
        bar.Direction = direction;
        bar.Handle = bar.Object.AddRect("Handle").Rect.Fill();
        StateSkin.On(bar.Handle.Object, static state => new PlateLook(
            (state & (ControlState.Hover | ControlState.Pressed)) != 0 ? Ink.Text : Ink.Soft,
            5
        ));
        return bar;
    }

    static T Scrolling<T>(SceneObject list, float margin, float spacing, float radius = 0)
        where T : ScrollView, new()
    {
        var scroll = list.Add<T>();
        scroll.Horizontal = false;
        var viewport = list.AddRect("Viewport");
        scroll.Viewport = viewport.Rect.Fill();
        viewport.Add<RectClip>().Radius = radius;
        var content = viewport.AddRect("Content");
        (content.Rect.AnchorMin, content.Rect.AnchorMax, content.Rect.Pivot) = (new(0, 1), Vector2.One, new(.5f, 1));
        content.Rect.SizeDelta = Vector2.Zero;
        var column = content.Add<ColumnLayout>();
        (column.Spacing, column.Padding, column.StretchesWidth) = (spacing, new Padding(margin), true);
        content.Add<SizeFitter>().FitsHeight = true;
        scroll.Content = content.Rect;
        scroll.VerticalScrollbar = Scrollbar(list);
        scroll.VerticalScrollbarSpacing = 12;
        scroll.VerticalVisibility = ScrollbarVisibility.AutoHideAndExpandViewport;
        return scroll;
    }
}
