using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

// Where everything in the list stands.
partial class DynamicScroll<T, TRow>
{
    /// <summary>Of its height, shown beyond a row that keys lead to: the pinned one may cover as much of the edge.</summary>
    const float BeyondPinned = 2.1f;

    const float Hair = 1.5f;

    /// <summary>The item that stays in sight; −1 without one.</summary>
    int _pinned = -1;
    bool _isPinnedAbove;

    /// <summary>
    /// Finds the item whose row never leaves the view, as the player's own in a table of hundreds: it waits at the edge behind which its place
    /// is, and joins the others there.
    /// </summary>
    public Func<T, bool>? StaysInSight { get; init; }

    void FindPinned()
    {
        _pinned = -1;
        for (int i = 0; StaysInSight != null && _pinned < 0 && i < MaxAllowedIndex; i++)
            if (StaysInSight(_infoList[i]))
                _pinned = i;
        if (_pinned >= 0)
            ScrollRect.Beyond = BeyondPinned;
    }

    /// <summary>Whether the pinned row changed its place among the others.</summary>
    bool PlacePinned()
    {
        if (_pinned < 0 || RowOf(_pinned) is not { } row)
            return false;
        float place = Before + LineOf(_pinned) * Pitch;
        // A hair over the edge: on small screens its own is rounded, and what lies behind it would look out.
        Place(row.Rect, Math.Clamp(place, Offset - Hair, Math.Max(Offset, Offset + View - _size) + Hair), _size);
        if (Columns > 1)
            PlaceInLine(row.Rect, _pinned % Columns);
        bool wasAbove = _isPinnedAbove;
        _isPinnedAbove = place < Offset;
        return wasAbove != _isPinnedAbove;
    }

    void PlaceAdditionalContent(float length)
    {
        var (start, end) = (ScrollRect.StartAdditionalContent, ScrollRect.EndAdditionalContent);
        if (start != null)
            Place(start, Before - With(start), start.Size[Way]);
        if (end != null)
            Place(end, length - After + Spacing, end.Size[Way]);
        start?.Object.SiblingIndex = 0;
        end?.Object.SiblingIndex = int.MaxValue;
    }

    /// <summary>Keys go from row to row as they stand in the tree. The pinned one covers those that it stands over.</summary>
    void Order()
    {
        int Rank(TRow row) => row.CurrentIndex == _pinned && _isPinnedAbove ? int.MaxValue : row.CurrentIndex;
        ObjectPool.Sort((a, b) => Rank(a).CompareTo(Rank(b)));
        int before = ScrollRect.StartAdditionalContent == null ? 0 : 1;
        for (int i = 0; i < ObjectPool.Count; i++)
            if (Content.Object.Children[before + i] != ObjectPool[i].Object)
                ObjectPool[i].Object.SiblingIndex = before + i;
    }

    /// <summary>Puts something across the whole list, at a distance from its beginning.</summary>
    void Place(RectTransform rect, float start, float size)
    {
        if (_axis == Axis.Vertical)
        {
            (rect.AnchorMin, rect.AnchorMax) = (new(0, 1), Vector2.One);
            (rect.OffsetMin, rect.OffsetMax) = (new(_padding.Left, -start - size), new(-_padding.Right, -start));
        }
        else
        {
            (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, new(0, 1));
            (rect.OffsetMin, rect.OffsetMax) = (new(start, _padding.Bottom), new(start + size, -_padding.Top));
        }
    }

    /// <summary>Hangs a tile at its share of the width, so that the columns close up by themselves when a scrollbar takes its room.</summary>
    void PlaceInLine(RectTransform rect, int column)
    {
        if (_axis == Axis.Horizontal)
            throw new NotSupportedException("Grids run from top to bottom.");
        float share = column / (Columns - 1f),
            left = _padding.Left - share * (_padding.Left + _padding.Right + _width);
        (rect.AnchorMin, rect.AnchorMax) = (new(share, 1), new(share, 1));
        (rect.OffsetMin, rect.OffsetMax) = (new(left, rect.OffsetMin.Y), new(left + _width, rect.OffsetMax.Y));
    }
}
