using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A list of any length with a handful of rows: those that leave the view on one side come back on the other with the next item. The
/// content has the length of the whole list, so the scroll view and its bars need to know nothing of this. With more than one column it is
/// a grid, for collections.
/// </summary>
public sealed partial class DynamicScroll<T, TRow> : IDisposable
    where TRow : DynamicScrollObject<T>
{
    IDisposable? _moves,
        _rests;
    Padding _padding;
    Axis _axis;
    IReadOnlyList<T> _infoList = [];
    Tween? _forceMoveTween;
    float _size,
        _width;

    /// <summary>Between two rows; a layout on the content has its own.</summary>
    public float Spacing { get; set; } = 15;

    /// <summary>How many rows stand side by side. A grid's are as wide as their template, and share the room evenly.</summary>
    public int Columns { get; init; } = 1;

    /// <summary>When the list comes to rest, it brings the row nearest to the middle into the middle.</summary>
    public bool CentralizeOnStop { get; set; }

    /// <summary>How many of the items can be seen, from the first on.</summary>
    public int MaxAllowedIndex { get; private set; }

    public DynamicScrollRect ScrollRect { get; private set; } = null!;

    /// <summary>All row objects there are, also those that wait.</summary>
    public Pooling<TRow> ObjectPool { get; private set; } = null!;

    /// <summary>The row nearest to the middle.</summary>
    public TRow? CentralizedObject { get; private set; }

    /// <summary>Begins to show items.</summary>
    /// <param name="scrollRect">It moves one way. Spacing and margins are those of the layout on its content.</param>
    /// <param name="startIndex">The item to begin at.</param>
    /// <param name="objReference">Builds a row, with its component on the root.</param>
    public void Initiate(DynamicScrollRect scrollRect, IReadOnlyList<T> infoList, int startIndex, Template objReference)
    {
        ScrollRect = scrollRect;
        ObjectPool = new Pooling<TRow>(objReference, Content.Object);
        Placeholder?.Contents = scrollRect.Object;
        _axis = scrollRect.Vertical ? Axis.Vertical : Axis.Horizontal;
        if (Content.Object.Get<LineLayout>() is { } layout)
        {
            (Spacing, _padding) = (layout.Spacing, layout.Padding);
            // The list places its rows itself.
            layout.Enabled = false;
        }
        Content.Object.Get<SizeFitter>()?.Enabled = false;
        _moves = scrollRect.Changed.Subscribe(_ => Refresh());
        _rests = scrollRect.Rested.Subscribe(OnStopMoving);
        ChangeList(infoList, startIndex);
    }

    RectTransform Content => ScrollRect.Content ?? throw new InvalidOperationException("The scroll view has no content.");

    World World => ScrollRect.World;

    int Way => (int)_axis;

    /// <summary>From the beginning of one row to that of the next.</summary>
    float Pitch => _size + Spacing;

    float View => (ScrollRect.Viewport ?? ScrollRect.Rect).Size[Way];

    /// <summary>What lies before the first row.</summary>
    float Before => (_axis == Axis.Vertical ? _padding.Top : _padding.Left) + With(ScrollRect.StartAdditionalContent);

    float After => (_axis == Axis.Vertical ? _padding.Bottom : _padding.Right) + With(ScrollRect.EndAdditionalContent);

    float With(RectTransform? more) => more == null ? 0 : more.Size[Way] + Spacing;

    /// <summary>How far the list has moved from its beginning. Vertical content moves up, horizontal to the left.</summary>
    float Offset
    {
        get => _axis == Axis.Vertical ? Content.AnchoredPosition.Y : -Content.AnchoredPosition.X;
        set =>
            Content.AnchoredPosition =
                _axis == Axis.Vertical ? new(Content.AnchoredPosition.X, value) : new(-value, Content.AnchoredPosition.Y);
    }

    /// <summary>Shows other items, or the same ones after they changed.</summary>
    /// <param name="startIndex">The item to begin at; −1 stays where the list is.</param>
    public void ChangeList(IReadOnlyList<T> items, int startIndex = 0)
    {
        if (startIndex >= items.Count && startIndex > 0)
            throw new ArgumentOutOfRangeException(nameof(startIndex), "Invalid index: " + startIndex);
        _infoList = items;
        Placeholder?.ShowEmpty(items.Count == 0);
        Fill(items.Count);
        if (startIndex >= 0)
            GoTo(LineOf(startIndex) * Pitch);
    }

    /// <summary>Shows only the first items.</summary>
    public void ShowOnlyTopElements(int count)
    {
        Fill(Math.Clamp(count, 0, _infoList.Count));
        GoTo(0);
    }

    public void ShowAllElements() => Fill(_infoList.Count);

    public void HideAllElements() => Fill(0);

    /// <summary>Lays out everything anew and shows every item again.</summary>
    public void ResetGrid() => Fill(MaxAllowedIndex);

    /// <summary>Lets the list be moved, or holds it at its beginning.</summary>
    public void ToggleScroll(bool active)
    {
        ScrollRect.Enabled = active;
        if (!active)
            GoTo(0);
    }

    /// <summary>Whether the rows can still go on in all these directions.</summary>
    public bool CanMove(ScrollDirection directions)
    {
        var (on, back) =
            _axis == Axis.Vertical ? (ScrollDirection.Up, ScrollDirection.Down) : (ScrollDirection.Left, ScrollDirection.Right);
        return (!directions.HasFlag(back) || Offset > 0) && (!directions.HasFlag(on) || Offset < Within(float.MaxValue));
    }

    /// <summary>Glides until an item stands in the middle, or as near to it as the list's ends allow. It takes a time, or a time for each row on its way.</summary>
    public void MoveToIndex(int index, float? totalTime = null, float? timePerElement = null)
    {
        if (index < 0 || index >= MaxAllowedIndex)
            throw new ArgumentOutOfRangeException(nameof(index), "Invalid index to move: " + index);
        float seconds = totalTime
            ?? timePerElement * Math.Abs(index - Middle) / Columns
            ?? throw new ArgumentException("Either send totalTime or timePerElement to make MoveToIndex work.");
        _forceMoveTween?.Kill();
        ScrollRect.StopMovement();
        float from = Offset,
            to = Within(Before + LineOf(index) * Pitch + (_size - View) / 2);
        _forceMoveTween = World.Tweens.To(from, to, seconds, offset => Offset = offset, ScrollRect).By(Eases.OutQuint);
    }

    void Fill(int count)
    {
        MaxAllowedIndex = count;
        FindPinned();
        // The view may have been made a line ago.
        World.Layout.RebuildMarked();
        if (_size == 0 && count > 0)
        {
            var size = ObjectPool.CreateObject().Rect.Size;
            (_size, _width) = (size[Way], size.X);
        }
        float length = count == 0 ? 0 : Before + LineOf(count + Columns - 1) * Pitch - Spacing + After;
        // Lines up with the beginning of the view, whatever the template made of it.
        bool vertical = _axis == Axis.Vertical;
        (Content.AnchorMin, Content.AnchorMax) = vertical ? (new Vector2(0, 1), Vector2.One) : (Vector2.Zero, new Vector2(0, 1));
        Content.Pivot = new Vector2(0, 1);
        Content.SizeDelta = vertical ? new(0, length) : new(length, 0);
        // One more than fit, since mostly two are cut.
        for (int needed = Math.Min(count, ((int)MathF.Ceiling(View / Pitch) + 1) * Columns); ObjectPool.Count < needed; )
            ObjectPool.CreateObject();
        foreach (var row in ObjectPool)
            row.CurrentIndex = -1;
        PlaceAdditionalContent(length);
        GoTo(Offset);
    }

    void GoTo(float offset)
    {
        _forceMoveTween?.Kill();
        ScrollRect.StopMovement();
        Offset = Within(offset);
        Refresh();
    }

    float Within(float offset) => Math.Clamp(offset, 0, Math.Max(0, Content.Size[Way] - View));

    /// <summary>Sees to it that every item in view has its row.</summary>
    void Refresh()
    {
        if (ScrollRect.Destroyed)
            return;
        int first = 0,
            last = -1;
        if (MaxAllowedIndex > 0)
        {
            first = Math.Clamp((int)MathF.Floor((Offset - Before) / Pitch) * Columns, 0, LineOf(MaxAllowedIndex - 1) * Columns);
            last = Math.Clamp((int)MathF.Floor((Offset + View - Before) / Pitch) * Columns + Columns - 1, first, MaxAllowedIndex - 1);
        }
        bool changed = false;
        for (int index = first; index <= last; index++)
            changed |= Bring(index, first, last);
        if (_pinned >= 0)
            changed |= Bring(_pinned, first, last);
        if (PlacePinned() || changed)
            Order();
        for (int i = 0; i < ObjectPool.Count; i++)
            if (ObjectPool[i].IsUsing && IsSpare(ObjectPool[i], first, last))
            {
                ObjectPool[i].OnRelease();
                // Its item may come back before it is needed for another.
                ObjectPool[i].CurrentIndex = -1;
            }
        SetCentralizedObject(MaxAllowedIndex == 0 ? null : RowOf(Middle));
    }

    /// <summary>Whether an item had no row yet.</summary>
    bool Bring(int index, int first, int last)
    {
        if (RowOf(index) != null)
            return false;
        // One that passes straight on to the next item is neither given back nor taken anew.
        Show(Spare(first, last) ?? ObjectPool.CreateObject(), index);
        return true;
    }

    // These run with every movement, so they leave nothing behind.

    TRow? RowOf(int index)
    {
        for (int i = 0; i < ObjectPool.Count; i++)
            if (ObjectPool[i].CurrentIndex == index)
                return ObjectPool[i];
        return null;
    }

    TRow? Spare(int first, int last)
    {
        for (int i = 0; i < ObjectPool.Count; i++)
            if (IsSpare(ObjectPool[i], first, last))
                return ObjectPool[i];
        return null;
    }

    bool IsSpare(TRow row, int first, int last) =>
        (row.CurrentIndex < first || row.CurrentIndex > last) && (_pinned < 0 || row.CurrentIndex != _pinned);

    void SetCentralizedObject(TRow? middle)
    {
        if (middle == CentralizedObject)
            return;
        CentralizedObject?.IsCentralized = false;
        CentralizedObject = middle;
        middle?.IsCentralized = true;
    }

    int Middle => Math.Clamp((int)MathF.Floor((Offset + View / 2 - Before + Spacing / 2) / Pitch) * Columns, 0, MaxAllowedIndex - 1);

    int LineOf(int index) => index / Columns;

    void Show(TRow row, int index)
    {
        // Keys spoke to the item that was here.
        if (World.Selection.Current?.IsWithin(row.Object) == true)
            World.Selection.Select(null);
        row.CurrentIndex = index;
        if (!row.IsUsing)
            row.OnCollect();
        Place(row.Rect, Before + LineOf(index) * Pitch, _size);
        if (Columns > 1)
            PlaceInLine(row.Rect, index % Columns);
        row.UpdateScrollObject(_infoList[index], index);
    }

    void OnStopMoving()
    {
        if (CentralizeOnStop && MaxAllowedIndex > 0)
            MoveToIndex(Middle, .2f);
    }

    public void Dispose()
    {
        _moves?.Dispose();
        _rests?.Dispose();
    }
}
