using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Draws a world's frames into memory that keeps what was drawn before: only what changed is drawn, side by side.
/// </summary>
public sealed class MemoryFrame : IDisposable
{
    /// <summary>Pixels that are worth a thread.</summary>
    const int Share = 150_000;

    readonly Drawing _drawing;
    readonly Crew _crew;
    readonly SKPaint[] _paints;
    readonly SKSurface?[] _surfaces;
    readonly List<SKRectI> _changed = new();
    readonly Action<int, int> _draw;
    (nint, int, int, int) _memory;

    /// <param name="threads">How many draw together; all the machine has, unless told otherwise.</param>
    public MemoryFrame(World world, int? threads = null)
    {
        _drawing = world.Drawing;
        _crew = new Crew(threads ?? Environment.ProcessorCount);
        _paints = Enumerable.Range(0, _crew.Size).Select(_ => new SKPaint()).ToArray();
        _surfaces = new SKSurface[_crew.Size];
        _draw = Draw;
    }

    /// <summary>Brings the memory up to date and tells which parts of it changed. The pixels are blue, green, red and one unused byte.</summary>
    public IReadOnlyList<SKRectI> Draw(nint memory, int width, int height, int rowBytes)
    {
        _changed.Clear();
        if (_memory != (memory, width, height, rowBytes))
        {
            _memory = (memory, width, height, rowBytes);
            var info = new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
            for (int i = 0; i < _surfaces.Length; i++)
            {
                _surfaces[i]?.Dispose();
                _surfaces[i] = SKSurface.Create(info, memory, rowBytes);
            }
            _drawing.Damage.AddAll();
        }
        if (_drawing.Dirty)
            _drawing.Compose(still: false, _crew);
        var damage = _drawing.Damage;
        if (damage.Empty)
            return _changed;
        int threads = 1 + damage.Pixels / Share;
        damage.CopyTo(_changed, shared: threads > 1);
        _crew.Run(_changed.Count, _draw, most: threads);
        damage.Clear();
        return _changed;
    }

    void Draw(int part, int worker) => _drawing.DrawPart(_surfaces[worker]!.Canvas, _changed[part], _paints[worker]);

    public void Dispose()
    {
        _crew.Dispose();
        foreach (var surface in _surfaces)
            surface?.Dispose();
        foreach (var paint in _paints)
            paint.Dispose();
    }
}
