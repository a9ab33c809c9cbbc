using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A cell during a match: who owns it, what stands there and what lies on it. Change owner and level through the board, which keeps
/// monopolies and resorts in step and tells the view.
/// </summary>
public sealed class Cell
{
    const float MonopolyMultiplier = 2;

    readonly Dictionary<CellMultiplier, float> _multipliers = new();
    readonly List<Trap> _traps = [];
    readonly List<CellControlBonus> _bonuses = [];
    bool _hasShield;
    int _blackoutDuration;
    Player? _owner;

    public Cell(CellData data, LocaleKey name, int countOfType)
    {
        CellData = data;
        NameLocalizationKey = name;
        Building =
            data.CellType.IsUpgradableBuildingCell() ? new SimpleCity(data)
            : data.CellType.IsNotUpgradableBuildingCell() ? new SimpleResort(data, countOfType)
            : null;
    }

    /// <summary>The cell turned grey, or has its colours again.</summary>
    public event Action<bool>? BlackAndWhiteChanged;

    /// <summary>What the cell's sign says from now on.</summary>
    public event Action<string>? CurrentRentChanged;

    public event Action<bool>? HasMonopolyChanged;
    public event Action<bool>? HasShieldChanged;
    public event Action<bool>? HasTournamentChanged;
    public event Action<int>? BlackoutDurationChanged;

    /// <summary>The cell, whether a trap came or went, and the trap's card.</summary>
    public event Action<Cell, bool, CardData>? HasTrapChanged;

    public event Action<bool>? TrapFired;

    /// <summary>The cell, its new owner and the old one.</summary>
    public event Action<Cell, Player?, Player?>? OwnerChanged;

    public int Id => CellData.CellId;

    public CellData CellData { get; }

    public LocaleKey NameLocalizationKey { get; }

    /// <summary>Null where nothing can be built.</summary>
    public BuildingBase? Building { get; }

    /// <summary>The owner's; -1 without one.</summary>
    public int Team => _owner?.Team ?? -1;

    public bool CanSabotage => Building?.CanSabotage == true;

    /// <summary>Whether a player with a throw left may use it from here.</summary>
    public bool PlayerCanContinue => CellData.CellType is not (CellType.TravelNextTurn or CellType.TravelWonderland);

    public bool HasShield
    {
        get => _hasShield;
        set
        {
            if (_hasShield == value)
                return;
            _hasShield = value;
            HasShieldChanged?.Invoke(value);
        }
    }

    public bool HasFestival
    {
        get => GetMultiplier(CellMultiplier.Festivale) > 1;
        set => SetMultiplier(CellMultiplier.Festivale, value ? 2 : 1);
    }

    public bool HasMonopoly
    {
        get => GetMultiplier(CellMultiplier.Monopoly) > 1;
        set => SetMultiplier(CellMultiplier.Monopoly, value ? MonopolyMultiplier : 1);
    }

    public bool HasTournament => GetMultiplier(CellMultiplier.Tournament) > 1;

    /// <summary>Moves until the lights go on again. There is no rent before.</summary>
    public int BlackoutDuration
    {
        get => _blackoutDuration;
        set
        {
            int before = _blackoutDuration;
            if (before == value)
                return;
            bool turns = value > before || value < 1;
            if (turns)
                BlackAndWhiteChanged?.Invoke(value > before);
            _blackoutDuration = value;
            if (turns)
                UpdateRent();
            BlackoutDurationChanged?.Invoke(value);
        }
    }

    public IReadOnlyList<Trap> Traps => _traps;

    /// <summary>Null while nobody owns it.</summary>
    public Player? GetOwner() => _owner;

    /// <summary>What a visitor pays, before his own cards and bonuses.</summary>
    public double GetCurrentRent() => GetRent(GetTotalMultipler());

    /// <summary>What the rent would be if a multiplier changed.</summary>
    public double GetRentWith(CellMultiplier type, float value) => GetRent(GetTotalMultipler() - GetMultiplier(type) + value);

    /// <inheritdoc cref="Map.GetRentAt"/>
    internal double GetRentAt(int level, Player? owner, bool hasMonopoly)
    {
        double rent = Building!.GetRent(level);
        owner?.BonusesHolder.TryApplyBonusesOnCell(CellControlBonusType.ModifyCellRentDynamic, this, ref rent);
        float multiplier = GetTotalMultipler() - GetMultiplier(CellMultiplier.Monopoly) + (hasMonopoly ? MonopolyMultiplier : 1);
        return Math.Min(rent * multiplier, uint.MaxValue);
    }

    double GetRent(float multiplier)
    {
        if (BlackoutDuration > 0 || Building == null)
            return 0;
        double rent = Building.GetCurrentRent();
        _owner?.BonusesHolder.TryApplyBonusesOnCell(CellControlBonusType.ModifyCellRentDynamic, this, ref rent);
        return Math.Min(rent * multiplier, uint.MaxValue);
    }

    public float GetMultiplier(CellMultiplier type) => _multipliers.GetValueOrDefault(type, 1);

    /// <summary>Two doublings make three times the rent, not four.</summary>
    public float GetTotalMultipler() => 1 + _multipliers.OrderBy(multiplier => multiplier.Key).Sum(multiplier => multiplier.Value - 1);

    public void SetMultiplier(CellMultiplier type, float value)
    {
        value = MathF.Max(value, 1);
        if (GetMultiplier(type) == value)
            return;
        _multipliers[type] = value;
        if (type == CellMultiplier.Monopoly)
            HasMonopolyChanged?.Invoke(value > 1);
        else if (type == CellMultiplier.Tournament)
            HasTournamentChanged?.Invoke(value > 1);
        UpdateRent();
        World.Current?.Log.Info($"Cell (id: {Id}) rent multipler ({type}) was setted: {value}");
    }

    /// <param name="price">The largest number when it can't be bought out.</param>
    public RepurchaseOptions TryGetPriceToRepurchase(out int price)
    {
        var answer = Building!.TryGetPriceToRepurchase(out price);
        if (answer == RepurchaseOptions.UnavailableOther || !HasShield)
            return answer;
        price = int.MaxValue;
        return RepurchaseOptions.UnavailableShield;
    }

    /// <summary>Whether an upgrade can build here. It never adds a hotel, nor the last level on the first lap.</summary>
    public bool IsUpgradableForPlayer(Player player)
    {
        if (_owner != player || Building == null || !CellData.CellType.IsUpgradableBuildingCell())
            return false;
        int withheld = (CellData.CellType == CellType.City ? 1 : 0) + (player.IsFirstRound ? 1 : 0);
        return Building.MaxLevel - Building.Level > withheld;
    }

    /// <summary>One that lies here already only shows itself again.</summary>
    public void AddTrap(Trap trap)
    {
        World.Current?.Log.Info($"Add trap {trap.GetType().Name} to cell: {Id}");
        if (!_traps.Contains(trap))
            _traps.Add(trap);
        HasTrapChanged?.Invoke(this, true, trap.Card);
    }

    public void RemoveTrap(Trap trap)
    {
        if (!_traps.Remove(trap))
            return;
        World.Current?.Log.Info($"Remove trap from cell: {Id}");
        HasTrapChanged?.Invoke(this, false, trap.Card);
    }

    /// <summary>The oldest trap that would catch a player; null when none would.</summary>
    public Trap? GetTrapFor(Player player) => _traps.Find(trap => trap.Owner.Team != player.Team);

    /// <summary>The oldest trap of a player's own side; null without one.</summary>
    public Trap? GetTrapWithOwner(Player player) => _traps.Find(trap => trap.Owner.Team == player.Team);

    /// <summary>Whether a trap here would catch a player.</summary>
    public bool HasTrapFor(Player player) => GetTrapFor(player) != null;

    public bool HasTrapWithOwner(Player player) => GetTrapWithOwner(player) != null;

    /// <summary>The oldest trap of a kind; null without one.</summary>
    public Trap? GetTrapByCondition(Predicate<Trap> condition) => _traps.Find(condition);

    /// <summary>The view shows a trap at work.</summary>
    public void ActivateTrap(bool value) => TrapFired?.Invoke(value);

    public void RefreshCellControlBonuses() => _bonuses.ForEach(bonus => bonus.RefreshAmount());

    public bool HasControlBonuses => _bonuses.Count > 0;

    /// <summary>What its sign says: nothing on free land.</summary>
    public string GetRentText() => Building is { Level: >= 0 } ? Formatter.MoneyToShortString(GetCurrentRent()) : "";

    public void UpdateRent() => CurrentRentChanged?.Invoke(GetRentText());

    internal void AddBonuses(Map map) =>
        _bonuses.AddRange(CellData.CellControlBonusArray.Select(bonus => new CellControlBonus(bonus, this, map)));

    internal void SetOwner(Player? owner)
    {
        var before = _owner;
        _owner = owner;
        foreach (var bonus in _bonuses)
        {
            if (before != null)
                bonus.UnbindBonus(before);
            if (owner != null)
                bonus.BindBonusDistinct(owner);
        }
        before?.BonusesHolder.TryUpdateDynamicBonus(CellControlBonusType.ModifyCellRentDynamic, this);
        OwnerChanged?.Invoke(this, owner, before);
    }

    internal void SetLevel(int level)
    {
        if (Building!.Level == level)
            return;
        Building.Level = level;
        if (level < 0)
            BlackoutDuration = 0;
        else if (BlackoutDuration > 0)
            BlackAndWhiteChanged?.Invoke(true);
        UpdateRent();
    }
}
