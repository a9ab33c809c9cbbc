namespace Mercavia;

/// <summary>Money, festivals and building as a rule set wants them.</summary>
public sealed class RulesSettings
{
    int _festivalCount = 3;
    uint _playerStartingMoney = 2_000_000;
    uint _playersLapMoney = 300_000;
    Dictionary<CellType, int> _rewardsForOwnedCellsOnLap = new();
    uint _maxTournamentModifier = 10;
    bool _canBuildHotelsDirectly = true;
    bool _canJailedPlayersReceiveRent = true;
    bool _canCardsForcePay;
    bool _canBotsBuild = true;

    public int FestivalCount
    {
        get => _festivalCount;
        set => _festivalCount = value;
    }

    public uint PlayerStartingMoney
    {
        get => _playerStartingMoney;
        set => _playerStartingMoney = value;
    }

    public uint PlayersLapMoney
    {
        get => _playersLapMoney;
        set => _playersLapMoney = value;
    }

    /// <summary>Added to the lap money for each cell of a type that the player's side owns.</summary>
    public IReadOnlyDictionary<CellType, int> RewardsForOwnedCellsOnLap
    {
        get => _rewardsForOwnedCellsOnLap;
        set => _rewardsForOwnedCellsOnLap = new(value);
    }

    /// <summary>How many tournaments raise the multiplier.</summary>
    public uint MaxTournamentModifier
    {
        get => _maxTournamentModifier;
        set => _maxTournamentModifier = value;
    }

    public bool CanBuildHotelsDirectly
    {
        get => _canBuildHotelsDirectly;
        set => _canBuildHotelsDirectly = value;
    }

    /// <summary>Whether owners on a trap cell are paid.</summary>
    public bool CanJailedPlayersReceiveRent
    {
        get => _canJailedPlayersReceiveRent;
        set => _canJailedPlayersReceiveRent = value;
    }

    /// <summary>Whether a card can make others sell property to pay.</summary>
    public bool CanCardsForcePay
    {
        get => _canCardsForcePay;
        set => _canCardsForcePay = value;
    }

    public bool CanBotsBuild
    {
        get => _canBotsBuild;
        set => _canBotsBuild = value;
    }

    public RulesSettings Copy()
    {
        var copy = (RulesSettings)MemberwiseClone();
        copy.RewardsForOwnedCellsOnLap = _rewardsForOwnedCellsOnLap;
        return copy;
    }
}
