using System.Numerics;

namespace Mercavia.Engine;

/// <summary>
/// Children in cells of one size. With neither <see cref="Columns"/> nor <see cref="Rows"/> set, each line takes as many as fit.
/// </summary>
public class GridLayout : LayoutGroup
{
    public Vector2 CellSize
    {
        get;
        set => Set(ref field, value);
    } = new(100);

    public Vector2 Spacing
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>A fixed count of columns.</summary>
    public int? Columns
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>A fixed count of rows, when the columns have none.</summary>
    public int? Rows
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Fills column after column instead of row after row.</summary>
    public bool ByColumns
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Columns and rows as they stand now.</summary>
    public (int Columns, int Rows) Counts
    {
        get
        {
            int count = Members.Count;
            if (Columns is { } columns)
                return (Math.Max(1, columns), Lines(count, columns));
            if (Rows is { } rows)
                return (Lines(count, rows), Math.Max(1, rows));
            if (ByColumns)
                return (Lines(count, Fitting(Axis.Vertical)), Fitting(Axis.Vertical));
            return (Fitting(Axis.Horizontal), Lines(count, Fitting(Axis.Horizontal)));
        }
    }

    static int Lines(int count, int inLine) => (count + Math.Max(1, inLine) - 1) / Math.Max(1, inLine);

    int Fitting(Axis axis)
    {
        float pitch = Pitch(axis);
        // The sum of a hundred cells may miss the room by a rounding error.
        return pitch > 0
            ? Math.Clamp((int)((Room(axis) + Spacing[(int)axis]) / pitch + .001f), 1, Math.Max(1, Members.Count))
            : Math.Max(1, Members.Count);
    }

    float Pitch(Axis axis) => CellSize[(int)axis] + Spacing[(int)axis];

    float Length(Axis axis, int cells) => Measuring.Sound(cells * Pitch(axis) - (cells > 0 ? Spacing[(int)axis] : 0));

    protected override Extent MeasureMembers(Axis axis)
    {
        var (columns, rows) = Counts;
        bool free = Columns == null && Rows == null && axis == (ByColumns ? Axis.Vertical : Axis.Horizontal);
        // A free line can be as short as one cell; it likes the block to be about square.
        int min =
            free ? 1
            : axis == Axis.Horizontal ? columns
            : rows;
        int preferred = free ? (int)Math.Ceiling(Math.Sqrt(Members.Count)) : min;
        return new Extent(Padding.Along(axis) + Length(axis, min), Padding.Along(axis) + Length(axis, preferred));
    }

    protected internal override void Arrange(Axis axis)
    {
        var (columns, rows) = Counts;
        // A fixed count that is not reached leaves no hole beside a centred block.
        int inLine = ByColumns ? rows : columns,
            used = Math.Min(inLine, Members.Count);
        int cells = (axis == Axis.Horizontal) != ByColumns ? used : Lines(Members.Count, inLine);
        float start = Padding.Before(axis) + (Room(axis) - Length(axis, cells)) * Alignment.Share(axis);
        for (int i = 0; i < Members.Count; i++)
        {
            int place = (axis == Axis.Horizontal) != ByColumns ? i % inLine : i / inLine;
            Place(Members[i], axis, start + place * Pitch(axis), Measuring.Sound(CellSize[(int)axis]));
        }
    }
}
