namespace Mercavia;

/// <summary>What stands on a cell that can be owned. Level -1 is an empty plot, 0 bought land.</summary>
public abstract class BuildingBase(IReadOnlyList<LevelSetting> levels)
{
    protected IReadOnlyList<LevelSetting> Levels { get; } = levels;

    public int Level { get; internal set; } = -1;

    public int MaxLevel => Levels.Count - 1;

    public abstract bool IsHotel { get; }

    /// <summary>Earthquakes can hit it, shields can save it.</summary>
    public bool IsDestroyable => !IsHotel;

    public abstract bool CanSabotage { get; }

    /// <summary>Rent at the present level, before anything changes it.</summary>
    public double GetCurrentRent() => GetRent(Level);

    public double GetRent(int level) => level < 0 ? 0 : Levels[level].Rent;

    /// <summary>What the levels above the present one cost, up to a target.</summary>
    public int GetPriceToUpgrade(int target) => GetPriceToUpgrade(Level, target);

    /// <summary>What the levels above one cost, up to another.</summary>
    public abstract int GetPriceToUpgrade(int from, int to);

    /// <summary>What was paid for all that stands here, and what the bank gives for it.</summary>
    public int GetSellPrice() => GetPriceToUpgrade(-1, Level);

    /// <param name="price">The largest number when it can't be bought out.</param>
    public RepurchaseOptions TryGetPriceToRepurchase(out int price) => TryGetPriceToRepurchase(Level, out price);

    /// <summary>What an opponent would have to pay for it, were it built up to a level.</summary>
    /// <inheritdoc cref="TryGetPriceToRepurchase(out int)"/>
    public virtual RepurchaseOptions TryGetPriceToRepurchase(int level, out int price)
    {
        price = int.MaxValue;
        return RepurchaseOptions.UnavailableOther;
    }
}
