namespace Mercavia;

/// <summary>A city or an Alice room: built up level by level. The last level of a city is its hotel, which nobody can take away.</summary>
public sealed class SimpleCity(CellData data) : BuildingBase(data.LevelSettingsArray)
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

    public override RepurchaseOptions TryGetPriceToRepurchase(int level, out int price)
    {
        if (level >= MaxLevel)
            return base.TryGetPriceToRepurchase(level, out price);
        price = (int)(data.RepurchaseMultiplier * GetPriceToUpgrade(-1, level));
        return RepurchaseOptions.Available;
    }
}
