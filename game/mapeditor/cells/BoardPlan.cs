using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// What all boards have in common: their shape, what can stand where, and sums that money can hold. Rules, bots and views rely on it, so a
/// board from elsewhere is held against it before anybody plays there.
/// </summary>
static class BoardPlan
{
    const int LongestName = 100,
        MostBonuses = 4,
        MostUses = 100;

    /// <summary>For one price; a match begins with a million.</summary>
    const int MostMoney = RulesText.MaxMoney;

    const float MostTimes = 10;

    /// <summary>What makes a map no board to play on, for the log; null when nothing does.</summary>
    public static string? FindFault(World world, MapConfig map)
    {
        if (map.FindFault() is { } fault)
            return fault;
        var plan = world.Assets.Load<MapConfig>("match/maps/ClassicMap")!;
        if (map.CellsCount != plan.CellsCount)
            return $"A board has {plan.CellsCount} cells, not {map.CellsCount}.";
        for (int i = 0; i < plan.CellsCount; i++)
            if (FindFault(map.AllCells[i].CellData, plan.AllCells[i].CellData) is { } wrong)
                return $"Cell {i}: {wrong}";
        return null;
    }

    static string? FindFault(CellData cell, CellData place)
    {
        if (!CellKinds.Exists(place.CellType, new CellKind(cell.CellType, cell.CellSkin)))
            return $"{cell.CellType} of {cell.CellSkin} has no place there.";
        var usual = place.Copy();
        usual.SetCellType(cell.CellType);
        if (
            !cell.NextCellsArray.SequenceEqual(usual.NextCellsArray)
            || !cell.PassRewardEntries.SequenceEqual(usual.PassRewardEntries)
            || !cell.LandRewardEntries.SequenceEqual(usual.LandRewardEntries)
            || (cell.LineId, cell.SuitId, cell.DecorationType) != (usual.LineId, usual.SuitId, usual.DecorationType)
        )
            return "it doesn't fit in with the others.";
        if (!IsSoundName(cell.CellNameLocalizationKey) || !IsSoundName(cell.OverridenCellName))
            return "its name is too long.";
        if (cell.CellType.IsBuilding() && cell.LevelSettingsArray.Count != LevelsOf(cell.CellType))
            return $"it has {cell.LevelSettingsArray.Count} building levels.";
        if (
            cell.LevelSettingsArray.Any(level => level.Price > MostMoney || level.Rent > MostMoney)
            || cell.RepurchaseMultiplier > MostTimes
            || cell.RentControlBonusMultiplier > MostTimes
            || cell.TournamentSettings.TournamentBonus > MostTimes
            || cell.TournamentSettings.TournamentPrice > MostMoney
            || cell.TrapSettings.TrapReleaseCost > MostMoney
            || cell.TravelSettings.TravelPrice > MostMoney
        )
            return "it costs or brings too much.";
        return cell.CellControlBonusArray.Count <= MostBonuses && cell.CellControlBonusArray.All(IsSound) ? null : "it has an odd bonus.";
    }

    static bool IsSoundName(LocaleKey name) => name.ToString().Length <= LongestName;

    static int LevelsOf(CellType type) =>
        type switch
        {
            CellType.City => 5,
            CellType.AliceRoom => 4,
            _ => 1,
        };

    // Nobody is paid for paying.
    static bool IsSound(CellBonusSettings bonus) =>
        Enum.IsDefined(bonus.BonusType)
        && bonus.IsValid
        && bonus.MaxAmount <= MostUses
        && bonus.BonusAdd is >= -MostMoney and <= MostMoney
        && bonus.BonusMult is >= -1 and <= MostTimes;
}
