using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>What of the screen has to be drawn again, in cells of a grid.</summary>
sealed class Damage
{
    /// <summary>Pixels from one row of cells to the next.</summary>
    const int Row = 60;

    /// <summary>Cells in a row: one bit each.</summary>
    const int Cells = 32;

    uint[] _rows = [];
    int _width,
        _height,
        _cell = 1;

    public bool Empty { get; private set; } = true;

    public void Resize(int width, int height)
    {
        (_width, _height, _cell) = (width, height, (width + Cells - 1) / Cells);
        _rows = new uint[(height + Row - 1) / Row];
        AddAll();
    }

    public void AddAll() => Add(new SKRectI(0, 0, _width, _height));

    public void Add(SKRectI area)
    {
        int left = Math.Max(area.Left, 0),
            right = Math.Min(area.Right, _width),
            top = Math.Max(area.Top, 0),
            bottom = Math.Min(area.Bottom, _height);
        if (left >= right || top >= bottom)
            return;
        Empty = false;
        uint cells = (uint.MaxValue << left / _cell) & (uint.MaxValue >> (Cells - 1 - (right - 1) / _cell));
        for (int row = top / Row; row <= (bottom - 1) / Row; row++)
            _rows[row] |= cells;
    }

    /// <summary>Adds the areas that changed to a list: in each row of cells, those that touch one another as one.</summary>
    public void CopyTo(List<SKRectI> areas)
    {
        for (int row = 0; row < _rows.Length; row++)
        for (uint cells = _rows[row]; cells != 0; )
        {
            int first = BitOperations.TrailingZeroCount(cells),
                count = BitOperations.TrailingZeroCount(~(cells >> first));
            cells &= count == Cells ? 0 : ~(((1u << count) - 1) << first);
            areas.Add(new SKRectI(first * _cell, row * Row, Math.Min((first + count) * _cell, _width), Math.Min((row + 1) * Row, _height)));
        }
    }

    /// <summary>The same in fewer areas, for who pays by the picture and not by the pixel: rows that changed alike are one.</summary>
    public void CopyJoinedTo(List<SKRectI> areas)
    {
        CopyTo(areas);
        for (int i = 0; i < areas.Count; i++)
        for (int below; (below = areas.FindIndex(i + 1, each => Continues(areas[i], each))) > 0; areas.RemoveAt(below))
            areas[i] = SKRectI.Union(areas[i], areas[below]);
    }

    static bool Continues(SKRectI area, SKRectI below) => area.Bottom == below.Top && area.Left == below.Left && area.Right == below.Right;

    public void Clear()
    {
        Array.Clear(_rows);
        Empty = true;
    }
}
