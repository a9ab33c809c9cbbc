using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>What of the screen has to be drawn again, in small square cells: many little things that move leave most of it alone.</summary>
sealed class Damage
{
    /// <summary>Pixels along the side of a cell.</summary>
    const int Cell = 8;

    /// <summary>Rows of cells that are cut off from others, so that several threads find work.</summary>
    const int Band = 12;

    const int Bits = 64;

    ulong[] _cells = [];
    int _width,
        _height,
        _rows,
        _words;

    public bool Empty { get; private set; } = true;

    /// <summary>How many pixels have to be drawn again, those of whole cells.</summary>
    public int Pixels
    {
        get
        {
            int cells = 0;
            foreach (ulong word in _cells)
                cells += BitOperations.PopCount(word);
            return cells * Cell * Cell;
        }
    }

    public void Resize(int width, int height)
    {
        (_width, _height) = (width, height);
        _rows = (height + Cell - 1) / Cell;
        _words = (width + Cell * Bits - 1) / (Cell * Bits);
        _cells = new ulong[_rows * _words];
        AddAll();
    }

    public void AddAll() => Add(new SKRectI(0, 0, _width, _height));

    /// <summary>Something moved from one place to another.</summary>
    public void Add(SKRectI from, SKRectI to)
    {
        // A short way leaves one area, not two with a corner each that many small ones would have to fill.
        if (from.IntersectsWith(to))
            Add(SKRectI.Union(from, to));
        else
        {
            Add(from);
            Add(to);
        }
    }

    public void Add(SKRectI area)
    {
        int left = Math.Max(area.Left, 0),
            right = Math.Min(area.Right, _width),
            top = Math.Max(area.Top, 0),
            bottom = Math.Min(area.Bottom, _height);
        if (left >= right || top >= bottom)
            return;
        Empty = false;
        int first = left / Cell,
            last = (right - 1) / Cell;
        for (int word = first / Bits; word <= last / Bits; word++)
        {
            ulong cells = ulong.MaxValue << Math.Max(first - word * Bits, 0) & ulong.MaxValue >> Math.Max(word * Bits + Bits - 1 - last, 0);
            for (int row = top / Cell; row <= (bottom - 1) / Cell; row++)
                _cells[row * _words + word] |= cells;
        }
    }

    /// <summary>Adds the areas that changed to a list; none overlaps another.</summary>
    /// <param name="shared">Several threads will draw them.</param>
    public void CopyTo(List<SKRectI> areas, bool shared)
    {
        if (shared)
            LevelBands();
        int band = areas.Count;
        for (int row = 0; row < _rows; row++)
        {
            if (shared && row % Band == 0)
                band = areas.Count;
            int top = row * Cell,
                bottom = Math.Min(top + Cell, _height);
            for (int start = Find(row, 0, changed: true), end; start < _words * Bits; start = Find(row, end, changed: true))
            {
                end = Find(row, start, changed: false);
                int left = start * Cell,
                    right = Math.Min(end * Cell, _width),
                    above = band;
                while (above < areas.Count && (areas[above].Bottom, areas[above].Left, areas[above].Right) != (top, left, right))
                    above++;
                if (above < areas.Count)
                    areas[above] = areas[above] with { Bottom = bottom };
                else
                    areas.Add(new SKRectI(left, top, right, bottom));
            }
        }
    }

    /// <summary>Makes all rows of a band the same. Each area has all that touches it drawn anew, so few large ones cost less than many that fit.</summary>
    void LevelBands()
    {
        for (int first = 0; first < _rows; first += Band)
        {
            var band = _cells.AsSpan(first * _words, (Math.Min(first + Band, _rows) - first) * _words);
            for (int word = 0; word < _words; word++)
            {
                ulong cells = 0;
                for (int at = word; at < band.Length; at += _words)
                    cells |= band[at];
                for (int at = word; at < band.Length; at += _words)
                    band[at] = cells;
            }
        }
    }

    /// <summary>The same in few areas, for who pays by the picture and not by the pixel: one for each stretch of rows.</summary>
    public void CopyJoinedTo(List<SKRectI> areas)
    {
        for (int first = 0; first < _rows; first += Band)
        {
            int left = int.MaxValue,
                right = 0,
                end = Math.Min(first + Band, _rows);
            for (int row = first; row < end; row++)
            {
                var cells = _cells.AsSpan(row * _words, _words);
                int word = cells.IndexOfAnyExcept(0ul);
                if (word < 0)
                    continue;
                left = Math.Min(left, word * Bits + BitOperations.TrailingZeroCount(cells[word]));
                word = cells.LastIndexOfAnyExcept(0ul);
                right = Math.Max(right, (word + 1) * Bits - BitOperations.LeadingZeroCount(cells[word]));
            }
            if (right == 0)
                continue;
            var area = new SKRectI(left * Cell, first * Cell, Math.Min(right * Cell, _width), Math.Min(end * Cell, _height));
            if (areas is [.., var last] && (last.Bottom, last.Left, last.Right) == (area.Top, area.Left, area.Right))
                areas[^1] = last with { Bottom = area.Bottom };
            else
                areas.Add(area);
        }
    }

    /// <summary>The next cell of a row, from one on, that changed or didn't; behind the last when there is none.</summary>
    int Find(int row, int cell, bool changed)
    {
        for (int word = cell / Bits; word < _words; word++)
        {
            ulong cells = _cells[row * _words + word];
            if (!changed)
                cells = ~cells;
            if (word == cell / Bits)
                cells &= ulong.MaxValue << (cell % Bits);
            if (cells != 0)
                return word * Bits + BitOperations.TrailingZeroCount(cells);
        }
        return _words * Bits;
    }

    public void Clear()
    {
        Array.Clear(_cells);
        Empty = true;
    }
}
