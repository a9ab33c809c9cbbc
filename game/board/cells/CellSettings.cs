namespace Mercavia;

/// <summary>What one building level costs, and the rent that it brings.</summary>
public readonly struct LevelSetting(int price, double rent)
{
    readonly int _price = price;
    readonly double _rent = rent;

    public int Price => _price;
    public double Rent => _rent;
}

/// <summary>A tax cell: the fraction of invested money that it takes.</summary>
public readonly struct TaxSettings(float taxAmount)
{
    readonly float _taxAmount = taxAmount;

    public float TaxAmount => _taxAmount;
}

/// <summary>A tournament cell: the fee, and by how much a tournament raises the multiplier.</summary>
public readonly struct TournamentSettings(uint tournamentPrice, float tournamentBonus)
{
    readonly uint _tournamentPrice = tournamentPrice;
    readonly float _tournamentBonus = tournamentBonus;

    public uint TournamentPrice => _tournamentPrice;
    public float TournamentBonus => _tournamentBonus;
}

/// <summary>A cell that holds players: for how many turns, and what leaving early costs.</summary>
public readonly struct TrapSettings(int trapDuration, uint trapReleaseCost)
{
    readonly int _trapDuration = trapDuration;
    readonly uint _trapReleaseCost = trapReleaseCost;

    public int TrapDuration => _trapDuration;
    public uint TrapReleaseCost => _trapReleaseCost;
}

/// <summary>A travel cell: the price of a flight.</summary>
public readonly struct TravelSettings(uint travelPrice)
{
    readonly uint _travelPrice = travelPrice;

    public uint TravelPrice => _travelPrice;
}

/// <summary>What a pawn brings its player by passing a cell, or by ending a move there.</summary>
public readonly struct CellPassRewardEntry(CellPassRewardType rewardType, int rewardQuantity = 0)
{
    readonly CellPassRewardType _rewardType = rewardType;
    readonly int _rewardQuantity = rewardQuantity;

    public CellPassRewardType RewardType => _rewardType;
    public int RewardQuantity => _rewardQuantity;
}

/// <summary>
/// An advantage for the owner of a cell, as the map tells it: a value becomes bonusAdd + (bonusMult + 1) × value.
/// The two amounts are above 0 only for bonuses that are used up.
/// </summary>
public readonly struct CellBonusSettings(
    CellControlBonusType bonusType,
    float bonusAdd,
    float bonusMult,
    int amountPerRound = 0,
    int maxAmount = 0
)
{
    readonly CellControlBonusType _bonusType = bonusType;
    readonly float _bonusAdd = bonusAdd;
    readonly float _bonusMult = bonusMult;
    readonly int _amountPerRound = amountPerRound;
    readonly int _maxAmount = maxAmount;

    public CellControlBonusType BonusType => _bonusType;
    public float BonusAdd => _bonusAdd;
    public float BonusMult => _bonusMult;
    public int AmountPerRound => _amountPerRound;
    public int MaxAmount => _maxAmount;

    /// <summary>Each payment that it changes uses up one.</summary>
    public bool IsConsumed => _bonusType == CellControlBonusType.ModifyPlayerPayCellRent;

    public bool IsValid => IsConsumed ? _amountPerRound >= 1 && _maxAmount >= _amountPerRound : _amountPerRound == 0 && _maxAmount == 0;
}
