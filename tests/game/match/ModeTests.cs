/*
 * Checks how match settings and a board map survive being turned into text and back.
 * GameModeSettings is written by ToTable into a small dictionary, mostly of dotted strings, and
 * read back by its constructor or by UpdateByTable, which must cope with damaged text. MapConfig
 * is read from JSON, copied, written again and asked by FindFault for a mistake in its cells. The
 * tests share no state, so their order does not matter.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Match;

public class ModeTests
{
    [Fact]
    public void A_mode_comes_back_out_of_the_rooms_properties()
    {
        var mode = new GameModeSettings();
        // The whole table is compared, so a changed default or one more key fails here.
        Assert.Equal(
            new Dictionary<string, object?>
            {
                ["C0"] = 0,
                ["C1"] = "0.0.0.0",
                ["C2"] = "3.60.0.0.0",
                ["C3"] = "ClassicMap.CardsConfig_Classic.RulesConfig_Classic.GameViewConfig_Classic",
            },
            mode.ToTable()
        );

        mode.ModeWithBet = mode.League = mode.ModeTwoWithTwo = true;
        mode.TimeMode = GameTimeMode.LongGame;
        (mode.BetIndex, mode.BetValue) = (2, 5000);
        mode.AddModification("deckPath", "Other");
        // A second value under the same key must not throw; which of the two is kept is not
        // checked.
        mode.AddModification("deckPath", "Later");
        mode.AddModification("C7", true);
        var table = mode.ToTable();
        Assert.Equal("True", table["C7"]);
        table.Remove("C7");
        Assert.Equal(table, new GameModeSettings(table).ToTable());
    }

    [Fact]
    public void Bad_pieces_leave_their_field_and_bad_texts_leave_all()
    {
        var mode = new GameModeSettings();
        // An empty piece leaves its own field alone while its neighbours are still read: in C3 the
        // empty first piece keeps ClassicMap, and the second sets Custom_Deck.
        mode.UpdateByTable(
            new Dictionary<string, object?>
            {
                ["C0"] = "3",
                ["C1"] = "2.1.0.0",
                ["C2"] = "1.30.x.1.",
                ["C3"] = ".Custom_Deck..",
            }
        );
        Assert.Equal((RoomState.InProgress, false, true), (mode.CurrentRoomState, mode.ModeWithBet, mode.ModeWithFriend));
        Assert.Equal(
            (GadgetsMode.GadgetsQuick, GameTimeMode.QuickGame, 1, 0),
            (mode.GadgetsMode, mode.TimeMode, mode.BetIndex, mode.BetValue)
        );
        Assert.Equal(
            ("ClassicMap", "Custom_Deck", true),
            (mode.MapSettings.TableName, mode.MapSettings.DeckName, mode.MapSettings.IsCustomMap)
        );
        // Four pieces where C2 has five, so the text is dropped whole and BetIndex stays 1 instead
        // of becoming 9.
        mode.UpdateByTable(new Dictionary<string, object?> { ["C2"] = "0.60.0.9" });
        Assert.Equal(1, mode.BetIndex);
        // Here the count is right, so only the unknown 9 and 99 are passed over, and the fourth
        // piece still sets BetIndex to 2.
        mode.UpdateByTable(new Dictionary<string, object?> { ["C2"] = "9.99.0.2.0" });
        Assert.Equal((GadgetsMode.GadgetsQuick, GameTimeMode.QuickGame, 2), (mode.GadgetsMode, mode.TimeMode, mode.BetIndex));
    }

    [Fact]
    public void Maps_keep_their_stored_names_and_are_checked()
    {
        using var world = new World();
        const string Json = """
            {"_cellsArray": [
              {"_metaPosition": {"X": 1}, "_cellData": {"_cellId": 0, "_cellType": 1, "_nextCellsArray": [1], "_passRewardsArray": [{"_rewardType": 1}]}},
              {"_cellData": {"_cellId": 1, "_nextCellsArray": [0], "_levelSettingsArray": [{"_price": 100, "_rent": 12.5}], "_repurchaseMultiplier": 0,
                "_trapSettings": {"_trapDuration": 3, "_trapReleaseCost": 5}, "_cellControlBonusArray": [{"_bonusType": 1, "_bonusMult": 0.5}]}}]}
            """;
        var map = world.Assets.Json.Read<MapConfig>(Json);
        Assert.Null(map.FindFault());
        var city = map.CreateCopy().AllCells[1].CellData;
        Assert.Equal(
            (100, 12.5, 0f, 3),
            (city.LevelSettingsArray[0].Price, city.LevelSettingsArray[0].Rent, city.RepurchaseMultiplier, city.TrapSettings.TrapDuration)
        );
        Assert.Equal(.5f, city.CellControlBonusArray[0].BonusMult);
        Assert.Contains("\"_cellNameLocalizationKey\"", world.Assets.Json.Write(map));

        city.CellId = 31;
        city.SetCellType(CellType.City);
        Assert.Equal((CellSuit.Suit8, BuildingsGroup.BottomRightSecond), (city.SuitId, city.DecorationType));
        // The map has only cells 0 and 1, so 2 names none. The fault is put into map itself, not
        // into the copy changed above.
        map.AllCells[1].CellData.NextCellsArray = [2];
        Assert.Equal("Cell 1: it leads nowhere.", map.FindFault());
    }
}
