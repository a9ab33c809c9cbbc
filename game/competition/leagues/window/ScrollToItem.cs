using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A row that always comes to rest with one of its items in the middle: the nearest after a pull, the one that was pressed, or the next one to
/// either side.
/// </summary>
public sealed class ScrollToItem : ScrollView, IPointerClick
{
    readonly List<RectTransform> _items = [];
    Tween? _glide;

    public ScrollToItem() => (Vertical, Inertia) = (false, false);

    /// <summary>Another item is the one in the middle, or on its way there.</summary>
    public event Action<int>? CurrentItemChanged;

    public int CurrentItemIndex { get; private set; }

    /// <summary>From left to right.</summary>
    public IReadOnlyList<RectTransform> Items => _items;

    /// <summary>Looks what the content holds.</summary>
    public void UpdateItems()
    {
        _items.Clear();
        _items.AddRange(Content!.Object.Children.Select(static item => item.Rect));
    }

    /// <summary>Puts an item into the middle at once.</summary>
    public void FocusOnItemByIndex(int index)
    {
        if (!index.InRange(_items))
            return;
        _glide?.Kill();
        SetCurrent(index);
        HorizontalPosition = FindPosition(index);
    }

    public void ScrollToNextElement() => ScrollTo(CurrentItemIndex + 1);

    public void ScrollToPreviousElement() => ScrollTo(CurrentItemIndex - 1);

    public void ScrollTo(int index)
    {
        if (!index.InRange(_items))
            return;
        SetCurrent(index);
        Glide();
    }

    public override void OnDragBegin(PointerEvent e)
    {
        _glide?.Kill();
        base.OnDragBegin(e);
    }

    public override void OnDrag(PointerEvent e)
    {
        base.OnDrag(e);
        if (Dragging && _items.Count > 0)
            SetCurrent(_items.Index().MinBy(item => Math.Abs(FindDistance(item.Item))).Index);
    }

    public override void OnDragEnd(PointerEvent e)
    {
        base.OnDragEnd(e);
        Glide();
    }

    public override void OnScroll(PointerEvent e) => ScrollTo(CurrentItemIndex + Math.Sign(e.Wheel.X - e.Wheel.Y));

    public void OnPointerClick(PointerEvent e)
    {
        if (!e.Dragging)
            ScrollTo(_items.FindIndex(item => item.Contains(e.World)));
    }

    /// <summary>Whoever comes to an item by keys sees all of it.</summary>
    protected override void Follow(SceneObject? selected)
    {
        if (selected != null && !World.Selection.ByPointer)
            ScrollTo(_items.FindIndex(item => selected.IsWithin(item.Object)));
    }

    /// <summary>Steps that find no control leave it where it is: they'd stop between two items, or choose one by mistake.</summary>
    public override bool GoOn(Vector2 way, float share = .5f) => false;

    /// <summary>How far to the right of the middle an item stands, in units of the view.</summary>
    public float FindDistance(RectTransform item) =>
        View.TryToLocal(item.ToWorld((item.Min + item.Max) / 2), out var place) ? place.X - (View.Min.X + View.Max.X) / 2 : 0;

    void SetCurrent(int index)
    {
        if (index == CurrentItemIndex)
            return;
        CurrentItemIndex = index;
        CurrentItemChanged.Raise(World, index);
    }

    void Glide()
    {
        if (_items.Count == 0)
            return;
        StopMovement();
        _glide?.Kill();
        _glide = World.Tweens.To(
            HorizontalPosition,
            FindPosition(CurrentItemIndex),
            Pace.Screen,
            share => HorizontalPosition = share,
            this
        );
    }

    /// <summary>The share of the way at which an item is in the middle.</summary>
    float FindPosition(int index)
    {
        UpdateBounds();
        float hidden = ContentBounds.Max.X - ContentBounds.Min.X - (ViewBounds.Max.X - ViewBounds.Min.X);
        return hidden <= 0 ? HorizontalPosition : Math.Clamp(HorizontalPosition + FindDistance(_items[index]) / hidden, 0, 1);
    }
}
