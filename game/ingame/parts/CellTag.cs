using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A tag outside the ring of cells, which points at one of them and moves with it.</summary>
public sealed class CellTag : Component
{
    public const float Height = 52;

    const float Arrow = 30,
        Above = 34,
        HalfSign = 24,
        // Names and rents stand on the walls of the lower cells.
        Below = 44,
        /// <summary>From one tag to the next, as their cells lie.</summary>
        Step = 46;

    Surface _tile = null!;
    Vector2 _outer;

    public ICellView Cell
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = null!;

    public Glaze Glaze
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = Glaze.Shell;

    public static CellTag Add(SceneObject parent, ICellView cell, float width)
    {
        var tag = parent.AddRect("Tag").Add<CellTag>();
        tag.Rect.Size = new(width, Height);
        tag._tile = tag.Object.Add<Surface>();
        tag._tile.TakesHits = false;
        tag.Cell = cell;
        return tag;
    }

    // The board comes nearer and goes away under it.
    protected override void OnLateUpdate() => Refresh();

    /// <summary>The other stands at the same side of the board, further out.</summary>
    bool IsInTheWayOf(CellTag other) =>
        _outer.X * other._outer.X > 0 && _outer.Y * other._outer.Y > 0 && Math.Abs(other._outer.X) > Math.Abs(_outer.X);

    void Refresh()
    {
        // The middle of its outer edge. The board is a rhombus round 0, twice as wide as high.
        var corners = Cell.GetDimensions();
        var outer = Enumerable
            .Range(0, corners.Length)
            .Select(i => Cell.Position + (corners[i] + corners[(i + 1) % corners.Length]) / 2)
            .MaxBy(point => Math.Abs(point.X) + 2 * Math.Abs(point.Y));
        if (!Object.Parent!.Rect.TryToLocal(new Vector2(outer.X, outer.Y), out var place))
            return;
        _outer = new(outer.X, outer.Y);
        bool isBelow = outer.Y < 0;
        float arrow = outer.X < 0 ? Rect.Width - Arrow : Arrow;
        var look = new PriceTagLook(Glaze, arrow, isBelow);
        if (!look.Equals(_tile.Look))
            _tile.Look = look;
        (Rect.AnchorMin, Rect.AnchorMax, Rect.Pivot) = (new(.5f), new(.5f), new(0, isBelow ? 1 : 0));
        float y = place.Y + (isBelow ? -Below : Above);
        // What is written beside the cell stays readable.
        foreach (var sign in Cell.Signs)
            if (Object.Parent.Rect.TryToLocal(new Vector2(sign.X, sign.Y), out var written))
                y = isBelow ? Math.Min(y, Math.Max(written.Y, place.Y - 2 * Below) - HalfSign) : Math.Max(y, written.Y + HalfSign);
        float x = place.X - arrow;
        // Who had to make way takes his neighbours along, from the sides of the screen to its middle.
        foreach (var other in Object.Parent.Children.Select(static tag => tag.Get<CellTag>()).OfType<CellTag>())
            if (IsInTheWayOf(other) && Math.Abs(other.Rect.AnchoredPosition.X - x) < Rect.Width)
                y = isBelow ? Math.Min(y, other.Rect.AnchoredPosition.Y - Step) : Math.Max(y, other.Rect.AnchoredPosition.Y + Step);
        Rect.AnchoredPosition = new(x, y);
    }
}
