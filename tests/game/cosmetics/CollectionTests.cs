/*
 * Checks the windows in which a player looks at and wears cosmetic items: dice, pawns, emojis and
 * board looks. The tests open a window through the lobby, click tiles by item id, and compare the
 * provider's selection, which is what he wears, with the preview, which may show something he
 * doesn't own. Tiles is read anew at each use, because the grid reuses its tiles. One test grants
 * an item through a cloud function registered here; the last ones step the animation of dice and
 * their end effects.
 */
using System.Numerics;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Cosmetics;

public sealed class CollectionTests : IDisposable
{
    /// <summary>
    /// A die he doesn't own at first but is given in a test, and one he can wear from the
    /// beginning.
    /// </summary>
    const string Velvet = "dice_04_01",
        Lagoon = "dice_01_02";

    readonly BackendService _backend = new();
    readonly GameRun _run;

    /// <summary>
    /// Has to happen before a test calls test.find; a static constructor does it once for the
    /// class.
    /// </summary>
    static CollectionTests() => CloudFunctions.Register(typeof(CollectionTests));

    public CollectionTests()
    {
        _run = new GameRun(new InProcessConnection(_backend));
        _run.Until(() => _run.IsReady);
    }

    public void Dispose()
    {
        _run.Dispose();
        _backend.Dispose();
    }

    /// <summary>
    /// Runs on the backend and grants one piece of the named item to the calling player.
    /// </summary>
    [CloudFunction("test.find")]
    static void Find(BackendCall call, string item) => call.Grant(new Dictionary<string, int> { [item] = 1 }, "found");

    ISelectedItemsProvider Dice => _run.Services.SelectedDiceProvider;

    /// <summary>
    /// Tiles that rest in the pool are left out, and the order is that of the list, not of the
    /// scene.
    /// </summary>
    ItemView[] Tiles => [.. All<ItemView>().Where(tile => tile.IsUsing).OrderBy(tile => tile.CurrentIndex)];

    IEnumerable<T> All<T>()
        where T : Component => _run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<T>());

    /// <summary>
    /// Steps once after opening, so that the grid has filled its tiles.
    /// </summary>
    void Open(LogicAtomWindowLobby window = LogicAtomWindowLobby.WndChooseDice)
    {
        _run.World.Do(() => _run.Services.LobbyUIManager.ShowWindow(window));
        _run.World.Step(.1);
    }

    void Click(string id) =>
        _run.World.Do(() => Tiles.Single(tile => tile.CachedData.Definition.ItemId == id).Object.GetInChildren<Item>()!.Click());

    DiceDefinition? Shown => All<SelectedDicePreview>().Single().Definition;

    [Fact]
    public void What_is_his_is_worn_at_once_and_the_rest_only_shown()
    {
        Open();
        Assert.Equal(("0", "0"), (Dice.Selection[0], Shown!.ItemId));
        Click(Lagoon);
        Assert.Equal((Lagoon, Lagoon), (Dice.Selection[0], Shown!.ItemId));
        // Wearing another die changes the marks but not the order of the tiles.
        Assert.Equal([ItemStatus.Available, ItemStatus.Selected], Tiles.Take(2).Select(tile => tile.CachedData.Status));
        Click("dice_02_01");
        // The preview changes alone; the selection stays on the die he owns.
        Assert.Equal((Lagoon, "dice_02_01"), (Dice.Selection[0], Shown!.ItemId));
        Assert.Contains(All<Engine.Text>(), text => text.Content.StartsWith("These dice aren't yours yet"));
    }

    [Fact]
    public void What_a_chest_gave_is_new_until_he_has_seen_it_and_worn_when_it_is_unpacked()
    {
        bool isFound = false;
        _run.World.Do(() =>
            _run.Services.GameService.ExecuteCloudScript(
                new CloudScript<string, Nothing>("test.find").WithPayload(Velvet).OnSuccess(() => isFound = true)
            )
        );
        _run.Until(() => isFound);
        // The grant happened on the backend; the player's inventory here learns of it by asking.
        _run.World.Do(() => _run.Services.PlayerInventoryService.RequestUpdatedData(null, null));
        _run.Until(() => _run.Services.PlayerInventoryService.GetItemsQuantity(Velvet) == 1);
        Open();
        var first = Tiles[0].CachedData;
        // A fresh gift comes first in the list and is still packed, hence deactivated.
        Assert.Equal((Velvet, ItemStatus.Deactivated, true), (first.Definition.ItemId, first.Status, first.IsNew));

        Click(Velvet);
        // Clicking a packed item asks first; it is unpacked and worn after yes.
        _run.Until(() => _run.Buttons.Contains("gui_btn_yes"));
        _run.Press("gui_btn_yes");
        _run.Until(() => Dice.IsSelected(Velvet));
        Assert.Equal((ItemStatus.Selected, 1), (Tiles[0].CachedData.Status, Tiles[0].CachedData.Quantity));

        _run.World.Do(() => _run.Services.LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndChooseDice));
        Open();
        // Having seen the item once removes the mark, but just when the window is opened again.
        Assert.DoesNotContain(Tiles, tile => tile.CachedData.IsNew);
    }

    [Fact]
    public void Sets_and_what_is_not_his_can_be_hidden()
    {
        Open();
        _run.Press("skins_txt_filter_header");
        _run.World.Step(1);
        // The first one holds all that is free.
        _run.World.Do(() => All<UISkinFilterView>().Single(filter => filter.CurrentIndex == 0).Object.GetInChildren<TileButton>()!.Click());
        // The click alone marks the set; the list is compared after applying.
        _run.Press("skins_btn_filter_apply");
        _run.World.Step(1);
        // With the free set hidden, the list begins with a die he doesn't own.
        Assert.Equal("dice_02_01", Tiles[0].CachedData.Definition.ItemId);
        // Now what isn't his is hidden too, and since what he owns is in the hidden set, nothing
        // is left.
        _run.World.Do(() => All<CollectionGrid>().Single().Object.GetInChildren<Toggle>()!.OnSubmit());
        _run.World.Step(.1);
        Assert.Empty(Tiles);

        _run.World.Do(() => _run.Services.LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndChooseDice));
        Open();
        // Both choices outlast the closing of the window.
        Assert.Empty(Tiles);
        _run.Press("skins_txt_filter_show");
        _run.World.Step(.1);
        Assert.Equal("0", Tiles[0].CachedData.Definition.ItemId);
    }

    [Fact]
    public void The_tile_that_is_pointed_at_tells_more()
    {
        Open();
        // The fourth tile, whose inner button opens the preview.
        var tile = Tiles[3].Object.GetInChildren<Item>()!;
        // The tile is pointed at before its inner button, as a real mouse would enter it.
        Point(tile);
        Point(tile.Object.GetAllInChildren<TileButton>().Single(button => button != tile));
        // Press and release lie in separate steps, so that the game sees both changes.
        _run.World.Input.Mouse.Left.Set(true);
        _run.World.Step(.05);
        _run.World.Input.Mouse.Left.Set(false);
        _run.World.Step(.05);
        Assert.True(_run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndItemPreview));
        // The click on the inner button must not count as a click on the tile, which would wear
        // the die.
        Assert.Equal("0", Dice.Selection[0]);

        void Point(Selectable control)
        {
            // Opposite corners give the middle of the control, which the camera turns into a pixel
            // for the mouse.
            var corners = control.Rect.WorldCorners;
            var pixel = _run.World.Camera.ToScreen(new Vector3((corners[0] + corners[2]) / 2, 0));
            _run.World.Input.Mouse.MoveTo(new Vector2(pixel.X, pixel.Y));
            _run.World.Step(.05);
        }
    }

    [Fact]
    public void A_pawn_goes_into_the_chosen_place_of_the_party()
    {
        // Gives the last place a known pawn, so the whole party can be compared below.
        _run.World.Do(() => _run.Services.SelectedCharactersProvider.TrySelect(3, "character_01_01"));
        Open(LogicAtomWindowLobby.WndChooseCharacter);
        // No place is chosen yet, so the click gives a hint and changes nothing.
        Click("character_01_04");
        Assert.Contains(All<Engine.Text>(), text => text.Content == "Choose a place in your party first.");
        Assert.False(_run.Services.SelectedCharactersProvider.IsSelected("character_01_04"));
        // Index 2 is the third place, the one that alone changes in the party compared below.
        _run.World.Do(() => All<CollectionSlot>().ElementAt(2).Clicked.Raise());
        Click("character_01_04");
        Assert.Equal(
            ["character_01_01", "character_01_02", "character_01_04", "character_01_01"],
            _run.Services.SelectedCharactersProvider.Selection
        );
        Assert.Equal("character_01_04", All<SelectedCharacterPreview>().Single().Definition!.ItemId);
        // The pawn put in last also becomes the shown icon.
        Assert.Equal("character_01_04", _run.Services.CharacterIconIdProvider.GetCurrentIconId());
    }

    [Fact]
    public void An_emoji_can_be_tried_without_wearing_it()
    {
        Open(LogicAtomWindowLobby.WndChooseSmile3D);
        string worn = _run.Services.SelectedSmile3DProvider.Selection[0];
        // An emoji he can't wear, so that trying it is clearly different from selecting it.
        var other = Tiles.First(tile => !tile.CachedData.IsAvailable);
        _run.World.Do(() => other.Try!(other.CachedData));
        // Four seconds let the emoji play, in which an error would be written.
        for (int i = 0; i < 40; i++)
            _run.World.Step(.1);
        Assert.Equal(other.CachedData.Definition.ItemId, All<SelectedSmile3DPreview>().Single().Definition!.ItemId);
        Assert.Equal(worn, _run.Services.SelectedSmile3DProvider.Selection[0]);
        Assert.DoesNotContain(_run.Lines, line => line.Kind is LogKind.Error or LogKind.Exception);
    }

    [Fact]
    public void A_board_has_a_tab_for_each_thing_that_it_wears()
    {
        Open(LogicAtomWindowLobby.WndMapCustomization);
        Assert.Equal("money_01_01", Tiles[0].CachedData.Definition.ItemId);
        // Until here the window shows money; the first tab switches the same grid to backgrounds.
        _run.World.Do(() => All<BoardLooksTab>().First().Button.Click());
        _run.World.Step(.1);
        var (worn, other) = (Tiles[0].CachedData, Tiles[1].CachedData);
        Assert.Equal((ItemStatus.Selected, ItemStatus.Missing), (worn.Status, other.Status));
        // A missing background is previewed while the worn one stays selected.
        Click(other.Definition.ItemId);
        Assert.Equal(other.Definition, All<SelectedMapItemPreview<BackgroundDefinition>>().Single().Definition);
        Assert.Equal([worn.Definition.ItemId], _run.Services.SelectedBackgroundProvider.Selection);
        _run.World.Do(() => _run.Services.LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndMapCustomization));
        _run.World.Step(1);
        // After closing, no tile may remain in use.
        Assert.Empty(Tiles);
    }

    [Fact]
    public void A_collection_can_be_a_tab_of_another_window()
    {
        _run.World.Do(() =>
        {
            var window = new SceneObject(_run.World, "Window").AddRect("Tab");
            // Place makes the collection build itself inside the given object instead of a window
            // of its own.
            var tab = new UIBackgroundsCollectionController(_run.Context) { Place = window };
            ((IWindow<LogicAtomWindowLobby>)tab).Initialize(_run.Services.LobbyUIManager.UIBinder);
            Assert.NotNull(window.GetInChildren<CollectionGrid>());
            tab.Visibility!.Hide();
            // While hidden, the tab has no grid to be found.
            Assert.Null(window.GetInChildren<CollectionGrid>());
            tab.Close();
            // The host window survives, but nothing of the tab is left in it.
            Assert.Empty(window.Children);
        });
    }

    [Fact]
    public void Figures_that_come_where_a_die_lands_begin_anew_each_time()
    {
        Open();
        // Limited to the die in the preview, as other views of dice may exist in the scene.
        var die = All<DieView>().First(die => die.Object.GetInParents<SelectedDicePreview>() != null);
        Skeleton figure = null!;
        _run.World.Do(() =>
        {
            var template = new Template("Figures", root =>
            {
                // Kept outside the template, so that the test can look at the figure that the
                // effect really uses.
                figure = root.AddChild("Figure").Add<Skeleton>();
                // The clip lasts 5 seconds, far longer than the test steps, so it can't end by
                // itself.
                figure.Figure = new Figure().Add(new AnimationClip("animation").Lasting(5));
                var group = figure.Object.Add<SortingGroup>();
                root.Add(
                    new DieEndSkeletonEffect
                    {
                        Skeletons = [figure],
                        SortingGroups = [group],
                        SortingOrderOffsets = [3],
                    }
                );
            });
            die.SetSortingOrder("UI", 7);
            die.SetEndEffect(template);
            // Setting the effect prepares the figure but doesn't show it yet.
            Assert.False(figure.Object.ActiveInHierarchy);
            die.PlayEndEffect();
        });
        // The die's order 7 plus the figure's offset 3.
        Assert.Equal(10, figure.Object.Get<SortingGroup>()!.Order);
        _run.World.Step(.5);
        Assert.Equal(.5f, figure.Current!.Time, .1f);
        // Played again in mid-course, the clip must start from 0 and not go on from .5.
        _run.World.Do(die.PlayEndEffect);
        Assert.Equal(0, figure.Current!.Time, .1f);
        _run.World.Do(die.StopEndEffect);
        Assert.False(figure.Object.ActiveInHierarchy);
    }

    [Fact]
    public void The_dice_rest_for_two_seconds_and_fly_for_one()
    {
        Open();
        var die = All<DieView>().First(die => die.Object.GetInParents<SelectedDicePreview>() != null);
        float ground = die.Transform.Position.Y;
        // Steps on from wherever the last call ended, so the times below add up.
        float HeightAfter(double seconds)
        {
            for (; seconds > 0; seconds -= .05)
                _run.World.Step(.05);
            return die.Transform.Position.Y - ground;
        }
        // Still at rest before 2 seconds have passed.
        Assert.Equal(0, HeightAfter(1.7), .01f);
        // About 2.3 seconds in all, in the middle of the flight.
        Assert.True(HeightAfter(.6) > 100);
        // About 3.8 seconds: the flight ended near 3, and the next rest lasts until about 5.
        Assert.Equal(0, HeightAfter(1.5), .01f);
    }
}
