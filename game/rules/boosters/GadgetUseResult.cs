namespace Mercavia;

/// <summary>What becomes of a booster that a player wants to use, or would.</summary>
public enum GadgetUseResult
{
    /// <summary>He has none.</summary>
    ErrorUnsupported = 0,

    ErrorNoGold = 1,

    /// <summary>The match allows no more.</summary>
    ErrorMaxUseExceeded = 2,

    SuccessFromInventory = 3,
    SuccessBuy = 4,
    SuccessFree = 5,
}

/// <inheritdoc cref="GadgetUseResult"/>
public static class GadgetUseResultExtensions
{
    public static bool IsSuccess(this GadgetUseResult result) => result >= GadgetUseResult.SuccessFromInventory;
}
