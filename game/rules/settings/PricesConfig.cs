using Mercavia.Engine;

namespace Mercavia;

/// <summary>Amounts of a match that no map and no rule set changes.</summary>
public sealed class PricesConfig : Asset
{
    /// <summary>How many moves an electricity outage lasts.</summary>
    public int BlackOutMoves { get; private set; } = 3;

    /// <summary>What the fine card costs.</summary>
    public uint Penalty { get; private set; } = 50_000;

    /// <summary>What each opponent gives for a birthday.</summary>
    public int GiftMoney { get; private set; } = 25_000;

    /// <summary>What the rabbit-hole card pays for each owned Alice room.</summary>
    public uint AliceKeyBounsAmount { get; private set; } = 50_000;

    /// <summary>What the rabbit-hole card pays a player without any.</summary>
    public uint NoAliceKeysBonusAmount { get; private set; } = 50_000;

    public int RandomGiftMin { get; private set; } = 10_000;
    public int RandomGiftMax { get; private set; } = 50_000;
}
