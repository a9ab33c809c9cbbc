using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A list of any length with a handful of rows: those that leave the view on one side come back on the other with the next item. The
/// content has the length of the whole list, so the scroll view and its bars need to know nothing of this.
/// </summary>
public sealed class DynamicScroll<TItem, TRow> : IDisposable
    where TRow : DynamicScrollObject<TItem>
{
    readonly ScrollView _scroll;
    readonly RectTransform _content;
    readonly Template _template;
    readonly IDisposable _moves, _rests;
    readonly Padding _padding;
    readonly Axis _axis;
    readonly List<TRow> _rows = new();
    IReadOnlyList<TItem> _items = [];
    Tween? _glide;
    float _size;

    /// <param name="scroll">A scroll view that moves one way. Spacing and margins are those of the layout on its content.</param>
    /// <param name="template">Builds a row, with its component on the root.</param>
    public DynamicScroll(ScrollView scroll, Template template)
    {
        _scroll = scroll;
        _template = template;
        _content = scroll.Content ?? throw new ArgumentException("The scroll view has no content.");
        _axis = scroll.Vertical ? Axis.Vertical : Axis.Horizontal;
        if (_content.Object.Get<LineLayout>() is { } layout)
        {
            (Spacing, _padding) = (layout.Spacing, layout.Padding);
            // The list places its rows itself.
            layout.Enabled = false;
        }
        _content.Object.Get<SizeFitter>()?.Enabled = false;
        _moves = scroll.Changed.Subscribe(_ => Refresh());
        _rests = scroll.Rested.Subscribe(OnRested);
    }

    public float Spacing { get; } = 15;

    /// <summary>When the list comes to rest, it brings the row nearest to the middle into the middle.</summary>
    public bool CentralizeOnStop { get; set; }

    /// <summary>How many of the items can be seen, from the first on.</summary>
    public int Count { get; private set; }

    public ScrollView ScrollRect => _scroll;

    /// <summary>All row objects there are, also those that wait.</summary>
    public IReadOnlyList<TRow> Rows => _rows;

    /// <summary>The row nearest to the middle.</summary>
    public TRow? CentralizedObject { get; private set; }

    World World => _scroll.World;

    int Way => (int)_axis;

    /// <summary>From the beginning of one row to that of the next.</summary>
    float Pitch => _size + Spacing;

    float View => (_scroll.Viewport ?? _scroll.Rect).Size[Way];

    float Before => _axis == Axis.Vertical ? _padding.Top : _padding.Left;

    float After => _axis == Axis.Vertical ? _padding.Bottom : _padding.Right;

    /// <summary>How far the list has moved from its beginning. Vertical content moves up, horizontal to the left.</summary>
    float Offset
    {
        get => _axis == Axis.Vertical ? _content.AnchoredPosition.Y : -_content.AnchoredPosition.X;
        set => _content.AnchoredPosition = _axis == Axis.Vertical ? new(_content.AnchoredPosition.X, value) : new(-value, _content.AnchoredPosition.Y);
    }

    /// <summary>Shows other items, or the same ones after they changed.</summary>
    /// <param name="startIndex">The item to begin at; −1 stays where the list is.</param>
    public void ChangeList(IReadOnlyList<TItem> items, int startIndex = 0)
    {
        if (startIndex >= items.Count && startIndex > 0)
            throw new ArgumentOutOfRangeException(nameof(startIndex), "Invalid index: " + startIndex);
        _items = items;
        Fill(items.Count);
        if (startIndex >= 0)
            GoTo(startIndex * Pitch);
    }

    /// <summary>Shows only the first items.</summary>
    public void ShowOnlyTopElements(int count)
    {
        Fill(Math.Clamp(count, 0, _items.Count));
        GoTo(0);
    }

    public void ShowAllElements() => Fill(_items.Count);

    public void HideAllElements() => Fill(0);

    /// <summary>Lets the list be moved, or holds it at its beginning.</summary>
    public void ToggleScroll(bool active)
    {
        _scroll.Enabled = active;
        if (!active)
            GoTo(0);
    }

    /// <summary>Glides until an item stands in the middle, or as near to it as the list's ends allow.</summary>
    public void MoveToIndex(int index, float seconds)
    {
        if (index < 0 || index >= Count)
            throw new ArgumentOutOfRangeException(nameof(index), "Invalid index to move: " + index);
        _glide?.Kill();
        _scroll.StopMovement();
        float from = Offset, to = Within(Before + index * Pitch + (_size - View) / 2);
        _glide = World.Tweens.To(from, to, seconds, offset => Offset = offset, _scroll).By(Eases.OutQuint);
    }

    void Fill(int count)
    {
        Count = count;
        if (_size == 0 && count > 0)
            _size = MakeRow().Rect.Size[Way];
        float length = count == 0 ? 0 : Before + count * Pitch - Spacing + After;
        // Lines up with the beginning of the view, whatever the template made of it.
        bool vertical = _axis == Axis.Vertical;
        (_content.AnchorMin, _content.AnchorMax) = vertical ? (new Vector2(0, 1), Vector2.One) : (Vector2.Zero, new Vector2(0, 1));
        _content.Pivot = new Vector2(0, 1);
        _content.SizeDelta = vertical ? new(0, length) : new(length, 0);
        // One more than fit, since mostly two are cut.
        for (int needed = Math.Min(count, (int)MathF.Ceiling(View / Pitch) + 1); _rows.Count < needed; )
            MakeRow();
        foreach (var row in _rows)
            row.CurrentIndex = -1;
        GoTo(Offset);
    }

    void GoTo(float offset)
    {
        _glide?.Kill();
        _scroll.StopMovement();
        Offset = Within(offset);
        Refresh();
    }

    float Within(float offset) => Math.Clamp(offset, 0, Math.Max(0, _content.Size[Way] - View));

    TRow MakeRow()
    {
        var row = _template.Instantiate<TRow>(_content.Object);
        row.Object.Active = false;
        _rows.Add(row);
        return row;
    }

    /// <summary>Sees to it that every item in view has its row.</summary>
    void Refresh()
    {
        if (_scroll.Destroyed)
            return;
        int first = 0, last = -1;
        if (Count > 0)
        {
            first = Math.Clamp((int)MathF.Floor((Offset - Before) / Pitch), 0, Count - 1);
            last = Math.Clamp((int)MathF.Floor((Offset + View - Before) / Pitch), first, Count - 1);
        }
        bool changed = false;
        for (int index = first; index <= last; index++)
            if (!_rows.Exists(row => row.CurrentIndex == index))
            {
                Show(_rows.Find(row => row.CurrentIndex < first || row.CurrentIndex > last) ?? MakeRow(), index);
                changed = true;
            }
        if (changed)
            Order();
        foreach (var row in _rows)
            if (row.CurrentIndex < first || row.CurrentIndex > last)
                row.Object.Active = false;
        var middle = Count == 0 ? null : _rows.Find(row => row.CurrentIndex == Middle);
        if (middle == CentralizedObject)
            return;
        CentralizedObject?.IsCentralized = false;
        CentralizedObject = middle;
        middle?.IsCentralized = true;
    }

    /// <summary>Keys go from row to row as they stand in the tree.</summary>
    void Order()
    {
        _rows.Sort(static (a, b) => a.CurrentIndex.CompareTo(b.CurrentIndex));
        for (int i = 0; i < _rows.Count; i++)
            if (_content.Object.Children[i] != _rows[i].Object)
                _rows[i].Object.SiblingIndex = i;
    }

    int Middle => Math.Clamp((int)MathF.Floor((Offset + View / 2 - Before + Spacing / 2) / Pitch), 0, Count - 1);

    void Show(TRow row, int index)
    {
        // Keys spoke to the item that was here.
        if (World.Selection.Current?.IsWithin(row.Object) == true)
            World.Selection.Select(null);
        row.CurrentIndex = index;
        row.Object.Active = true;
        float start = Before + index * Pitch;
        var rect = row.Rect;
        if (_axis == Axis.Vertical)
        {
            (rect.AnchorMin, rect.AnchorMax) = (new(0, 1), Vector2.One);
            (rect.OffsetMin, rect.OffsetMax) = (new(_padding.Left, -start - _size), new(-_padding.Right, -start));
        }
        else
        {
            (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, new(0, 1));
            (rect.OffsetMin, rect.OffsetMax) = (new(start, _padding.Bottom), new(start + _size, -_padding.Top));
        }
        row.UpdateScrollObject(_items[index], index);
    }

    void OnRested()
    {
        if (CentralizeOnStop && Count > 0)
            MoveToIndex(Middle, .2f);
    }

    public void Dispose()
    {
        _moves.Dispose();
        _rests.Dispose();
    }
}
