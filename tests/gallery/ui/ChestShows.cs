/*
 * Shows the inventory, single chests, the history and the opening of chests. The first three run
 * in a company of one player: routines give him goods, wait for that, and then open a window in
 * his lobby. The openings need no company: Open puts a menu and a stage under the root and hands
 * the window a chest with prizes already chosen.
 */
using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Gallery;

/// <summary>Chests that are opened, and all else that lies in the inventory.</summary>
static class ChestShows
{
    /// <summary>
    /// Counts by id, shared by the inventory, the chest windows and the history. Other code here
    /// relies on some of them: Spare presses character_25_02, of which there are three, and Lootbox
    /// and FreeLootbox show the chests 102 and 2501.
    /// </summary>
    static readonly Dictionary<string, int> Goods = new()
    {
        ["102"] = 2,
        ["2501"] = 12,
        ["601"] = 3,
        ["901"] = 1,
        ["4801"] = 2,
        ["gold"] = 100,
        ["character_02_05"] = 1,
        ["character_25_02"] = 3,
        ["character_25_03"] = 1,
        ["character_45_08"] = 1,
        ["dice_23_03"] = 1,
        ["dice_02_05"] = 2,
        ["emoji_01_10"] = 1,
        ["emoji_01_03"] = 1,
        ["background_01_07"] = 2,
        ["booster_double"] = 14,
        ["booster_chance"] = 5,
    };

    /// <summary>
    /// The goods are given before the window opens, so it finds them there from the start.
    /// </summary>
    static IEnumerator Enter(Company company, Dictionary<string, int> goods)
    {
        yield return company.Give(0, goods);
        yield return company.Do(0, static game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndInventory));
    }

    /// <summary>
    /// Shows a chest before it is opened. Its id must have a definition, since the result is used
    /// unchecked.
    /// </summary>
    static IEnumerator Show(Company company, string chest)
    {
        yield return company.Give(0, Goods);
        yield return company.Do(0, game => game.LobbyUIManager.Show(new OwnedLootbox(game.LootboxesManager.GetDefinition(chest)!)));
    }

    [Showcase("inventory", At = [4])]
    static void Inventory(SceneObject root) => Company.Open(root, 1, static company => Enter(company, Goods));

    [Showcase("inventory-empty", At = [4])]
    static void EmptyInventory(SceneObject root) => Company.Open(root, 1, static company => Enter(company, []));

    /// <summary>Somebody has more of a piece than he needs.</summary>
    [Showcase("inventory-spare", At = [4, 6])]
    static void Spare(SceneObject root) => Company.Open(root, 1, static company => OfferSpare(company));

    static IEnumerator OfferSpare(Company company)
    {
        yield return Enter(company, Goods);
        // Gives the window time to build its items, for the press has to find one of them.
        yield return Wait.Seconds(1);
        yield return company.Press(0, control => control is Item { Thing.Id: "character_25_02" });
        // Holds the second press back until the player's clock is past 4.5, between the two
        // moments of the showcase: 4 has the chosen piece, 6 what comes of the exchange.
        yield return Wait.Until(() => company[0].World.Clock.RealTime > 4.5);
        yield return company.Press(0, "inventory_btn_to_stardust");
    }

    [Showcase("lootbox", At = [4])]
    static void Lootbox(SceneObject root) => Company.Open(root, 1, static company => Show(company, "102"));

    [Showcase("lootbox-free", At = [4])]
    static void FreeLootbox(SceneObject root) => Company.Open(root, 1, static company => Show(company, "2501"));

    [Showcase("lootbox-sources", At = [3])]
    static void Sources(SceneObject root) =>
        Company.Open(root, 1, static company =>
            company.Do(0, static game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndLootboxInstructions))
        );

    [Showcase("history", At = [4])]
    static void History(SceneObject root) => Company.Open(root, 1, static company => ShowHistory(company));

    [Showcase("history-items", At = [4])]
    static void ItemHistory(SceneObject root) => Company.Open(root, 1, static company => ShowHistory(company, 2));

    static IEnumerator ShowHistory(Company company, int tab = 0)
    {
        // Given one after the other, since a dictionary holds a key only once; this way the chips
        // come as three changes and not as one sum.
        foreach (int chips in (int[])[9000, 1500, 45_000])
            yield return company.Give(0, new() { ["chips"] = chips });
        yield return company.Give(0, Goods);
        yield return company.Do(0, static game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndBalanceHistory));
        // The tabs exist only once the window stands. The last ones found are taken, and Last
        // fails if there are none.
        yield return Wait.Seconds(.5);
        yield return company.Do(0, game => game.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Tabs>()).Last().Selected = tab);
    }

    /// <summary>The lid jumps, things come out by their rarity, the finest last. Some the player has already.</summary>
    [Showcase("chest-opening", At = [.2, .5, .7, 1.3, 1.6, 2.1, 2.9, 3.4, 4.2, 6])]
    static void OpenMany(SceneObject root) =>
        Open(
            root,
            "2501",
            new("chips", 500),
            new("chips", 500),
            new("character_25_02", 1, 10),
            new("stardust", 20),
            new("booster_double", 2),
            new("background_01_07", 1),
            new("dice_23_03", 1, 60),
            new("character_25_06", 1)
        );

    /// <summary>
    /// Chest 103 isn't among the Goods and needn't be: an opening asks only for the chest's
    /// definition, not for one that the player owns.
    /// </summary>
    [Showcase("chest-opening-one", At = [.3, 1.1, 1.6, 3])]
    static void OpenOne(SceneObject root) => Open(root, "103", new LootboxPrize("character_02_06", 1));

    /// <summary>There was nothing new in it.</summary>
    [Showcase("chest-opening-spare", At = [1.8, 2.2, 3])]
    static void OpenSpare(SceneObject root) => Open(root, "601", new LootboxPrize("dice_06_02", 1, 10));

    /// <summary>
    /// The prizes come from the caller and aren't drawn, so a showcase has the same ones whenever
    /// it runs. The definition is looked up in the stage's context, which is why the stage has to
    /// be there first.
    /// </summary>
    static void Open(SceneObject root, string chest, params LootboxPrize[] prizes)
    {
        SampleMenu.Begin(root, "Inventory");
        var stage = PeopleShows.Open(root);
        stage.Windows.Show(new OpenedLootboxes(stage.Context.Get<LootboxSet>()!.GetDefinition(chest)!, prizes));
    }
}
