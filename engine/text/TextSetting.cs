namespace Mercavia.Engine;

/// <summary>What becomes of a text that is too large for its rectangle.</summary>
public enum Overflow
{
    /// <summary>Gets smaller, down to <see cref="Text.Smallest"/> of its size; what then still is too much ends in three dots.</summary>
    Shrink,

    /// <summary>Runs out of the rectangle.</summary>
    Show,

    /// <summary>Gets smaller, too; what then still is too much is cut off at the edges, as for <see cref="RunningText"/>.</summary>
    Cut,

    /// <summary>Ends in three dots.</summary>
    Dots,
}

/// <summary>Everything that decides how a text is set, but for its colours. Widths and heights of 0 set no bounds.</summary>
/// <param name="Unbroken">The share of its size down to which a text that wraps rather shrinks than breaks.</param>
/// <param name="Even">A few lines become about equally long, instead of leaving one word for the last.</param>
readonly record struct TextSetting(
    string Source,
    float Size,
    Weight Weight,
    bool Italic,
    float Spacing,
    bool Tags,
    bool Ordered,
    bool Wrap,
    Overflow Overflow,
    float Width,
    float Height,
    bool Even = false,
    string? Family = null,
    float Smallest = 1,
    float Unbroken = 1
);
