using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Keeps everything that is drawn in its one order, and puts frames together as the world's camera sees it. Each renderer paints its
/// picture once; frames are made of the kept pixels, and only what changed is drawn again.
/// </summary>
public sealed class Drawing : IDisposable
{
    public const string DefaultLayer = "Default";

    /// <summary>
    /// The least opacity of a group, which nobody sees. What of it isn't painted yet is painted while frames go on:
    /// <see cref="IsPaintingWindow"/> tells when it can be shown.
    /// </summary>
    internal const float Glimpse = 1 / 255f;

    /// <summary>Pixels in a frame below which motion shows every whole step, so that it is drawn between the pixels.</summary>
    const float Slow = 2;

    /// <summary>Pixels that nobody sees a moving thing go: it waits until it has come further.</summary>
    const float Unseen = .5f;

    /// <summary>Pixels along the sides of what is worth a look when something moves behind it: faces of buttons, panels and windows.</summary>
    const int Wide = 96,
        High = 32;

    /// <summary>Square pixels for a square unit at which nothing can be seen of any object.</summary>
    const float Nothing = 1e-9f;

    readonly World _world;
    readonly DrawingOrder _order;
    readonly Baker _baker;
    readonly SKPaint _paint = new();

    /// <summary>What looks different in this frame: where it was, where it is, and the first piece above it.</summary>
    readonly List<(SKRectI From, SKRectI To, int Above)> _changes = [];

    /// <summary>Places where nothing behind a piece can be seen, in the order of the pieces.</summary>
    readonly List<(int Piece, SKRectI Core)> _covers = [];

    Piece[] _pieces = new Piece[256];
    SKCanvas? _probe;
    SKRectI _screen;
    SKColor _background = SKColors.Black;
    Matrix3x2 _view;
    bool _unsorted = true,
        _unsettled;

    internal Drawing(World world)
    {
        _world = world;
        _order = new DrawingOrder(world);
        _baker = new Baker(world);
        // What fills the screen by its shape doesn't change when only the size does, and still needs other pixels.
        world.Screen.Resized += Changed;
    }

    public SKColor Background
    {
        get => _background;
        set
        {
            if (_background == value)
                return;
            _background = value;
            Damage.AddAll();
            Changed();
        }
    }

    /// <summary>Whether anything looks different from the frame drawn last.</summary>
    public bool Dirty { get; private set; } = true;

    /// <summary>Whether something was missing in the frame put together last, since it isn't painted yet.</summary>
    public bool IsPainting { get; private set; }

    /// <summary>The same of what has the opacity of <see cref="Glimpse"/> and can't come later than the rest.</summary>
    internal bool IsPaintingWindow { get; private set; }

    /// <summary>Counts the frames put together.</summary>
    internal long Frame => _baker.Frame;

    /// <summary>Bytes that kept pictures take.</summary>
    public long KeptBytes => _baker.Bytes;

    /// <summary>What changed since it was cleared last.</summary>
    internal Damage Damage { get; } = new();

    /// <summary>The frame put together last, from the back to the front.</summary>
    internal ReadOnlySpan<Piece> Pieces => _pieces.AsSpan(0, PieceCount);

    internal int PieceCount { get; private set; }

    public void SetLayers(params ReadOnlySpan<string> names)
    {
        _order.Layers.Clear();
        _order.Layers.AddRange(names);
        if (!_order.Layers.Contains(DefaultLayer))
            _order.Layers.Insert(0, DefaultLayer);
        OrderChanged();
    }

    internal void Add(Renderer renderer)
    {
        renderer.Showing = new Shown(renderer);
        OrderChanged();
    }

    internal void Remove(Renderer renderer)
    {
        if (renderer.Showing is not { } shown)
            return;
        renderer.Showing = null;
        Damage.Add(shown.Last.Area);
        _baker.Release(shown.Kept);
        OrderChanged();
    }

    /// <summary>Something moved or faded.</summary>
    public void Changed() => Dirty = true;

    internal void Changed(Renderer renderer)
    {
        Dirty = true;
        if (renderer.Showing is { } shown)
            shown.Stale = true;
    }

    /// <summary>Layers, orders, parents or masks changed, so the order must be found anew.</summary>
    public void OrderChanged() => _unsorted = Dirty = true;

    /// <summary>Has everything painted again, since the code that paints it changed.</summary>
    internal void Forget()
    {
        _baker.Forget();
        Changed();
    }

    /// <summary>Frees what is only kept to paint the same things faster. For moments when others are to be painted.</summary>
    public void ForgetScraps()
    {
        SKGraphics.PurgeResourceCache();
        Task.Run(NativeMemoryPool.GiveBack);
    }

    /// <summary>Everything that shows, from the back to the front.</summary>
    public IEnumerable<Renderer> InOrder() => Ranks.Select(shown => shown.Renderer);

    /// <summary>The same without a copy, for who looks through it in every frame.</summary>
    internal IReadOnlyList<Shown> Ranks
    {
        get
        {
            Sort();
            return _order.Sorted;
        }
    }

    /// <summary>Draws the world onto a canvas of the screen's size, everything as sharp as it can be.</summary>
    public void Draw(SKCanvas canvas)
    {
        Compose(still: true, null);
        canvas.Clear(Background);
        Piece.Draw(Pieces, canvas, _screen, _paint);
    }

    /// <summary>Draws a part of the frame anew, and nothing that is hidden there.</summary>
    /// <param name="sheet">Has small pictures ready for a graphics processor.</param>
    internal void DrawPart(SKCanvas canvas, SKRectI area, SKPaint paint, PictureSheet? sheet = null)
    {
        int first = CoverOf(area);
        canvas.Save();
        canvas.ClipRect(area);
        if (first < 0)
            canvas.Clear(Background);
        var pieces = Pieces[Math.Max(first, 0)..];
        if (sheet != null)
            sheet.Draw(pieces, canvas, area, paint);
        else
            Piece.Draw(pieces, canvas, area, paint);
        canvas.Restore();
    }

    /// <summary>Puts the frame together and notes in <see cref="Damage"/> what of it changed.</summary>
    /// <param name="still">The frame is looked at by itself: nothing is drawn coarser because it moves.</param>
    /// <param name="crew">Paints new pictures side by side.</param>
    internal void Compose(bool still, Crew? crew)
    {
        Sort();
        Dirty = _unsettled = IsPainting = IsPaintingWindow = false;
        var screen = new SKRectI(0, 0, _world.Screen.Width, _world.Screen.Height);
        if (_screen != screen)
        {
            _screen = screen;
            _probe?.Dispose();
            _probe = new SKNoDrawCanvas(screen.Width, screen.Height);
            Damage.Resize(screen.Width, screen.Height);
        }
        var camera = _world.Camera;
        var eye = camera.Transform.Position;
        _view = camera.Matrix;
        _baker.Begin(still ? null : crew);
        PieceCount = 0;
        foreach (var shown in _order.Sorted)
        {
            float distance = shown.Renderer.Transform.Position.Z - eye.Z;
            var look = distance < camera.Near || distance > camera.Far ? default : Look(shown, still);
            var before = shown.Last;
            shown.Last = look;
            if (!look.Area.IsEmpty)
                Add(shown, look);
            if (!IsSame(shown, before, look))
                _changes.Add((before.Area, look.Area, PieceCount));
        }
        _baker.End();
        FindCovers();
        foreach (var (from, to, above) in _changes)
            if (!IsHidden(from, above) || !IsHidden(to, above))
                Damage.Add(from, to);
        _changes.Clear();
        Dirty |= _unsettled;
    }

    void FindCovers()
    {
        _covers.Clear();
        int next = -1;
        for (int i = 0; i < PieceCount; i++)
            if (_pieces[i].Tile.Core is { Width: >= Wide, Height: >= High } && _pieces[i].Core is { Width: >= Wide, Height: >= High } core)
            {
                int piece = i;
                // Parts of a large picture hide as one what lies behind two of them.
                while (next == i && _covers is [.., var last] && IsRectangle(last.Core, core))
                {
                    (piece, core) = (last.Piece, SKRectI.Union(last.Core, core));
                    _covers.RemoveAt(_covers.Count - 1);
                }
                _covers.Add((piece, core));
                next = i + 1;
            }
    }

    /// <summary>Whether two areas that don't overlap are one without a gap.</summary>
    static bool IsRectangle(SKRectI a, SKRectI b) =>
        (a.Top == b.Top && a.Bottom == b.Bottom && a.Right == b.Left) || (a.Left == b.Left && a.Right == b.Right && a.Bottom == b.Top);

    bool IsHidden(SKRectI area, int above) => area.IsEmpty || CoverOf(area, above) >= 0;

    /// <summary>The foremost piece behind which all of an area lies, looking no further back than one of them; -1 when there is none.</summary>
    int CoverOf(SKRectI area, int hindmost = 0)
    {
        var covers = CollectionsMarshal.AsSpan(_covers);
        for (int i = covers.Length - 1; i >= 0 && covers[i].Piece >= hindmost; i--)
            if (covers[i].Core.Contains(area))
                return covers[i].Piece;
        return -1;
    }

    /// <summary>From drawing points of an object (y down) to pixels.</summary>
    internal static Matrix3x2 ToScreen(Transform transform, in Matrix3x2 view) =>
        Matrix3x2.CreateScale(1, -1) * transform.ToWorldMatrix * view;

    void Sort()
    {
        if (!_unsorted)
            return;
        _unsorted = false;
        _order.Sort();
        int foremost = -1,
            rank = 0;
        foreach (var shown in _order.Sorted)
        {
            // What changed places with something else may be covered by it now.
            if (shown.Rank < foremost)
                Damage.Add(shown.Last.Area);
            foremost = Math.Max(foremost, shown.Rank);
            shown.Rank = rank++;
        }
    }

    Shown.Look Look(Shown shown, bool still)
    {
        var renderer = shown.Renderer;
        byte alpha = Share(renderer.Fade * (shown.Fading?.Opacity ?? 1)),
            layer = Share(shown.Fading?.Layer?.Opacity ?? 1);
        if (alpha == 0 || layer == 0)
            return default;
        var room = _screen;
        if (shown.Clip is { } clip)
        {
            clip.Update(_baker.Frame, _view, _probe!, _world);
            room = clip.Bounds;
        }
        int cut = shown.Clip is { Shaped: true } shaped ? shaped.Version : 0;
        var matrix = ToScreen(renderer.Transform, _view);
        if (
            // What had faded away has no picture left.
            shown is { Settled: true, Stale: false, Last.Baked: { } last }
            && !still
            && shown.Matrix == matrix
            && shown.Room == room
            && shown.Last.Clip == cut
            && _baker.CanShow(last, matrix, room)
        )
            return shown.Last with { Alpha = alpha, Layer = layer };
        shown.Settled = false;
        shown.Room = room;
        float size = MathF.Abs(matrix.GetDeterminant());
        if (!(size > Nothing) || !float.IsFinite(size) || room.IsEmpty || !matrix.Around(renderer.Bounds).IntersectsWith(room))
            return default;
        bool seen = !shown.Last.Area.IsEmpty && !still;
        // What has just appeared may wait a frame for its best picture when others have one that will do.
        bool turning = !still && (!seen || !Alike(shown.Matrix, matrix));
        bool moves = seen && shown.Matrix != matrix,
            rests = !still && shown.Last.Baked != null && shown.Matrix == matrix;
        float moved = seen ? Vector2.Distance(shown.Matrix.Translation, matrix.Translation) : 0;
        shown.Matrix = matrix;
        // What changes all the time would never be ready.
        bool begins = layer == Share(Glimpse) && (!shown.Stale || shown.Kept == null);
        var baked = _baker.Find(shown, matrix, room, turning, growing: seen && turning);
        bool waits = (renderer.CanWait || begins) && !still && _baker.HasToWait(baked, matrix, room);
        if (waits)
        {
            _unsettled = true;
            IsPainting |= !seen;
            IsPaintingWindow |= !renderer.CanWait;
            if (!seen)
                return default;
            // What it showed before stands in.
            if (_baker.CanShow(shown.Last.Baked!, matrix, room))
                baked = shown.Last.Baked!;
        }
        bool whole = baked.Fits(matrix) && moved is < .02f or >= Slow;
        var at = matrix.Translation - baked.To.Translation;
        var place = whole ? Matrix3x2.CreateTranslation(MathF.Round(at.X), MathF.Round(at.Y)) : baked.Back * matrix;
        // What is cut may lose a part of its area for another reason than that nothing is there.
        var area = SKRectI.Ceiling(place.Around(shown.Clip == null ? baked.Seen : baked.Area), true);
        area = area.IntersectsWith(room) ? SKRectI.Intersect(area, room) : SKRectI.Empty;
        _unsettled |= !whole && !area.IsEmpty;
        shown.Settled = whole && rests && !waits;
        var look = new Shown.Look(baked, place, alpha, layer, cut, whole, area);
        return moves && shown.Clip == null && IsAlmost(shown.Last, look) ? shown.Last : look;
    }

    /// <summary>Whether nothing differs, or only that by now it is known where there is nothing to see.</summary>
    static bool IsSame(Shown shown, in Shown.Look before, in Shown.Look look) =>
        before == look || (shown.Clip == null && before.Area.Contains(look.Area) && before == look with { Area = before.Area });

    /// <summary>Whether all that differs is the place, and that by less than can be seen.</summary>
    static bool IsAlmost(in Shown.Look last, in Shown.Look look)
    {
        if (last.Whole || look.Whole || last != look with { Matrix = last.Matrix, Area = last.Area })
            return false;
        var way = look.Matrix - last.Matrix;
        SKRect area = look.Baked!.Seen;
        float Far(float x, float y) => Vector2.Transform(new Vector2(x, y), way).LengthSquared();
        return Math.Max(
                Math.Max(Far(area.Left, area.Top), Far(area.Right, area.Top)),
                Math.Max(Far(area.Left, area.Bottom), Far(area.Right, area.Bottom))
            )
            < Unseen * Unseen;
    }

    static byte Share(float opacity) => (byte)(Math.Clamp(opacity, 0, 1) * 255 + .5f);

    static bool Alike(in Matrix3x2 a, in Matrix3x2 b)
    {
        float near = 1e-4f * (MathF.Abs(a.M11) + MathF.Abs(a.M12) + MathF.Abs(a.M21) + MathF.Abs(a.M22));
        return MathF.Abs(a.M11 - b.M11) < near
            && MathF.Abs(a.M12 - b.M12) < near
            && MathF.Abs(a.M21 - b.M21) < near
            && MathF.Abs(a.M22 - b.M22) < near;
    }

    void Add(Shown shown, in Shown.Look look)
    {
        var baked = look.Baked!;
        var clip = shown.Clip;
        for (int i = 0; i < baked.Tiles.Length; i++)
        {
            var area = baked.AreaOf(i);
            var covered = SKRectI.Ceiling(look.Matrix.Around(area), true);
            if (!covered.IntersectsWith(look.Area))
                continue;
            if (PieceCount == _pieces.Length)
                Array.Resize(ref _pieces, PieceCount * 2);
            _pieces[PieceCount++] = new Piece
            {
                Tile = _baker.Take(baked, i),
                Matrix = Matrix3x2.CreateTranslation(area.Left, area.Top) * look.Matrix,
                Whole = look.Whole,
                Alpha = look.Alpha,
                Layer = look.Layer < 255 ? shown.Fading!.Layer : null,
                LayerAlpha = look.Layer,
                Blend = shown.Renderer.Blending,
                Area = SKRectI.Intersect(covered, look.Area),
                Cut = clip != null && !clip.Bounds.Contains(covered),
                Clip = clip is { Shaped: true } ? clip : null,
            };
        }
    }

    public void Dispose()
    {
        _baker.Dispose();
        _paint.Dispose();
        _probe?.Dispose();
    }
}
