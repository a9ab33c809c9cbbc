namespace Mercavia;

/// <summary>What the captain can tell of the match in figures.</summary>
public enum TutorialSum
{
    /// <summary>The rent in the step's cell.</summary>
    Rent,

    /// <summary>What the step's player has.</summary>
    Purse,

    /// <summary>What he gets for a lap.</summary>
    Lap,

    /// <summary>What the step's cell asks of whoever wants to travel, to leave or to hold a tournament; at the tax office in per cent.</summary>
    Fee,
}

/// <summary>A control of a window that a step switches on or off.</summary>
public sealed class TutorialControl
{
    public readonly LogicAtomWindowGameplay Window;

    public readonly EventSource Element;

    public readonly int Id;

    public readonly bool IsVisible = true;

    public readonly bool IsInteractable = true;
}
