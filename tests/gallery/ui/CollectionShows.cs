/*
 * Shows the player's dice, pawns, backgrounds, emoji, boards and avatars, by two routes. ShowDice
 * and ShowTiles lay out controls by hand on the bare stage and take their item definitions from
 * the context that PeopleShows.Open returns. The others start a Company of one, whose script runs
 * once the player stands in his menu and asks the window manager for the window directly, with no
 * button pressed.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>What the player can wear, and where he chooses it.</summary>
static class CollectionShows
{
    /// <summary>They rest, rise, fall and rest again.</summary>
    [Showcase("dice-preview", At = [1, 2.15, 2.4, 2.6, 2.85, 3.05, 3.2, 3.6])]
    static void ShowDice(SceneObject root)
    {
        Kit.Sea(root);
        var dice = PeopleShows.Open(root).Context.Get<DiceSet>()!;
        // Each die takes a column 640 wide. The surface starts at 40 and is 600 wide, so its
        // middle is 340, where the preview goes. Raising the surface by its Foot share of 300
        // brings that point of it to the preview's y of 640.
        foreach (var (i, id) in new[] { "dice_04_01", "dice_01_01", "dice_25_01" }.Index())
        {
            Kit.Surface(root, new PierLook()).Place(40 + i * 640, 640 - 300 * PierLook.Foot, 600, 300);
            var preview = SelectedDicePreview.Add(root, 84).Place(340 + i * 640, 640);
            preview.SetDefinition(dice.GetDefinitionOrDefault(id));
        }
    }

    /// <summary>In the whole game, with some dice from chests.</summary>
    [Showcase("dice-collection", At = [7])]
    static void ShowDiceCollection(SceneObject root) =>
        Company.Open(root, 1, company => company.Do(0, game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndChooseDice)));

    [Showcase("pawn-collection", At = [7])]
    static void ShowPawns(SceneObject root) =>
        Company.Open(root, 1, company => company.Do(0, game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndChooseCharacter)));

    [Showcase("background-collection", At = [7])]
    static void ShowBackgrounds(SceneObject root) =>
        Company.Open(root, 1, company => company.Do(0, game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndBoardBackgrounds)));

    [Showcase("emoji-collection", At = [7, 7.5, 8, 8.5, 9])]
    static void ShowEmoji(SceneObject root) =>
        Company.Open(root, 1, company => company.Do(0, game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndChooseSmile3D)));

    /// <summary>Its tabs stand below the board.</summary>
    [Showcase("board-looks", At = [7])]
    static void ShowBoardLooks(SceneObject root) =>
        Company.Open(root, 1, company => company.Do(0, game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndMapCustomization)));

    [Showcase("avatar", At = [7])]
    static void ShowAvatars(SceneObject root) =>
        Company.Open(root, 1, company => company.Do(0, game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndSelectAvatar)));

    /// <summary>All ways to stand to a thing, of all kinds: worn, his, packed, new, not his.</summary>
    [Showcase("collection-grid", At = [1])]
    static void ShowTiles(SceneObject root)
    {
        Kit.Sea(root);
        var services = new Entity(PeopleShows.Open(root).Context);
        var grid = CollectionGrid.Add(root, TileShape.Usual, "All things", "Only mine", hasFilters: true).Place(28, 136, 1180, 916);
        grid.OnInfoButtonClick = grid.Try = static _ => { };
        // Four kinds of seven make 28 items, the total that ShowCount is given below; a set with
        // fewer than seven would shift all that follows.
        IItemDefinition[] items =
        [
            .. services.CharacterSet.Definitions.Take(7),
            .. services.DiceSet.Definitions.Take(7),
            .. services.BackgroundSet.Definitions.Take(7),
            .. services.Smiles3DSet.Definitions.Take(7),
        ];
        // Adding i / 7 makes each kind begin with status 0 again: item 7 gives (7 + 1) % 4 = 0,
        // item 14 gives 16 % 4 = 0. So each row of seven runs 0, 1, 2, 3, 0, 1, 2. Items 1, 6, 11,
        // 16, 21 and 26 are new.
        grid.Show([
            .. items.Select(
                (item, i) =>
                    new AggregatedItemInfo(
                        services.ResourceManager,
                        item,
                        (IItemWithAvaliableProperty)item,
                        () => (ItemStatus)((i + i / 7) % 4),
                        i % 9
                    )
                    {
                        IsNew = i % 5 == 1,
                    }
            ),
        ]);
        grid.ShowCount(21, 28);
        // Counting from zero, this is the tenth tile found, so it needs the grid to be filled
        // first.
        root.GetAllInChildren<Item>().ElementAt(9).Held(ControlState.Hover);
    }
}
