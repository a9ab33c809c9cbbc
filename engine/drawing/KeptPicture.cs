namespace Mercavia.Engine;

/// <summary>What one renderer shows, or several that look the same, with the pixels of the sizes it was shown at.</summary>
sealed class KeptPicture(object? likeness)
{
    /// <summary>Under which others find it; null for a picture of one renderer.</summary>
    public object? Likeness { get; } = likeness;

    public List<BakedPicture> Sizes { get; } = new();

    /// <summary>Renderers that show it.</summary>
    public int Users { get; set; }
}
