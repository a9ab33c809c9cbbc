/*
 * Builds the settings of a match in memory, so that a test can play without a board from the
 * game's assets. Classic picks the types of 32 cells and hands them to Ring, which takes any list
 * of types; Make turns each type and its position into a full cell. Rules and Times stand apart
 * from the board and give the rules and the durations.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Match;

/// <summary>Small boards to play on. The start comes first, and each cell leads to the next.</summary>
public static class TestMaps
{
    /// <summary>The usual ring of 32 cells.</summary>
    public static MapConfig Classic() =>
        Ring([
            .. Enumerable
                .Range(0, 32)
                .Select(i =>
                    i switch
                    {
                        0 => CellType.Start,
                        8 => CellType.Island,
                        16 => CellType.Tournament,
                        24 => CellType.TravelNextTurn,
                        12 or 20 or 28 => CellType.Chance,
                        30 => CellType.Tax,
                        4 or 10 or 18 or 26 => CellType.Resort,
                        _ => CellType.City,
                    }
                ),
        ]);

    /// <summary>
    /// A type's position becomes the id of its cell, so a test can name a cell by its place among
    /// the arguments, counted from 0.
    /// </summary>
    public static MapConfig Ring(params CellType[] types) => new(types.Select((type, i) => new RawCellData(Make(type, i, types.Length))));

    static CellData Make(CellType type, int id, int count)
    {
        // Prices differ from cell to cell: cell 5 gets 150,000, and .2 of that, 30,000, as the
        // second figure of its first level.
        int price = 100_000 + 10_000 * id;
        var cell = new CellData
        {
            CellId = id,
            NextCellsArray = [(id + 1) % count],
            LineId = id * 4 / count + 1,
            PassRewardEntries = type == CellType.Start ? [new CellPassRewardEntry(CellPassRewardType.LapsCounterIncrease)] : [],
            LevelSettingsArray =
                type.IsUpgradableBuildingCell()
                    ?
                    [
                        new(price, price * .2),
                        new(price, price * .7),
                        new(price, price * 1.5),
                        new(price, price * 2.5),
                        new(price * 2, price * 5),
                    ]
                : type.IsNotUpgradableBuildingCell() ? [new(200_000, 50_000)]
                : [],
            RentControlBonusMultiplier = 2,
            TaxSettings = new TaxSettings(.1f),
            TrapSettings = new TrapSettings(2, 100_000),
            TournamentSettings = new TournamentSettings(50_000, 1),
            TravelSettings = new TravelSettings(50_000),
        };
        cell.SetCellType(type);
        return cell;
    }

    public static RulesConfig Rules() =>
        new()
        {
            ThrowDiceRules = [ThrowDiceRule.ThrowDiceAgainIfEquals, ThrowDiceRule.SendPlayerToJailIfTooManyEquals],
            MapModifyRules = [MapModifyRule.Festivales],
            WinConditions = Enum.GetValues<WinConditionType>(),
        };

    public static GameConfig Times(World world) =>
        world.Assets.Json.Read<GameConfig>(
            """{"_levels": {"NormalGame": {"MatchDurationInSeconds": 1800, "TurnDurationInSeconds": 60}}}"""
        );
}
