using Mercavia.Engine;

namespace Mercavia;

/// <summary>How a choice of cells feels to the player.</summary>
public enum CellSelectorType
{
    Unedfined = 0,
    Neutral = 1,
    Positive = 2,
    Negative = 3,
}

/// <summary>What the window for choosing a cell is opened with.</summary>
/// <param name="CellIds">The cells that may be tapped.</param>
/// <param name="TitleRxLocale">The window's from now on.</param>
public sealed record CellSelectorInitData(
    IReadOnlyList<int> CellIds,
    bool DoShowCancelButton,
    IRxLocale? TitleRxLocale,
    IReadOnlyList<CellSelectorInitData.LineInfo> LinesInfo,
    CellSelectorType CellSelectorType
)
{
    /// <summary>Tells what picking a cell would change; null when the window's words say it all.</summary>
    public Func<int, string>? Outcome { get; init; }

    /// <summary>Shows what is to happen to the cell; without one the picture only tells good from bad.</summary>
    public Picture Art { get; init; }

    /// <summary>Who cancels gets any of the cells, and is told so.</summary>
    public bool CancelPicks { get; init; }

    /// <summary>What is to begin with the window.</summary>
    public Action? Begin { get; init; }

    /// <summary>For what is neither good nor bad.</summary>
    public static CellSelectorInitData Neutral(
        IReadOnlyList<int> cellIds,
        bool doShowCancelButton,
        LocaleKey title,
        params LineInfo[] lines
    ) => new(cellIds, doShowCancelButton, Localization.GetRxLocale(title), lines, CellSelectorType.Neutral);

    /// <summary>For what does somebody good.</summary>
    public static CellSelectorInitData Positive(
        IReadOnlyList<int> cellIds,
        bool doShowCancelButton,
        LocaleKey title,
        params LineInfo[] lines
    ) => new(cellIds, doShowCancelButton, Localization.GetRxLocale(title), lines, CellSelectorType.Positive);

    /// <summary>For what costs somebody a cell.</summary>
    public static CellSelectorInitData Negative(
        IReadOnlyList<int> cellIds,
        bool doShowCancelButton,
        LocaleKey title,
        params LineInfo[] lines
    ) => new(cellIds, doShowCancelButton, Localization.GetRxLocale(title), lines, CellSelectorType.Negative);

    /// <summary>A line of text with its values.</summary>
    public sealed record LineInfo(LocaleKey Key, params object?[] Args);
}
