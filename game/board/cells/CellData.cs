namespace Mercavia;

/// <summary>
/// One cell as its map describes it; nothing here changes during a match. The map editor writes it, through the same properties.
/// </summary>
public sealed class CellData
{
    /// <summary>Suits of cities on a board of the usual size.</summary>
    const int TOTAL_CITY_SUITS = 8;

    string? _overridenCellName;
    string? _cellNameLocalizationKey;
    int _cellId;
    int[] _nextCellsArray = [];
    CellType _cellType;
    CellSkin _cellSkin;
    int _lineId;
    CellSuit _suitId;
    BuildingsGroup _decorationType;
    CellPassRewardEntry[] _passRewardsArray = [];
    CellPassRewardEntry[] _landRewardsArray = [];
    LevelSetting[] _levelSettingsArray = [];
    float _repurchaseMultiplier = 2;
    float _rentControlBonusMultiplier;
    TrapSettings _trapSettings;
    TaxSettings _taxSettings;
    TournamentSettings _tournamentSettings;
    TravelSettings _travelSettings;
    CellBonusSettings[] _cellControlBonusArray = [];
    bool _disableAfterTurnCommands;

    /// <summary>The name that a map maker chose; empty keeps <see cref="CellNameLocalizationKey"/>.</summary>
    public LocaleKey OverridenCellName
    {
        get => _overridenCellName;
        set => _overridenCellName = value.Value;
    }

    public LocaleKey CellNameLocalizationKey
    {
        get => _cellNameLocalizationKey;
        set => _cellNameLocalizationKey = value.Value;
    }

    /// <summary>Its place in the map, too.</summary>
    public int CellId
    {
        get => _cellId;
        set => _cellId = value;
    }

    /// <summary>Where a pawn can go from here. A throw of the dice always follows the first.</summary>
    public IReadOnlyList<int> NextCellsArray
    {
        get => _nextCellsArray;
        set => _nextCellsArray = [.. value];
    }

    /// <summary>Set it with <see cref="SetCellType"/>, which keeps suit and decoration in step.</summary>
    public CellType CellType
    {
        get => _cellType;
        init => _cellType = value;
    }

    public CellSkin CellSkin
    {
        get => _cellSkin;
        set => _cellSkin = value;
    }

    /// <summary>The side of the board, counted from 1.</summary>
    public int LineId
    {
        get => _lineId;
        set => _lineId = value;
    }

    public CellSuit SuitId
    {
        get => _suitId;
        set => _suitId = value;
    }

    public BuildingsGroup DecorationType
    {
        get => _decorationType;
        set => _decorationType = value;
    }

    public IReadOnlyList<CellPassRewardEntry> PassRewardEntries
    {
        get => _passRewardsArray;
        set => _passRewardsArray = [.. value];
    }

    public IReadOnlyList<CellPassRewardEntry> LandRewardEntries
    {
        get => _landRewardsArray;
        set => _landRewardsArray = [.. value];
    }

    /// <summary>
    /// Level 0, the bare land, first; the last of a city is its hotel. Resorts and obelisks have one, from which the others follow.
    /// </summary>
    public IReadOnlyList<LevelSetting> LevelSettingsArray
    {
        get => _levelSettingsArray;
        set => _levelSettingsArray = [.. value];
    }

    /// <summary>How many times its sell price an opponent must pay for a city.</summary>
    public float RepurchaseMultiplier
    {
        get => _repurchaseMultiplier;
        set => _repurchaseMultiplier = value;
    }

    /// <summary>By how much each further resort of one side multiplies the rent of all.</summary>
    public float RentControlBonusMultiplier
    {
        get => _rentControlBonusMultiplier;
        set => _rentControlBonusMultiplier = value;
    }

    public TrapSettings TrapSettings
    {
        get => _trapSettings;
        set => _trapSettings = value;
    }

    public TaxSettings TaxSettings
    {
        get => _taxSettings;
        set => _taxSettings = value;
    }

    public TournamentSettings TournamentSettings
    {
        get => _tournamentSettings;
        set => _tournamentSettings = value;
    }

    public TravelSettings TravelSettings
    {
        get => _travelSettings;
        set => _travelSettings = value;
    }

    public IReadOnlyList<CellBonusSettings> CellControlBonusArray
    {
        get => _cellControlBonusArray;
        set => _cellControlBonusArray = [.. value];
    }

    /// <summary>Landing on this start cell has no effect of its own.</summary>
    public bool DisableAfterTurnCommands
    {
        get => _disableAfterTurnCommands;
        set => _disableAfterTurnCommands = value;
    }

    /// <summary>Heard when a pawn passes; null for none.</summary>
    public string? GetFxPassClip() => CellType.IsStartCell() ? Sounds.PlayerMoveStartCell : null;

    /// <summary>Heard when a pawn stops here.</summary>
    public string GetFxStopClip() =>
        CellType switch
        {
            CellType.Start => Sounds.PlayerMoveStartCell,
            CellType.City or CellType.AliceRoom => Sounds.PlayerStopCity,
            CellType.Resort or CellType.Obelisk => Sounds.PlayerStopResort,
            CellType.Chance => Sounds.PlayerStopChance,
            CellType.Tournament or CellType.TeaParty => Sounds.PlayerStopTournament,
            CellType.Tax => Sounds.PlayerStopTax,
            CellType.TravelNextTurn or CellType.Travel or CellType.TravelWonderland => Sounds.PlayerStopTravel,
            _ => GetFxStopOnTrapClip(),
        };

    /// <summary>Heard in place of it when a trap catches the pawn.</summary>
    public static string GetFxStopOnTrapClip() => Sounds.PlayerStopIsland;

    /// <summary>What a resort or obelisk costs and brings, by how many of its kind one side owns.</summary>
    /// <param name="count">How many the map has.</param>
    public IReadOnlyList<LevelSetting> GetControllBonusLevelSettings(int count)
    {
        var first = _levelSettingsArray[0];
        return
        [
            .. Enumerable
                .Range(0, count)
                .Select(level => new LevelSetting(first.Price, first.Rent * Math.Pow(_rentControlBonusMultiplier, level))),
        ];
    }

    public CellData Copy()
    {
        // Arrays are replaced and never written to, so both may hold the same.
        return (CellData)MemberwiseClone();
    }

    /// <summary>Changes the type, and with it suit and decoration as the cell's place asks for them.</summary>
    public void SetCellType(CellType type)
    {
        _cellType = type;
        if (type == CellType.City)
        {
            int quarter = _cellId / 4;
            if (quarter is < 0 or >= TOTAL_CITY_SUITS)
                return;
            _suitId = CellSuit.Suit1 + 10 * quarter;
            _decorationType = BuildingsGroup.BottomLeftFirst + quarter;
        }
        else if (!type.IsBuilding())
        {
            _suitId = CellSuit.Service;
            _decorationType = BuildingsGroup.NoBuilding;
        }
        else if (_lineId is >= 1 and <= 4)
        {
            _suitId = CellSuit.ResortsSuit1 + (_lineId - 1);
            _decorationType = BuildingsGroup.ResortFirst + (_lineId - 1);
        }
    }
}
