/*
 * Puts items, bundles, chests and the exchange office on show in their preview windows. The item
 * showcases go through Open, which builds a stage with PeopleShows, looks the definition up by ID
 * with Find and hands it to a window. The chest contents, the task prize and the exchange office
 * need a running game, so they start one with Company.Open and pass it steps that act on the game
 * at index 0. The exchange showcases build on one another: Exchange first runs Choose, and Choose
 * calls Enter.
 */
using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Gallery;

/// <summary>Things to look at before one owns them.</summary>
static class PreviewShows
{
    static void Open(SceneObject root, string id)
    {
        Kit.Sea(root);
        var stage = PeopleShows.Open(root);
        stage.Windows.Show(new ItemPreview(Find(stage, id)));
    }

    /// <summary>
    /// Asks the tile factory first, then the building skins, then the money skins, and takes the
    /// first answer that isn't null. The ID has to be in one of the three, because the last lookup
    /// is asserted and not checked. The cast gives the ?? chain a common type, as the sets have
    /// definitions of different types.
    /// </summary>
    static IItemDefinition Find(Stage stage, string id) =>
        stage.Context.Get<SkinIndicatorFactory>()!.GetDefinition(id)
        ?? (IItemDefinition?)stage.Context.GetBuildingsSkinsSet().GetDefinition(id)
        ?? stage.Context.GetMoneySkinsSet().GetDefinition(id)!;

    [Showcase("item-preview-pawn", At = [1, 1.5, 1.8, 2.1])]
    static void Pawn(SceneObject root) => Open(root, "character_02_05");

    [Showcase("item-preview-dice", At = [1, 2.6])]
    static void Dice(SceneObject root) => Open(root, "dice_23_03");

    [Showcase("item-preview-emoji", At = [.6, .9, 1.3, 1.7])]
    static void Emoji(SceneObject root) => Open(root, "emoji_01_10");

    [Showcase("item-preview-thrown", At = [.35, .9, 1.5, 1.75])]
    static void Thrown(SceneObject root) => Open(root, "373");

    [Showcase("item-preview-buildings", At = [.6, 4])]
    static void Buildings(SceneObject root) => Open(root, "buildings_01_02");

    [Showcase("item-preview-money", At = [.6, 4])]
    static void Money(SceneObject root) => Open(root, "money_01_02");

    [Showcase("item-preview-background", At = [1])]
    static void Background(SceneObject root) => Open(root, "background_01_07");

    [Showcase("item-preview-chest", At = [1])]
    static void Chest(SceneObject root) => Open(root, "2501");

    [Showcase("chests", At = [1])]
    static void Chests(SceneObject root)
    {
        const int Columns = 11;
        Kit.Sea(root);
        var stage = PeopleShows.Open(root);
        var tiles = stage.Context.Get<SkinIndicatorFactory>()!;
        foreach (var (i, chest) in stage.Context.Get<LootboxSet>()!.Definitions.Index())
        {
            var thing = tiles.Describe(chest);
            // Integer division gives the row and the remainder gives the column: chest 12 stands
            // in column 1 of row 1, at x = 28 + 171 = 199 and y = 28 + 210 = 238. Eleven columns
            // end at 28 + 10 * 171 + 156 = 1894.
            Kit.Item(root, thing).Place(28 + i % Columns * 171, 28 + i / Columns * 210, 156, 164).Foot.OnWater().Content = thing
                .Story!()
                .Name;
        }
    }

    /// <summary>What the first place of a week brings.</summary>
    [Showcase("items-preview", At = [1])]
    static void Prizes(SceneObject root)
    {
        Kit.Sea(root);
        // Currencies and items share one dictionary, keyed by ID, with the amount as the value.
        var prizes = new Dictionary<string, ulong>
        {
            ["gold"] = 100,
            ["chips"] = 250_000,
            ["103"] = 3,
            ["character_02_05"] = 1,
            ["dice_23_03"] = 1,
        };
        PeopleShows.Open(root).Windows.Show(new ItemsPreview(prizes, "Prizes"));
    }

    /// <summary>In the whole game, which asks the backend what is inside.</summary>
    [Showcase("lootbox-preview", At = [3])]
    static void Content(SceneObject root) => Company.Open(root, 1, company => Show(company, "2501"));

    [Showcase("lootbox-preview-many", At = [3])]
    static void Legends(SceneObject root) => Company.Open(root, 1, company => Show(company, "103"));

    /// <summary>What somebody gets for all his tasks.</summary>
    [Showcase("prize-preview", At = [3])]
    static void Prize(SceneObject root) => Company.Open(root, 1, static company => company.Do(0, static game =>
            {
                // The content is made inside the step because it needs the BackendStore of the
                // running game.
                Reward[] prizes = [new("201", 1), new("chips", 500), new("tournamentTickets", 1)];
                var content = new LootboxExternalSettings(prizes, game.BackendStore);
                game.LobbyUIManager.Show(new StackContentPreview("All tasks done", Engine.Emoji.WrappedGift, content, Count: 2));
            }));

    /// <summary>
    /// Looks the chest up in the running game's own manager, so it has to happen within Do. The ID
    /// must be known there, as the result is asserted.
    /// </summary>
    static Wait Show(Company company, string chest) =>
        company.Do(0, game => game.LobbyUIManager.Show(new LootboxPreview(game.LootboxesManager.GetDefinition(chest)!)));

    /// <summary>A new player has nothing to give yet.</summary>
    [Showcase("exchange-empty", At = [3])]
    static void ShowEmptyOffice(SceneObject root) => Company.Open(root, 1, Enter);

    [Showcase("exchange-office", At = [4])]
    static void ShowOffice(SceneObject root) => Company.Open(root, 1, Choose);

    /// <summary>He has his ticket, and the office is closed for some hours.</summary>
    [Showcase("exchange-done", At = [4, 4.5, 5, 8])]
    static void ShowClosedOffice(SceneObject root) => Company.Open(root, 1, Exchange);

    static Wait Enter(Company company) => company.Do(0, static game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndExchange));

    static IEnumerator Choose(Company company)
    {
        // The gifts come before Enter, so the window opens for a player who already has something
        // to exchange.
        yield return company.Give(
            0,
            new()
            {
                ["101"] = 12,
                ["201"] = 4,
                ["601"] = 6,
                ["901"] = 3,
                ["401"] = 1,
                ["102"] = 2,
                ["103"] = 1,
            }
        );
        yield return Enter(company);
        for (int i = 0; i < 5; i++)
        {
            // Raises the first counter for i = 0, 1 and 2 and the second for i = 3 and 4, which
            // leaves them 3 and 2 higher. As a local of the loop body it is captured anew in each
            // round.
            int stack = i / 3;
            // Searches the top scenes again for each step. ElementAt throws when there are fewer
            // counters than the index needs, so two of them must exist by the fourth round.
            yield return company.Do(0, game =>
                game.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Counter>()).ElementAt(stack).Value++
            );
        }
    }

    static IEnumerator Exchange(Company company)
    {
        // Yielding the routine lets the whole choice finish before the exchange button is pressed.
        yield return Choose(company);
        yield return company.Press(0, "exchange_btn_change");
        // Leaves time between the exchange and the next press, which needs its button to be there.
        yield return Wait.Seconds(1);
        yield return company.Press(0, "notifications_btn_take");
    }
}
