namespace Mercavia;

/// <summary>What stands on a cell that can be owned. Level -1 is an empty plot, 0 bought land.</summary>
public abstract class Building(IReadOnlyList<LevelSetting> levels)
{
    protected IReadOnlyList<LevelSetting> Levels { get; } = levels;

    public int Level { get; internal set; } = -1;

    public int MaxLevel => Levels.Count - 1;

    public abstract bool IsHotel { get; }

    /// <summary>Earthquakes can hit it, shields can save it.</summary>
    public bool IsDestroyable => !IsHotel;

    public abstract bool CanSabotage { get; }

    /// <summary>Rent at the present level, before anything changes it.</summary>
    public double CurrentRent => GetRent(Level);

    public double GetRent(int level) => level < 0 ? 0 : Levels[level].Rent;

    /// <summary>What the levels above the present one cost, up to a target.</summary>
    public int GetPriceToUpgrade(int target) => GetPriceToUpgrade(Level, target);

    /// <summary>What the levels above one cost, up to another.</summary>
    public abstract int GetPriceToUpgrade(int from, int to);

    /// <summary>What was paid for all that stands here, and what the bank gives for it.</summary>
    public int SellPrice => GetPriceToUpgrade(-1, Level);

    /// <param name="price">The largest number when it can't be bought out.</param>
    public virtual RepurchaseOptions TryGetPriceToRepurchase(out int price)
    {
        price = int.MaxValue;
        return RepurchaseOptions.UnavailableOther;
    }
}

/// <summary>A city or an Alice room: built up level by level. The last level of a city is its hotel, which nobody can take away.</summary>
public sealed class SimpleCity(CellData data) : Building(data.LevelSettingsArray)
{
    public override bool IsHotel => Level >= MaxLevel;
    public override bool CanSabotage => !IsHotel;

    public override int GetPriceToUpgrade(int from, int to)
    {
        int price = 0;
        for (int level = from + 1; level <= to && level <= MaxLevel; level++)
            price += Levels[level].Price;
        return price;
    }

    public override RepurchaseOptions TryGetPriceToRepurchase(out int price)
    {
        if (IsHotel)
            return base.TryGetPriceToRepurchase(out price);
        price = (int)(data.RepurchaseMultiplier * SellPrice);
        return RepurchaseOptions.Available;
    }
}

/// <summary>A resort or an obelisk: bought once. Its level is the number of its kind that one side owns, less one.</summary>
/// <param name="count">How many of its kind the map has.</param>
public sealed class SimpleResort(CellData data, int count) : Building(LevelsOf(data, count))
{
    public override bool IsHotel => false;
    public override bool CanSabotage => false;

    public override int GetPriceToUpgrade(int from, int to) => Levels.Max(level => level.Price);

    static LevelSetting[] LevelsOf(CellData data, int count)
    {
        var first = data.LevelSettingsArray[0];
        return [.. Enumerable.Range(0, count).Select(level => new LevelSetting(first.Price, first.Rent * Math.Pow(data.RentControlBonusMultiplier, level)))];
    }
}
