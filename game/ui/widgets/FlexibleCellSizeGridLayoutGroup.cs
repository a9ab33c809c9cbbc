using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A grid whose cells share out a frame: with a fixed count of columns they become as large as fit into it.</summary>
public sealed class FlexibleCellSizeGridLayoutGroup : GridLayout
{
    public RectTransform? ParentFrame { get; set; }

    public float HorizontalPadding { get; set; } = 10;

    public float VerticalPadding { get; set; } = 10;

    public float MaxCellHeight { get; set; } = 25;

    protected override Extent MeasureMembers(Axis axis)
    {
        Fit();
        return base.MeasureMembers(axis);
    }

    protected override void Arrange(Axis axis)
    {
        Fit();
        base.Arrange(axis);
    }

    void Fit()
    {
        if (ParentFrame is not { } frame || Columns is not { } columns)
            return;
        int rows = Members.Count / columns;
        float height = rows > 0 ? (frame.Height - VerticalPadding) / rows : CellSize.Y;
        CellSize = new Vector2((frame.Width - HorizontalPadding) / columns, Math.Min(height, MaxCellHeight));
    }
}
