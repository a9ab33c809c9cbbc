using SkiaSharp;

namespace Mercavia;

/// <summary>From where the captain's arrow points at a thing.</summary>
public enum ArrowSide
{
    Above,

    /// <summary>What stands over the thing must be seen.</summary>
    Beside,

    /// <summary>What stands over and beside it must be seen.</summary>
    Below,
}

/// <summary>What the captain speaks of. All places are in the world, and asked for anew in each frame, as boards and windows move.</summary>
/// <param name="Place">Null while he points at nothing.</param>
public sealed record TutorialFocus(Func<SKRect?>? Place = null)
{
    /// <summary>What belongs to the thing: it is lit with it, and an arrow from above leaves it free.</summary>
    public Func<SKRect?>? Light { get; init; }

    /// <summary>What his sheet mustn't cover either.</summary>
    public IReadOnlyList<Func<SKRect?>> Kept { get; init; } = [];

    /// <summary>The thing can be pressed.</summary>
    public bool IsOpen { get; init; }

    /// <summary>All else lies in the shade.</summary>
    public bool IsDark { get; init; }

    /// <summary>Dice, payments or ribbons need the middle of the board.</summary>
    public bool IsMiddleTaken { get; init; }

    public ArrowSide Side { get; init; }
}
