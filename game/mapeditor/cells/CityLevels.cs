namespace Mercavia;

/// <summary>What makers of boards set of a city: the price of each level, and what it adds to the rent.</summary>
public sealed class CityLevels(CellData cell)
{
    public int Count => cell.LevelSettingsArray.Count;

    public int GetPrice(int level) => cell.LevelSettingsArray[level].Price;

    public int GetRent(int level) =>
        (int)(cell.LevelSettingsArray[level].Rent - (level == 0 ? 0 : cell.LevelSettingsArray[level - 1].Rent));

    public void SetPrice(int level, int price) =>
        cell.LevelSettingsArray = [.. cell.LevelSettingsArray.Select((old, i) => i == level ? new LevelSetting(price, old.Rent) : old)];

    /// <summary>All higher levels bring as much more, as far as a board may ask for the rent of the highest.</summary>
    public void SetRent(int level, int rent)
    {
        double room = RulesText.MaxMoney - cell.LevelSettingsArray.Skip(level).Max(old => old.Rent);
        double more = Math.Min(rent - GetRent(level), room);
        cell.LevelSettingsArray =
        [
            .. cell.LevelSettingsArray.Select((old, i) => i < level ? old : new LevelSetting(old.Price, Math.Max(old.Rent + more, 0))),
        ];
    }
}
