using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>What of the screen has to be drawn again: one span of pixels in each band of rows.</summary>
sealed class Damage
{
    const int Band = 60;

    int[] _left = [],
        _right = [];
    int _width,
        _height;

    public bool Empty { get; private set; } = true;

    public void Resize(int width, int height)
    {
        (_width, _height) = (width, height);
        _left = new int[(height + Band - 1) / Band];
        _right = new int[_left.Length];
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
        for (int band = top / Band; band <= (bottom - 1) / Band; band++)
        {
            _left[band] = _right[band] == 0 ? left : Math.Min(_left[band], left);
            _right[band] = Math.Max(_right[band], right);
        }
    }

    /// <summary>Adds the areas that changed to a list.</summary>
    public void CopyTo(List<SKRectI> areas)
    {
        for (int band = 0; band < _left.Length; band++)
            if (_right[band] > 0)
                areas.Add(new SKRectI(_left[band], band * Band, _right[band], Math.Min((band + 1) * Band, _height)));
    }

    /// <summary>The same in fewer areas, for who pays by the picture and not by the pixel: bands that changed alike are one.</summary>
    public void CopyJoinedTo(List<SKRectI> areas)
    {
        int first = areas.Count;
        CopyTo(areas);
        for (int i = areas.Count - 1; i > first; i--)
            if (areas[i - 1].Bottom == areas[i].Top && areas[i - 1].Left == areas[i].Left && areas[i - 1].Right == areas[i].Right)
            {
                areas[i - 1] = SKRectI.Union(areas[i - 1], areas[i]);
                areas.RemoveAt(i);
            }
    }

    public void Clear()
    {
        Array.Clear(_left);
        Array.Clear(_right);
        Empty = true;
    }
}
