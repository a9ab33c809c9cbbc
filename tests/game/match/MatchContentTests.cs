/*
 * Checks the content that a match is loaded with: map, cards, rules and times. Each test creates a
 * TestGame, lets MatchContentLoader load some GameModeSettings inside game.Do, and judges the
 * result and, where it matters, the log. One test walks through the board of each CellSkin; the
 * others pass in names and rule texts that a room could make up, and expect the usual content
 * wherever these are not accepted.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Match;

public sealed class MatchContentTests
{
    /// <summary>
    /// Each value of the enum is a case, so a new skin fails here until it has its map, cards and
    /// rules under the names that Names builds.
    /// </summary>
    public static TheoryData<CellSkin> Boards => [.. Enum.GetValues<CellSkin>()];

    static MapSettings Names(CellSkin board) =>
        new($"{board}Map", $"CardsConfig_{board}", $"RulesConfig_{board}", $"GameViewConfig_{board}");

    /// <summary>A board as its players read it, and prices that make sense to them.</summary>
    [Theory, MemberData(nameof(Boards))]
    public void A_board_is_whole(CellSkin board)
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var content = MatchContentLoader.Load(game.World, new GameModeSettings(mapSettings: Names(board)));
            var texts = game.World.Assets.Json.Read<Dictionary<string, string>>(game.World.Assets.Load<string>("texts/en-EN")!);
            var cells = content.Map.AllCells.Select(cell => cell.CellData).ToArray();
            Assert.Null(content.Map.FindFault());
            Assert.Equal(32, cells.Length);
            foreach (var cell in cells)
            {
                // The cells form one ring: cell 31 leads to (31 + 1) % 32 = 0.
                Assert.Equal([(cell.CellId + 1) % 32], cell.NextCellsArray);
                // Sides have eight cells and count from 1: cell 7 is on side 1, cell 8 on side 2.
                Assert.Equal(cell.CellId / 8 + 1, cell.LineId);
                Assert.Equal(board, cell.CellSkin);
                Assert.Contains(cell.CellNameLocalizationKey.Value!, texts);
                // Setting the type again on a copy gives the suit and decoration that go with it,
                // and leaves the loaded cell as it was.
                var usual = cell.Copy();
                usual.SetCellType(cell.CellType);
                Assert.Equal((usual.SuitId, usual.DecorationType), (cell.SuitId, cell.DecorationType));
                int levels = cell.CellType switch
                {
                    CellType.City => 5,
                    CellType.AliceRoom => 4,
                    CellType.Resort or CellType.Obelisk => 1,
                    _ => 0,
                };
                Assert.Equal(levels, cell.LevelSettingsArray.Count);
                // A level may cost as much as the one before, but its rent must be higher.
                Assert.True(IsRising(cell.LevelSettingsArray.Select(level => (double)level.Price), orEqual: true));
                Assert.True(IsRising(cell.LevelSettingsArray.Select(level => level.Rent)));
            }
            // Each suit costs and earns more than the one before.
            var suits = cells.Where(cell => cell.CellType == CellType.City).GroupBy(cell => cell.SuitId).ToArray();
            // GroupBy keeps the order in which suits first appear on the board, so the rise is
            // checked along the lap.
            Assert.Equal(8, suits.Length);
            Assert.True(IsRising(suits.Select(suit => suit.Average(cell => cell.LevelSettingsArray.Sum(level => level.Price)))));
            Assert.True(IsRising(suits.Select(suit => suit.Average(cell => cell.LevelSettingsArray[^1].Rent))));
            // Without these nobody would leave his first lap, and no light go on again.
            Assert.Contains(cells[0].PassRewardEntries, reward => reward.RewardType == CellPassRewardType.LapsCounterIncrease);
            var rewards = cells.SelectMany(cell => cell.PassRewardEntries);
            Assert.Contains(rewards, reward => reward is { RewardType: CellPassRewardType.DecrementBlackout, RewardQuantity: > 0 });

            var obelisks = game.World.Assets.Load<ObelisksConfig>("ObelisksConfig")!;
            foreach (var bonus in cells.SelectMany(cell => cell.CellControlBonusArray))
            {
                Assert.True(bonus.IsValid);
                Assert.Equal(bonus, obelisks.GetObeliskDataByBonus(bonus.BonusType)!.CellControlBonus);
            }
            foreach (var (_, _, look) in content.CardsCatalog.Entries)
            {
                Assert.Contains(look.CardNameLocaleKey.Value!, texts);
                Assert.Contains(look.CardDescriptionLocaleKey.Value!, texts);
                Assert.NotNull(game.World.Assets.Load<Sprite>(look.CardIcon!));
            }
            Assert.NotEmpty(new CardsDeckFactory(content.CardsCatalog, new(1)).Create(content.Cards, static _ => true));
            // A turn lasts at least 12 seconds and at most a thirtieth of the match: in a match of
            // 60 minutes, no more than 2.
            foreach (var mode in Enum.GetValues<GameTimeMode>())
                Assert.InRange(
                    content.Times.GetTurnDuration(mode).TotalMinutes,
                    .2,
                    content.Times.GetMatchDuration(mode).TotalMinutes / 30
                );
        });
        // Missing cards or assets may only be logged and not thrown, so the log is searched as
        // well.
        Assert.DoesNotContain(game.Lines, line => line.Contains("No card") || line.Contains("There is no"));
    }

    /// <summary>
    /// Compares each value with the next, so an empty or single list passes. 1, 1, 2 rises only
    /// with orEqual.
    /// </summary>
    static bool IsRising(IEnumerable<double> values, bool orEqual = false) =>
        values.Zip(values.Skip(1)).All(pair => pair.First < pair.Second || orEqual && pair.First == pair.Second);

    /// <summary>
    /// The mode starts with Fantasy names, which the modifications then override. Unknown names,
    /// names of another kind of asset and paths must be refused; the last case names real classic
    /// content and is not.
    /// </summary>
    [Theory]
    [InlineData("NoMap", "", "", true)]
    [InlineData("RulesConfig_Classic", "", "", true)]
    [InlineData("../maps/FantasyMap", "", "", true)]
    [InlineData("/etc/passwd", "", "", true)]
    [InlineData("ClassicMap", "RulesConfig_None", "", true)]
    [InlineData("ClassicMap", "RulesConfig_Classic", "CardsCatalog", true)]
    [InlineData("ClassicMap", "RulesConfig_Classic", "CardsConfig_Classic", false)]
    public void Names_that_a_room_invents_give_the_classic_board(string map, string rules, string deck, bool isRefused)
    {
        using var game = new TestGame();
        var mode = new GameModeSettings(mapSettings: new MapSettings("FantasyMap", "CardsConfig_Fantasy", "RulesConfig_Fantasy", ""));
        mode.AddModification("tablePath", map);
        mode.AddModification("rulesPath", rules);
        mode.AddModification("deckPath", deck);
        game.Do(() =>
        {
            var content = MatchContentLoader.Load(game.World, mode);
            Assert.Equal("ClassicMap", content.Map.Name);
            // An empty name leaves the Fantasy choice in place. A given one ends as classic,
            // either because it says so or because it was refused.
            Assert.Equal(rules.Length > 0 ? "RulesConfig_Classic" : "RulesConfig_Fantasy", content.Rules.Name);
            Assert.Equal(deck.Length > 0 ? "CardsConfig_Classic" : "CardsConfig_Fantasy", content.Cards.Name);
        });
        Assert.Equal(isRefused, game.Lines.Exists(line => line.Contains("refused")));
    }

    /// <summary>
    /// The refused texts are missing, too short, out of range or zero where a number is needed.
    /// They leave the usual rules in force instead of failing the load.
    /// </summary>
    [Theory]
    [InlineData(null, false), InlineData("", false), InlineData("3.11.15.700000.0.5.2.0", true), InlineData("0.0.0.1.0.0.0.0", true)]
    [InlineData("3.11.15.0.0.5.2.0", false), InlineData("3.11.15.700000.0.99.2.0", false), InlineData("3.11.15.-1.0.5.2.0", false)]
    [InlineData("3.11.15.700000", false), InlineData("4294967295.4294967295.9.9.9.9.9.4294967295", false)]
    public void Only_a_private_table_plays_by_chosen_rules_and_only_by_sound_ones(string? text, bool isTaken)
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var usual = MatchContentLoader.Load(game.World, new GameModeSettings()).Rules;
            var chosen = MatchContentLoader.Load(game.World, new GameModeSettings { ChosenRules = text }).Rules;
            Assert.Equal(isTaken, chosen != usual);
            // The last one left always wins, and what was read can be said again.
            Assert.Contains(WinConditionType.OthersHaveBankrupted, chosen.WinConditions);
            // Writing, reading and writing again must give the same text, for the usual rules as
            // well as for chosen ones.
            Assert.Equal(RulesText.Write(chosen), RulesText.Write(RulesText.Read(usual, RulesText.Write(chosen))));
            // Reading builds settings of its own, so chosen rules can't change the usual ones that
            // other matches get.
            Assert.NotSame(usual.GeneralSettings, RulesText.Read(usual, RulesText.Write(usual)).GeneralSettings);
            // With a bet even a sound text is ignored, and the very same rules object comes back.
            Assert.Same(usual, MatchContentLoader.Load(game.World, new GameModeSettings { ModeWithBet = true, ChosenRules = text }).Rules);
        });
    }
}
