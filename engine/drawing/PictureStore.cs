namespace Mercavia.Engine;

/// <summary>
/// All pictures that are kept in pixels. What is to be seen stays; of the rest only some is kept for the next time, so that memory
/// follows what is on the screen.
/// </summary>
sealed class PictureStore : IDisposable
{
    /// <summary>Bytes that pictures out of sight may take.</summary>
    const long Spare = 96 << 20;

    /// <summary>Bytes of a picture that takes longer to paint anew than its place is worth: buttons, signs and figures.</summary>
    const int Small = 256 << 10;

    /// <summary>What a recorded picture takes besides its pixels, roughly.</summary>
    const int Overhead = 4096;

    /// <summary>Sizes of one picture out of sight that are kept: snow comes in ever new ones.</summary>
    const int Sizes = 16;

    readonly Dictionary<object, KeptPicture> _shared = new();
    readonly List<KeptPicture> _all = new();
    long _bytes,
        _inSight;

    /// <summary>Counts the frames put together.</summary>
    public long Frame { get; private set; }

    public long Bytes => _bytes;

    public void Begin()
    {
        Frame++;
        _inSight = 0;
    }

    public KeptPicture Take(object? likeness)
    {
        if (likeness == null || !_shared.TryGetValue(likeness, out var kept))
        {
            _all.Add(kept = new KeptPicture(likeness));
            if (likeness != null)
                _shared[likeness] = kept;
        }
        kept.Users++;
        return kept;
    }

    public void Release(KeptPicture kept)
    {
        kept.Users--;
        // Nobody else can ask for it again.
        if (kept.Likeness == null)
        {
            Empty(kept);
            _all.Remove(kept);
        }
    }

    public void Add(KeptPicture kept, BakedPicture size)
    {
        if (kept.Sizes.Count >= Sizes && kept.Sizes.MinBy(static old => old.LastUsed) is { } oldest && oldest.LastUsed < Frame - 1)
            Drop(kept, kept.Sizes.IndexOf(oldest));
        size.Of = kept;
        kept.Sizes.Add(size);
        _bytes += Overhead;
    }

    /// <summary>Takes the pixels of a filled tile into account.</summary>
    public void Count(Tile tile)
    {
        if (tile.Counted || tile.Image == null)
            return;
        tile.Counted = true;
        _bytes += tile.Bytes;
    }

    /// <summary>This size is part of the current frame.</summary>
    public void Use(BakedPicture size)
    {
        if (size.LastUsed == Frame)
            return;
        size.LastUsed = Frame;
        _inSight += Overhead;
        foreach (var tile in size.Tiles)
            if (tile is { Counted: true })
                _inSight += tile.Bytes;
    }

    /// <summary>Lets go of all sizes but one.</summary>
    public void Empty(KeptPicture kept, BakedPicture? but = null)
    {
        for (int i = kept.Sizes.Count - 1; i >= 0; i--)
            if (kept.Sizes[i] != but)
                Drop(kept, i);
    }

    void Drop(KeptPicture kept, int index)
    {
        var size = kept.Sizes[index];
        kept.Sizes.RemoveAt(index);
        _bytes -= Overhead;
        foreach (var tile in size.Tiles)
            if (tile is { Counted: true })
                _bytes -= tile.Bytes;
        size.Of = null;
        size.Dispose();
    }

    /// <summary>Frees what has been out of sight for longest, once there is too much of it; small pictures only when large ones aren't enough.</summary>
    public void Tidy()
    {
        if (_bytes - _inSight <= Spare)
            return;
        var resting = _all.SelectMany(kept => kept.Sizes.Where(size => size.LastUsed != Frame).Select(size => (kept, size)))
            .OrderBy(x => x.size.Area.Width * x.size.Area.Height * 4 <= Small)
            .ThenBy(x => x.size.LastUsed)
            .ToArray();
        foreach (var (kept, size) in resting)
        {
            Drop(kept, kept.Sizes.IndexOf(size));
            if (_bytes - _inSight <= Spare / 2)
                break;
        }
        foreach (var kept in _all)
            if (kept is { Users: 0, Sizes.Count: 0, Likeness: { } likeness })
                _shared.Remove(likeness);
        _all.RemoveAll(kept => kept is { Users: 0, Sizes.Count: 0 });
    }

    /// <summary>Lets go of all pixels; whoever shows a picture has it painted again.</summary>
    public void Forget()
    {
        foreach (var kept in _all)
            Empty(kept);
    }

    public void Dispose()
    {
        Forget();
        _all.Clear();
        _shared.Clear();
    }
}
