namespace Mercavia;

/// <summary>How a choice of cells feels to the player.</summary>
public enum CellSelectorType
{
    Undefined = 0,
    Neutral = 1,
    Positive = 2,
    Negative = 3,
}

/// <summary>A line of text with its values.</summary>
public sealed record CellSelectorLine(LocaleKey Key, params object?[] Args);

/// <summary>What the window for choosing a cell is opened with.</summary>
/// <param name="CellIds">The cells that may be tapped.</param>
public sealed record CellSelectorInitData(
    CellSelectorType Type,
    IReadOnlyList<int> CellIds,
    bool DoShowCancelButton,
    LocaleKey Title,
    params IReadOnlyList<CellSelectorLine> Lines
);
