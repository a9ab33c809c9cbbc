namespace Mercavia;

// Every decision record of the game. The declaration of a record is its wire form too: a map with the parameters as keys, in this
// order, under the record's own name. Keys in [WireRecord] take their place where a value is sent that follows from the others. Other
// clients read and write the same bytes, so names and order are fixed.

/// <summary>Base of all decisions; gives them their line in the log.</summary>
[WireRecord]
[JsonNamed]
public abstract record TurnDecision(long TimeStamp) : ITurnDecision
{
    public sealed override string ToString() => Describe();

    protected virtual string Describe() =>
        $"{{{string.Join(' ', PhotonSerializer.Fields(this).Where(field => field.Key != nameof(TimeStamp)).Select(field => $"{field.Key}:{field.Value}"))}}}";
}

/// <summary>Where the lights go out.</summary>
public sealed record BlackoutTurnDecision(int CellId, long TimeStamp) : TurnDecision(TimeStamp), ICelledTurnDecision;

/// <summary>How far a city or Alice room is built up.</summary>
/// <param name="TargetLevel">A level that isn't above the present one buys nothing.</param>
public sealed record BuyCityTurnDecision(int TargetLevel, long TimeStamp) : TurnDecision(TimeStamp);

/// <summary>Whether the hotel is built.</summary>
public sealed record BuyHotelTurnDecision(bool DoBuy, long TimeStamp) : TurnDecision(TimeStamp);

/// <summary>Whether the resort or obelisk is bought.</summary>
public sealed record BuyResortTurnDecision(bool DoBuy, long TimeStamp) : TurnDecision(TimeStamp);

/// <summary>Which boosters were spent to pass over cards.</summary>
public sealed record CardTurnDecision(IReadOnlyList<AppliedGadget> Gadgets, long TimeStamp) : TurnDecision(TimeStamp)
{
    public IReadOnlyList<AppliedGadget> Gadgets { get; } = Gadgets ?? [];

    protected override string Describe() => string.Join(". ", Gadgets);
}

/// <summary>Which building an earthquake hits; -1 for none.</summary>
[WireRecord("IsSelected", "CellId", "TimeStamp")]
public sealed record EarthquakeTurnDecision(int CellId, long TimeStamp) : TurnDecision(TimeStamp), ICelledTurnDecision
{
    public bool IsSelected => CellId != -1;
}

/// <summary>How an arrested player tries to get away.</summary>
public sealed record EscapeIslandTurnDecision(EscapeIslandStrategy Strategy, long TimeStamp) : TurnDecision(TimeStamp);

/// <summary>Which cell must be sold; -1 for none.</summary>
[WireRecord("IsSelected", "CellId", "TimeStamp")]
public sealed record ForceSellTurnDecision(int CellId, long TimeStamp) : TurnDecision(TimeStamp), ICelledTurnDecision
{
    public bool IsSelected => CellId != -1;

    protected override string Describe() => $"{{IsSelected:{IsSelected}. CellId:{CellId}}}";
}

/// <summary>Who gets the card.</summary>
public sealed record GivePlayerCardTurnDecision(string PlayerId, long TimeStamp) : TurnDecision(TimeStamp), IPlayerTurnDecision;

/// <summary>How a debt is paid.</summary>
/// <param name="CellIds">The cells to sell.</param>
public sealed record PayTurnDecision(PayStrategy Strategy, IReadOnlyList<int> CellIds, long TimeStamp) : TurnDecision(TimeStamp)
{
    public IReadOnlyList<int> CellIds { get; } = CellIds ?? [];

    protected override string Describe() => $"{{Strategy: {Strategy} CellIds:{string.Concat(CellIds.Select(id => " " + id))}}}";
}

/// <summary>Who gets the cell that is given away.</summary>
public sealed record PlayerForRoyalGiftTurnDecision(string PlayerId, long TimeStamp) : TurnDecision(TimeStamp), IPlayerTurnDecision;

/// <summary>Whether the player flies to a cell that is drawn then, or pays to stay.</summary>
/// <param name="CellId">Once told where he flies. It counts for nothing.</param>
public sealed record RandomTravelTurnDecision(bool IsAccepted, int CellId, long TimeStamp) : TurnDecision(TimeStamp);

/// <summary>Whether the cell is bought out.</summary>
public sealed record RepurchaseTurnDecision(bool IsConfirmed, long TimeStamp) : TurnDecision(TimeStamp);

/// <summary>Which cell is given away.</summary>
public sealed record RoyalGiftTurnDecision(int CellId, long TimeStamp) : TurnDecision(TimeStamp), ICelledTurnDecision;

/// <summary>Whose building loses a level.</summary>
public sealed record SabotageTurnDecision(int CellId, long TimeStamp) : TurnDecision(TimeStamp), ICelledTurnDecision;

/// <summary>Which cell is shielded; -1 for none.</summary>
public sealed record ShieldTurnDecision(int CellId, long TimeStamp) : TurnDecision(TimeStamp), ICelledTurnDecision;

/// <summary>What landing on the start cell brings.</summary>
/// <param name="RandomChoice">A <see cref="StartCellEffectType"/>. It counts only where the service doesn't draw.</param>
public sealed record StartCellTurnDecision(int RandomChoice, long TimeStamp) : TurnDecision(TimeStamp);

/// <summary>Which city the tea party builds up; -1 for none.</summary>
[WireRecord("IsSelected", "CellId", "TimeStamp")]
public sealed record TeaPartyTurnDecision(int CellId, long TimeStamp) : TurnDecision(TimeStamp), ICelledTurnDecision
{
    public bool IsSelected => CellId != -1;
}

/// <summary>Which boosters help the throw. The dice themselves fall alike on every client.</summary>
public record ThrowDiceTurnDecision(IReadOnlyList<AppliedGadget> AppliedGadgets, long TimeStamp) : TurnDecision(TimeStamp)
{
    public IReadOnlyList<AppliedGadget> AppliedGadgets { get; } = AppliedGadgets ?? [];

    protected override string Describe() => "AppliedGadgets: " + string.Concat(AppliedGadgets.Select(gadget => gadget + ", "));
}

/// <summary>Where the tournament is held; -1 for nowhere.</summary>
[WireRecord("IsSelected", "CellId", "TimeStamp", "BonusMultiplier")]
public sealed record TournamentTurnDecision(int CellId, long TimeStamp, float BonusMultiplier)
    : TurnDecision(TimeStamp),
        ICelledTurnDecision
{
    public bool IsSelected => CellId != -1;
}

/// <summary>Where a trap is laid.</summary>
public sealed record TrapTurnDecision(bool IsSelected, int CellId, long TimeStamp) : TurnDecision(TimeStamp), ICelledTurnDecision;

/// <summary>Where the player flies; -1 to stay.</summary>
[WireRecord("IsSelected", "CellId", "TimeStamp")]
public sealed record TravelTurnDecision(int CellId, long TimeStamp) : TurnDecision(TimeStamp), ICelledTurnDecision
{
    public bool IsSelected => CellId != -1;
}

/// <summary>A throw whose dice the lesson prescribes. It never leaves its client.</summary>
public sealed record TutorialThrowDiceTurnDecision(IDiceRollResult Roll, IReadOnlyList<AppliedGadget> AppliedGadgets, long TimeStamp)
    : ThrowDiceTurnDecision(AppliedGadgets, TimeStamp)
{
    protected override string Describe() => $"{base.Describe()} Roll: {Roll}";
}

/// <summary>Which city is built up; -1 for none.</summary>
[WireRecord("IsSelected", "CellId", "TimeStamp")]
public sealed record UpgradeCityTurnDecision(int CellId, long TimeStamp) : TurnDecision(TimeStamp), ICelledTurnDecision
{
    public bool IsSelected => CellId != -1;
}

/// <summary>Whether one of the offered cities is built up.</summary>
/// <param name="CellId">
/// -1 for none. Else a city's place in the list of candidates, which counts only where the service doesn't draw.
/// </param>
public sealed record UpgradeRandomCityTurnDecision(int CellId, long TimeStamp) : TurnDecision(TimeStamp);
