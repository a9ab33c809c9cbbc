using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What a cell brings, on a tag outside the ring that points at it and moves with it.</summary>
public sealed class UISellCellPricelist : Component
{
    const float Width = 174,
        Height = 52,
        Arrow = 30,
        Above = 18,
        // Names and rents stand on the walls of the lower cells.
        Below = 44;

    ICellView _cell = null!;
    Text _price = null!;
    SceneObject _tick = null!,
        _free = null!;
    bool _isOn;

    /// <summary>The cell is to be sold.</summary>
    public bool IsOn
    {
        get => _isOn;
        set
        {
            _isOn = value;
            Refresh();
        }
    }

    public static UISellCellPricelist Add(SceneObject parent, ICellView cell, int price)
    {
        var tag = parent.AddRect("Price").Add<UISellCellPricelist>();
        tag.Rect.Size = new(Width, Height);
        tag.Object.Add<Surface>().TakesHits = false;
        tag._cell = cell;
        tag._tick = Kit.Tick(tag.Object, Glaze.Leaf).Place(10, 9).Object;
        tag._free = Kit.Surface(tag.Object, new PlateLook(Paper.Hollow, 100, Paper.Edge, 2.5f)).Place(10, 9, 30, 30).Object;
        tag._price = Kit.Text(tag.Object, TextStyle.Strong with { Weight = Weight.Black }, Formatter.FormatInt(price))
            .Aligned(Alignment.Center)
            .Fill(46, 0, 12, Edge.Small);
        tag.Refresh();
        return tag;
    }

    // The board comes nearer and goes away under it.
    protected override void OnLateUpdate() => Refresh();

    void Refresh()
    {
        // The middle of its outer edge, from the middle of the board, which lies at 0.
        var corners = _cell.GetDimensions();
        var outer = Enumerable
            .Range(0, corners.Length)
            .Select(i => _cell.Position + (corners[i] + corners[(i + 1) % corners.Length]) / 2)
            .MaxBy(point => point.X * point.X + 4 * point.Y * point.Y);
        if (!Object.Parent!.Rect.TryToLocal(new Vector2(outer.X, outer.Y), out var place))
            return;
        bool isBelow = outer.Y < 0;
        float arrow = outer.X < 0 ? Width - Arrow : Arrow;
        var glaze = _isOn ? Glaze.Leaf : Glaze.Shell;
        (_tick.Active, _free.Active) = (_isOn, !_isOn);
        _price.On(glaze);
        var look = new PriceTagLook(glaze, arrow, isBelow);
        if (!look.Equals(Get<Surface>()!.Look))
            Get<Surface>()!.Look = look;
        (Rect.AnchorMin, Rect.AnchorMax, Rect.Pivot) = (new(.5f), new(.5f), new(0, isBelow ? 1 : 0));
        Rect.AnchoredPosition = new(place.X - arrow, place.Y + (isBelow ? -Below : Above));
    }
}
