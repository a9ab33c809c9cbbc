namespace Mercavia;

/// <summary>A resort or an obelisk: bought once. Its level is the number of its kind that one side owns, less one.</summary>
/// <param name="count">How many of its kind the map has.</param>
public sealed class SimpleResort(CellData data, int count) : BuildingBase(data.GetControllBonusLevelSettings(count))
{
    public override bool IsHotel => false;
    public override bool CanSabotage => false;

    public override int GetPriceToUpgrade(int from, int to) => Levels.Max(level => level.Price);
}
