using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Has renderers paint, keeps their pictures as pixels, and chooses the one that a frame shows: the exact one for what rests, a
/// stretched one for what turns or grows, so that motion never waits for painting.
/// </summary>
sealed class Baker(World world) : IDisposable
{
    /// <summary>Pictures that may be recorded in one frame only to be sharper than a stretched one.</summary>
    const int Sharpenings = 40;

    /// <summary>How far painting may reach out of a renderer's bounds, in units: shadows and glows do.</summary>
    const float Reach = 100;

    /// <summary>A picture with holes is chosen only when no other will do.</summary>
    const float Unready = 100;

    /// <summary>Pixels to paint that are worth a thread: some words aren't.</summary>
    const int Share = 80_000;

    readonly PictureStore _pictures = new();
    readonly SKPictureRecorder _recorder = new();
    readonly List<(BakedPicture Picture, Tile Tile)> _empty = new();
    readonly List<Tile> _later = new();
    Crew? _crew;
    int _sharpenings;
    Action<int, int>? _fill;

    public long Frame => _pictures.Frame;

    public long Bytes => _pictures.Bytes;

    /// <param name="crew">Paints side by side, and afterwards what can wait. Without one, nothing waits.</param>
    public void Begin(Crew? crew)
    {
        _crew = crew;
        _sharpenings = Sharpenings;
        _pictures.Begin();
    }

    public void Release(KeptPicture? kept)
    {
        if (kept != null)
            _pictures.Release(kept);
    }

    /// <summary>Lets go of all pictures.</summary>
    public void Forget() => _pictures.Forget();

    /// <summary>The picture to show through a matrix.</summary>
    /// <param name="room">The pixels of the screen where it may be seen.</param>
    /// <param name="turning">Size or turn differ from the frame before, or nobody saw it there.</param>
    /// <param name="growing">It was seen before, and won't keep this size.</param>
    public BakedPicture Find(Shown shown, in Matrix3x2 matrix, SKRectI room, bool turning, bool growing)
    {
        var kept = Refresh(shown);
        // What only moves shows the same as before, however many sizes others have.
        if (shown.Last.Baked is { } last && last.Of == kept && last.Fits(matrix) && IsFilled(last, matrix, room))
        {
            _pictures.Use(last);
            return last;
        }
        BakedPicture? exact = null,
            near = null;
        foreach (var size in kept.Sizes)
            if (size.Fits(matrix))
                exact = size;
        if (exact != null && IsFilled(exact, matrix, room))
        {
            _pictures.Use(exact);
            return exact;
        }
        float least = float.PositiveInfinity;
        foreach (var size in kept.Sizes)
        {
            if (size == exact)
                continue;
            float unfitness = size.Unfitness(matrix) + (IsFilled(size, matrix, room) ? 0 : Unready);
            if (unfitness < least)
                (near, least) = (size, unfitness);
        }
        var best = exact;
        if (near == null || (exact == null && !turning && _sharpenings-- > 0))
            best ??= Paint(shown.Renderer, kept, matrix, ahead: growing && kept.Sizes.Count > 0);
        if (best == null)
            best = near!;
        else if (near != null && _crew != null && !IsFilled(best, matrix, room) && IsFilled(near, matrix, room))
        {
            Sharpen(best, matrix, room, _crew);
            _pictures.Use(best);
            best = near;
        }
        _pictures.Use(best);
        return best;
    }

    /// <summary>Whether a picture can't be shown yet; then it is painted while frames go on.</summary>
    public bool HasToWait(BakedPicture picture, in Matrix3x2 matrix, SKRectI room)
    {
        if (_crew == null || IsFilled(picture, matrix, room))
            return false;
        Sharpen(picture, matrix, room, _crew);
        return true;
    }

    /// <summary>Whether a picture that was shown before is still there; it stays for this frame.</summary>
    public bool CanShow(BakedPicture picture, in Matrix3x2 matrix, SKRectI room)
    {
        if (!IsFilled(picture, matrix, room))
            return false;
        _pictures.Use(picture);
        return true;
    }

    /// <summary>The tile at a place of the picture, filled by the time the frame is drawn.</summary>
    public Tile Take(BakedPicture picture, int index)
    {
        var tile = picture[index];
        if (tile is { Image: null, Urgent: false })
        {
            tile.Urgent = true;
            _empty.Add((picture, tile));
        }
        return tile;
    }

    /// <summary>Ends a frame: paints what was taken but is still empty, and frees what nobody needs.</summary>
    public void End()
    {
        if (_empty.Count > 0)
        {
            _fill ??= (part, _) => _empty[part].Tile.Fill(_empty[part].Picture);
            int pixels = 0;
            foreach (var (_, tile) in _empty)
                pixels += tile.Area.Width * tile.Area.Height;
            if (_crew != null)
                _crew.Run(_empty.Count, _fill, most: 1 + pixels / Share);
            else
                for (int part = 0; part < _empty.Count; part++)
                    _fill(part, 0);
            foreach (var (_, tile) in _empty)
                _pictures.Count(tile);
            _empty.Clear();
        }
        for (int i = _later.Count - 1; i >= 0; i--)
            if (_later[i].Image != null || _later[i].Dropped)
            {
                _pictures.Count(_later[i]);
                _later.RemoveAt(i);
            }
        _pictures.Tidy();
    }

    KeptPicture Refresh(Shown shown)
    {
        if (!shown.Stale)
            return shown.Kept!;
        shown.Stale = false;
        var likeness = shown.Renderer.Likeness;
        if (shown.Kept is { } old && !Equals(old.Likeness, likeness))
        {
            _pictures.Release(old);
            shown.Kept = null;
        }
        else if (shown.Kept is { Likeness: null } own)
            _pictures.Empty(own);
        return shown.Kept ??= _pictures.Take(likeness);
    }

    /// <param name="ahead">Larger than needed now, since it would soon be too coarse again.</param>
    BakedPicture Paint(Renderer renderer, KeptPicture kept, in Matrix3x2 matrix, bool ahead)
    {
        var to = ahead ? matrix * Matrix3x2.CreateScale(1.5f) : matrix;
        // A picture of one renderer is painted where it lies between the pixels; parts of a window then keep their places together.
        to.Translation =
            kept.Likeness != null || ahead ? Vector2.Zero : new(matrix.M31 - MathF.Floor(matrix.M31), matrix.M32 - MathF.Floor(matrix.M32));
        var around = renderer.Bounds;
        around.Inflate(Reach, Reach);
        // Recorded with an index, the picture tells how far the painting really reached.
        var canvas = _recorder.BeginRecording(to.Around(around), true);
        canvas.SetMatrix(to.ToSkia());
        world.Guard((renderer, canvas), static x => x.renderer.Paint(x.canvas, 1));
        var baked = new BakedPicture(to, _recorder.EndRecording(), renderer.Fine);
        _pictures.Add(kept, baked);
        return baked;
    }

    /// <summary>Whether all parts that are to be seen are there.</summary>
    static bool IsFilled(BakedPicture picture, in Matrix3x2 matrix, SKRectI room)
    {
        // An empty one lacks no part, also when it shows what was before.
        if (picture.Of == null)
            return false;
        for (int i = 0; i < picture.Tiles.Length; i++)
            if (picture.Tiles[i]?.Image == null && (picture.Back * matrix).Around(picture.AreaOf(i)).IntersectsWith(room))
                return false;
        return true;
    }

    /// <summary>Has what is to be seen painted while a stretched picture stands in.</summary>
    void Sharpen(BakedPicture picture, in Matrix3x2 matrix, SKRectI room, Crew crew)
    {
        var place = picture.Back * matrix;
        for (int i = 0; i < picture.Tiles.Length; i++)
            if (picture[i] is { Image: null, Asked: false } tile && place.Around(picture.AreaOf(i)).IntersectsWith(room))
            {
                tile.Asked = true;
                _later.Add(tile);
                crew.Later(() => tile.Fill(picture));
            }
    }

    public void Dispose()
    {
        _pictures.Dispose();
        _recorder.Dispose();
    }
}
