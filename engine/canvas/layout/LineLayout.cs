/*
 * Measures and places children that share the room along one axis and each have all of it across
 * the other; row and column differ only in the axis they pass on. MeasureMembers tells whoever
 * sizes this rectangle what the line wants, and Arrange then divides the size it really got,
 * widths before heights. Both count padding and gaps alike, so a line given its preferred size
 * neither shrinks nor stretches its children.
 */
namespace Mercavia.Engine;

/// <summary>Children one after another along one axis.</summary>
public abstract class LineLayout(Axis direction) : LayoutGroup
{
    public Axis Direction { get; } = direction;

    /// <summary>Room between two children.</summary>
    public float Spacing
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Children fill the width: each one in a column, all together in a row.</summary>
    public bool StretchesWidth
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Children fill the height: each one in a row, all together in a column.</summary>
    public bool StretchesHeight
    {
        get;
        set => Set(ref field, value);
    }

    bool Stretches(Axis axis) => axis == Axis.Horizontal ? StretchesWidth : StretchesHeight;

    protected override Extent MeasureMembers(Axis axis)
    {
        float min = 0,
            preferred = 0,
            flexible = Stretches(axis) ? 1 : 0;
        foreach (var child in Members)
        {
            var wish = Wish(child, axis);
            if (axis == Direction)
            {
                min += wish.Min;
                preferred += wish.Preferred;
            }
            else
            {
                min = Math.Max(min, wish.Min);
                preferred = Math.Max(preferred, wish.Preferred);
            }
            // The largest share counts, not the sum: one flexible child is enough to make the
            // whole line ask for spare room.
            flexible = Math.Max(flexible, wish.Flexible);
        }
        float around = Padding.Along(axis) + (axis == Direction ? Gaps : 0);
        return new Extent(min + around, preferred + around, flexible);
    }

    /// <summary>
    /// Without the lower bound, an empty line would count one negative gap.
    /// </summary>
    float Gaps => Spacing * Math.Max(0, Members.Count - 1);

    protected internal override void Arrange(Axis axis)
    {
        if (axis == Direction)
            ArrangeAlong(axis);
        else
            foreach (var child in Members)
                ArrangeAcross(child, axis);
    }

    void ArrangeAcross(RectTransform child, Axis axis)
    {
        float room = Room(axis);
        var wish = Wish(child, axis);
        // The minimum wins over the room: a child that needs 100 in a room of 80 gets 100 and,
        // centred, starts 10 before the padding's inner edge.
        float size = Stretches(axis) || wish.Flexible > 0 ? Math.Max(room, wish.Min) : Math.Max(wish.Min, Math.Min(wish.Preferred, room));
        Place(child, axis, Padding.Before(axis) + (room - size) * Alignment.Share(axis), size);
    }

    void ArrangeAlong(Axis axis)
    {
        float min = 0,
            preferred = 0,
            flexible = 0;
        foreach (var child in Members)
        {
            var wish = Wish(child, axis);
            min += wish.Min;
            preferred += wish.Preferred;
            flexible += Flexible(wish, axis);
        }
        float room = Room(axis) - Gaps,
            left = room - preferred;
        // Too little room: everyone gives up the same share of what it can spare.
        float shrink = left < 0 && preferred > min ? Math.Min(1, -left / (preferred - min)) : 0;
        // With 60 left over, children of flexibility 1 and 2 gain 20 and 40. The line is then
        // full, and the alignment moves nothing.
        float share = left > 0 && flexible > 0 ? left / flexible : 0;
        float used = preferred - shrink * (preferred - min) + share * flexible;
        float start = Padding.Before(axis) + (room - used) * Alignment.Share(axis);
        foreach (var child in Members)
        {
            var wish = Wish(child, axis);
            // Wishes of 50 to 100 and of 100 to 100 in a room of 170 lack 30 of the 50 to spare:
            // shrink is .6, the sizes 70 and 100.
            float size = wish.Preferred - shrink * (wish.Preferred - wish.Min) + share * Flexible(wish, axis);
            Place(child, axis, start, size);
            start += size + Spacing;
        }
    }

    /// <summary>
    /// When stretching, a child without a wish counts as 1, so that it grows too.
    /// </summary>
    float Flexible(Extent wish, Axis axis) => Stretches(axis) ? Math.Max(1, wish.Flexible) : wish.Flexible;
}

/// <summary>Children from left to right.</summary>
public sealed class RowLayout() : LineLayout(Axis.Horizontal);

/// <summary>Children from top to bottom.</summary>
public sealed class ColumnLayout() : LineLayout(Axis.Vertical);
