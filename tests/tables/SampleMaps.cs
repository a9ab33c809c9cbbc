/*
 * Makes boards for tests, from faithful copies of the game's own to random and broken ones. Load
 * is the start of them all: Mixed and Resorts change its cells by rule, while Invent changes them
 * by chance, lets Fiddle alter cards, rules and special cells, and turns the result into text that
 * Spoil may damage. Lay puts a finished board into a mode. What is random comes from the caller's
 * Random alone, so adding or moving a draw changes every board that follows from the same seed.
 */
using Mercavia.Engine;
using Newtonsoft.Json.Linq;

namespace Mercavia.Tests.MapEditor;

/// <summary>Boards as players might make them.</summary>
public static class SampleMaps
{
    /// <summary>
    /// Values that Spoil puts in place of others: wrong types, negative and huge numbers, empty
    /// containers. The null entry becomes a JSON null there.
    /// </summary>
    static readonly JToken?[] Oddities =
    [
        null,
        -1,
        0,
        1,
        2,
        7,
        100,
        10_000_000,
        int.MaxValue,
        1e300,
        "",
        "x",
        true,
        new JArray(),
        new JObject(),
    ];

    /// <summary>One of the game's own, to change at will.</summary>
    public static UserMapData Load(World world, string board = "Classic")
    {
        // The board's name is part of three resource names: "Classic" loads "ClassicMap",
        // "RulesConfig_Classic" and "CardsConfig_Classic".
        var resources = new MapResourcesProcessor(world);
        return new UserMapData(
            resources.LoadMapConfig(board + "Map")!,
            resources.LoadRulesConfig("RulesConfig_" + board)!,
            resources.LoadCardsConfig("CardsConfig_" + board)!
        ).CreateCopy();
    }

    /// <summary>A classic board on which each corner and side shows another theme.</summary>
    public static UserMapData Mixed(World world)
    {
        var map = Load(world);
        foreach (var cell in map.MapConfig.AllCells.Select(raw => raw.CellData))
        {
            // The side's number modulo 3 picks the skin, so a cell with LineId 4 gets skin 1.
            var kinds = CellKinds.For(cell.CellType).Where(kind => kind.Skin == (CellSkin)(cell.LineId % 3)).ToArray();
            // A cell keeps its type if that skin has it. Otherwise it becomes the skin's first
            // kind that isn't a city, except for chance and tax cells, which stay as they were.
            if (kinds.Any(kind => kind.Type == cell.CellType))
                CellKinds.Change(world, cell, kinds.First(kind => kind.Type == cell.CellType));
            else if (cell.CellType is not (CellType.Chance or CellType.Tax))
                CellKinds.Change(world, cell, kinds.First(kind => kind.Type != CellType.City));
        }
        return map;
    }

    /// <summary>A classic board with as many resorts as one can have, or fewer.</summary>
    public static UserMapData Resorts(World world, int count = 28)
    {
        var map = Load(world);
        // Only cells that may become a classic resort are counted, in the order of AllCells. With
        // a count of 3 the first three such cells change; with 0 none does.
        foreach (
            var cell in map
                .MapConfig.AllCells.Select(raw => raw.CellData)
                .Where(cell => CellKinds.For(cell.CellType).Contains(new(CellType.Resort, CellSkin.Classic)))
                .Take(count)
        )
            CellKinds.Change(world, cell, new CellKind(CellType.Resort, CellSkin.Classic));
        return map;
    }

    /// <summary>
    /// Changes the given mode in place: its map settings are updated, and the packed board goes
    /// into MadeBoard.
    /// </summary>
    public static void Lay(World world, GameModeSettings mode, UserMapData map)
    {
        mode.MapSettings.UpdateMapSettings(new CustomMapSerializedData(""));
        mode.MadeBoard = UserGeneratedContentMap.Pack(world, map);
    }

    /// <summary>The text of a board that chance has made: any cells, prices out of all proportion, and now and then plain nonsense.</summary>
    public static string Invent(World world, Random random)
    {
        var map = Load(world);
        // Drawn once for the whole board, so some boards hardly change and others almost entirely.
        double share = random.NextDouble();
        foreach (var cell in map.MapConfig.AllCells.Select(raw => raw.CellData))
        {
            // Draws from the kinds that CellKinds offers for this cell's present type.
            if (random.NextDouble() < share)
                CellKinds.Change(world, cell, random.GetItems([.. CellKinds.For(cell.CellType)], 1)[0]);
            // Half as likely as a new kind: a share of .6 gives new prices to about 30 percent of
            // cells. The number of levels stays, and each level draws its two prices separately.
            if (random.NextDouble() < share * .5)
                cell.LevelSettingsArray = [.. cell.LevelSettingsArray.Select(_ => new LevelSetting(Price(), Price()))];
        }
        int Price() => random.GetItems([0, 1, 50_000, 1_000_000, 10_000_000], 1)[0];
        Fiddle(world, map, random);
        string text = UserGeneratedContentMap.SerializeJson(world, map);
        return random.Next(2) == 0 ? text : Spoil(text, random);
    }

    /// <summary>Sets cards, rules and special cells as the editor can, up to its ends.</summary>
    static void Fiddle(World world, UserMapData map, Random random)
    {
        bool Toss() => random.Next(2) == 0;
        if (Toss())
        {
            // The chance of each catalog card to be taken: 0 leaves no cards at all, 1 takes the
            // whole catalog.
            double share = random.GetItems([0, .05, .5, 1], 1)[0];
            map.CardsConfig.Entries =
            [
                .. world
                    .Assets.Load<CardsCatalog>("match/CardsCatalog")!
                    .Entries.Where(_ => random.NextDouble() < share)
                    .Select(card => new CardInfo(card.Deck, card.CardType, 1)),
            ];
        }
        if (Toss())
        {
            var (rules, settings) = (map.RulesConfig, map.RulesConfig.GeneralSettings);
            // Winning by the others' bankruptcy is kept wherever the board has it, and costs no
            // toss; each other condition stays or goes by one.
            rules.WinConditions = [.. rules.WinConditions.Where(win => win == WinConditionType.OthersHaveBankrupted || Toss())];
            // May leave no rule at all.
            rules.ThrowDiceRules = [.. rules.ThrowDiceRules.Where(_ => Toss())];
            settings.PlayerStartingMoney = random.GetItems([100_000u, 1_000_000u, 3_000_000u], 1)[0];
            settings.PlayersLapMoney = random.GetItems([0u, 150_000u, 500_000u], 1)[0];
            (settings.FestivalCount, settings.MaxTournamentModifier) = (random.Next(11), (uint)random.Next(11));
            (settings.CanJailedPlayersReceiveRent, settings.CanCardsForcePay) = (Toss(), Toss());
            (settings.CanBotsBuild, settings.CanBuildHotelsDirectly) = (Toss(), Toss());
        }
        if (Toss())
            foreach (var cell in map.MapConfig.AllCells.Select(raw => raw.CellData))
            {
                // From 1 to 9, with an amount of either 0 or 10,000,000.
                cell.TrapSettings = new TrapSettings(random.Next(1, 10), (uint)random.Next(2) * 10_000_000);
                // From 0 to .5 in hundredths.
                cell.TaxSettings = new TaxSettings(random.Next(51) / 100f);
                cell.TravelSettings = new TravelSettings((uint)random.Next(2) * 10_000_000);
                // The bonus is carried over, since the whole settings object is replaced.
                cell.TournamentSettings = new TournamentSettings(
                    (uint)random.Next(2) * 10_000_000,
                    cell.TournamentSettings.TournamentBonus
                );
                // From 1 to 10 in quarters: 4 / 4 up to 40 / 4. The next one runs from 1 to 3 in
                // tenths.
                cell.RepurchaseMultiplier = random.Next(4, 41) / 4f;
                cell.RentControlBonusMultiplier = 1 + random.Next(21) / 10f;
            }
    }

    /// <summary>Replaces a few values of a board's text by any others.</summary>
    static string Spoil(string text, Random random)
    {
        // The text is JSON whose first three properties hold JSON again, as strings. Each is
        // parsed, changed and written back as a string, so both layers still parse and only values
        // are wrong.
        var parts = JObject.Parse(text);
        // One to three rounds. A round that meets a config without values is used up, so the text
        // can come out with nothing replaced.
        for (int i = random.Next(1, 4); i > 0; i--)
        {
            var part = parts.Properties().ElementAt(random.Next(3));
            var config = JObject.Parse((string)part.Value!);
            var leaves = config.Descendants().OfType<JValue>().ToArray();
            // There may be no cards.
            if (leaves.Length == 0)
                continue;
            // A token belongs to one parent, so a clone goes in and the shared table stays out of
            // the board's tree.
            leaves[random.Next(leaves.Length)].Replace(Oddities[random.Next(Oddities.Length)]?.DeepClone() ?? JValue.CreateNull());
            part.Value = config.ToString();
        }
        return parts.ToString();
    }
}
