/*
 * Plays the map editor from the main menu: boards are chosen, changed, saved, tried out, deleted
 * and found again after a restart. Open brings a guest into the editor, Pick and Change work on
 * one cell of the board, and Find looks up components in his scenes. Tests that start a game again
 * give both games the same DataFolder, which is how saved and unsaved work gets from one to the
 * other. What touches the game's objects directly mostly goes through World.Do, while Press and
 * WaitFor are called from outside it.
 */
using Mercavia.Engine;
using Mercavia.Tests.App;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Tests.MapEditor;

/// <summary>Players make boards, in the whole game.</summary>
public sealed class MapEditorTests : LobbyTests
{
    /// <summary>
    /// Names of the buttons' objects, which are their text keys. Press and Find both go by them.
    /// </summary>
    const string Save = "editor_settings_txt_button_save",
        TryOut = "editor_settings_txt_button_test_map";

    /// <summary>
    /// Serves as the position among the cell views and as the id in the map's data, so both have to
    /// name the same cell. Change expects a city there.
    /// </summary>
    const int Cell = 6;

    /// <summary>
    /// Follows one board from the first choice over saving and a restart to a trial match and back.
    /// The room made by Change and the long game set in the quick settings must both turn up in
    /// that match.
    /// </summary>
    [Fact]
    public void A_board_is_made_kept_and_played()
    {
        using var folder = new DataFolder();
        var maker = Invite(folder.Path);
        Open(maker);
        // A new maker has to choose a board to start from. After the restart below this press is
        // missing, because the editor opens with the saved board.
        Press(maker, control => control is Choice);
        Change(maker);
        Press(maker, Save);
        // The slot appears only after the save has been answered. The save button then goes dead,
        // which shows that nothing is left to save.
        Assert.True(WaitFor(() => maker.Game.UserMapManager.MapSlots.Count == 1, 10), Describe(maker));
        // How long it's played belongs to it, too.
        Assert.True(WaitFor(() => !Find<TileButton>(maker, Save).First().Interactable, 5));
        Press(maker, "quick_settings_txt_header");
        Wait(1);
        // The third tab, counted from 0, is the long game that the match is checked for further
        // down. Changing it must wake the save button again, or the next press would find nothing
        // to do.
        maker.World.Do(() => Find<UIMapQuickSettingsView>(maker).Single().Object.GetInChildren<Tabs>()!.SwitchToTab(2));
        maker.World.Do(() => maker.Game.LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndMapQuickSettings));
        Press(maker, Save);
        Assert.True(WaitFor(() => !Find<TileButton>(maker, Save).First().Interactable, 5));

        Lose(maker);
        maker = Invite(folder.Path);
        Open(maker);
        // The server's clock is hours ahead of this machine's.
        maker.World.Do(() => maker.Game.TimeProvider.Sync(maker.Game.TimeProvider.GetTime().AddHours(3).ToUnixTimestamp()));
        Press(maker, TryOut);
        Assert.True(WaitFor(() => maker.Game.StartupManager.GamePlayManager?.BoardManager != null, 60), Describe(maker));
        var board = maker.Game.StartupManager.GamePlayManager!.BoardManager;
        var cell = board.Map.GetCellById(Cell)!.CellData;
        // The last slider was set to 5, which makes 5,000 of the price. The remainder leaves out
        // the hundred thousands, so 5,000 and 205,000 would both pass.
        Assert.Equal((CellType.AliceRoom, 5_000), (cell.CellType, cell.LevelSettingsArray[0].Price % 100_000));
        Assert.Equal(GameTimeMode.LongGame, maker.Game.StartupManager.CurrentRoomSettings!.GameModeSettings.TimeMode);
        // The match's time is known only when play has begun. The progress shown may differ from
        // the full duration by one minute at most; a clock three hours off would miss it by 180.
        Assert.True(WaitFor(() => board.PlayedTime.Now != null, 200), Describe(maker));
        Assert.Equal(board.PlayedTime.Duration.TotalMinutes, board.TimeProgress.Value.TotalMinutes, 1d);

        maker.World.Do(() => maker.Game.StartupManager.LeaveGame(GameState.Exit));
        // Leaving a trial match leads back to the editor and not to the menu, so home has to be
        // pressed as well.
        Assert.True(WaitFor(() => IsOpen(maker) && !maker.IsPlaying, 30), Describe(maker));
        Press(maker, "gui_btn_home");
        Assert.True(WaitFor(() => maker.IsInMenu, 20), Describe(maker));
    }

    [Fact]
    public void What_isn_t_saved_is_there_again_until_its_maker_gives_it_up()
    {
        using var folder = new DataFolder();
        var maker = Invite(folder.Path);
        Open(maker);
        Press(maker, control => control is Choice);
        Change(maker);
        // Leaves the editor time to put the unsaved change into the folder before the game is
        // lost.
        Wait(3);
        Lose(maker);

        maker = Invite(folder.Path);
        Open(maker);
        Pick(maker, Cell);
        Assert.True(WaitFor(() => Find<EditCellDataCity>(maker).Any(), 5), Describe(maker));
        // Set by Change before the game was lost. It can only come from the folder, since the
        // board was never saved.
        Assert.Equal(5, Find<SumSliders>(maker).First().Object.GetAllInChildren<Slider>().Last().Value);
        // Back closes the cell, then asks, and stays in doubt.
        for (int i = 0; i < 2; i++)
        {
            maker.World.Do(() => maker.Game.LobbyUIManager.EscapeTopWindow());
            Wait(1);
            Assert.True(IsOpen(maker));
        }
        // Yes gives the draft up. The next visit therefore begins with the choice of a board
        // again, as for somebody new.
        Press(maker, "gui_btn_yes");
        Assert.True(WaitFor(() => maker.IsInMenu, 20), Describe(maker));
        Open(maker);
        Assert.True(WaitFor(() => maker.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndMapEditorLoadPreset), 5));
    }

    /// <summary>
    /// The number picks the board and also seeds the random choices, so a failing run can be
    /// repeated exactly.
    /// </summary>
    [Theory]
    [InlineData(0), InlineData(1), InlineData(2)]
    public void Looking_at_cells_and_rules_changes_nothing(int theme)
    {
        var maker = OpenCell();
        maker.World.Do(() =>
        {
            var random = new Random(theme);
            // The changes below are made to a copy, which keeps them out of the game's own boards.
            var map = UserMapData.Of(maker.World, maker.Game.MapPresetProvider.Definitions.ElementAt(theme)).CreateCopy();
            CellData[] cells = [.. map.MapConfig.AllCells.Select(cell => cell.CellData)];
            foreach (var cell in cells.Where(_ => random.Next(2) == 0))
                CellKinds.Change(maker.World, cell, random.GetItems([.. CellKinds.For(cell.CellType)], 1)[0]);
            // Files may hold what no slider can stand at.
            foreach (var cell in cells.Where(_ => random.Next(4) == 0))
            {
                (cell.RepurchaseMultiplier, cell.RentControlBonusMultiplier) = (.6f, 1.234f);
                (cell.TrapSettings, cell.TaxSettings) = (new TrapSettings(12, 1_234), new TaxSettings(.123f));
            }
            map.RulesConfig.GeneralSettings.PlayerStartingMoney = 1_234_567;
            // Splitting the JSON at each cell's id gives about one piece per cell, so that
            // differences can be counted and not just noticed.
            string[] Read() => UserGeneratedContentMap.SerializeJson(maker.World, map).Split("_cellId");
            string[] before = Read();

            // Shows random cells 400 times, switching tabs and pressing the level buttons as it
            // goes. A control that writes its rounded value back when it is merely filled would
            // change the odd numbers set above, such as 1,234 or .123, and so be caught.
            var panel = Find<UIMapEditorCellSettingsPanelView>(maker).Single();
            for (int i = 0; i < 400; i++)
            {
                panel.Show(random.GetItems(cells, 1)[0], map);
                foreach (var tabs in panel.Object.GetAllInChildren<Tabs>())
                    tabs.SwitchToTab(random.Next(tabs.Count));
                foreach (
                    var level in panel
                        .Object.GetAllInChildren<EditCellDataCity>()
                        .SelectMany(page => page.Object.GetAllInChildren<TileButton>())
                )
                    level.Clicked.Raise();
            }
            maker.Game.LobbyUIManager.Show(new MapRules(map));
            Assert.Equal(before, Read());

            // What is set changes one cell, and that at once.
            panel.Show(cells.First(cell => cell.CellType == CellType.City), map);
            panel.Object.GetInChildren<Slider>()!.Value++;
            Assert.Equal(1, before.Zip(Read()).Count(cell => cell.First != cell.Second));
        });
    }

    [Fact]
    public void Sums_stay_in_sight_from_cell_to_cell_and_cards_come_back_as_they_were()
    {
        var maker = OpenCell();
        maker.World.Do(() =>
        {
            var map = UserMapData.Of(maker.World, maker.Game.MapPresetProvider.Definitions.First()).CreateCopy();
            var panel = Find<UIMapEditorCellSettingsPanelView>(maker).Single();
            // Shows the first cell of a type and returns its page. The board needs at least one
            // cell of that type, or First throws.
            T Show<T>(CellType type)
                where T : BaseEditCellData
            {
                panel.Show(map.MapConfig.AllCells.Select(cell => cell.CellData).First(cell => cell.CellType == type), map);
                return panel.Object.GetInChildren<T>()!;
            }
            Show<EditCellDataCity>(CellType.City).Sums!.Selected = 1;
            Show<EditCellDataChance>(CellType.Chance);
            // A chance cell was shown in between, so the choice made on the city's page has to
            // outlast a page of another kind.
            Assert.Equal(1, Show<EditCellDataResort>(CellType.Resort).Sums!.Selected);

            // Sorted by deck and type, since a card that is switched off and on may come back at
            // another position.
            IEnumerable<CardInfo> Deck() => map.CardsConfig.Entries.OrderBy(card => (card.Deck, card.CardType));
            CardInfo[] before = [.. Deck()];
            // Without a card that is there more than once, the test would prove little: a toggle
            // that puts back just one card would pass.
            Assert.Contains(before, card => card.Count > 1);
            // The pair is assigned from left to right, so the toggle goes off first and on again
            // right after. Cards that were off from the start are left alone.
            foreach (var card in Show<EditCellDataChance>(CellType.Chance).Object.GetAllInChildren<EditCellCardView>())
                if (card.Object.GetInChildren<Toggle>() is { IsOn: true } toggle)
                    (toggle.IsOn, toggle.IsOn) = (false, true);
            Assert.Equal(before, Deck());
        });
    }

    /// <summary>
    /// Saves two boards, which leaves the second slot as the current one. Deleting it from the list
    /// must leave the editor with FIRST, whose name is looked for in the input field.
    /// </summary>
    [Fact]
    public void Who_deletes_the_open_board_goes_on_with_the_next()
    {
        var maker = Invite();
        foreach (var (i, name) in new[] { "FIRST", "SECOND" }.Index())
        {
            // Declared inside the loop, so the second save can't pass on the answer to the first.
            bool isSaved = false;
            maker.World.Do(() =>
            {
                maker.Game.UserMapManager.SetCurrentSlot(i);
                maker.Game.UserMapManager.SaveCurrentMap(name, SampleMaps.Load(maker.World), ok => isSaved = ok);
            });
            Assert.True(WaitFor(() => isSaved, 10));
        }
        Open(maker);
        Press(maker, "editor_choose_txt_load");
        Press(maker, "editor_load_txt_delete");
        Press(maker, "gui_btn_yes");
        Assert.True(WaitFor(() => maker.Game.UserMapManager.MapSlots.Count == 1, 10), Describe(maker));
        Wait(1);
        maker.World.Do(() => maker.Game.LobbyUIManager.EscapeTopWindow());
        Assert.True(WaitFor(() => Find<InputField>(maker).Any(field => field.Content == "FIRST"), 5), Describe(maker));
    }

    [Fact]
    public void Whoever_presses_anything_comes_out_again()
    {
        var random = new Random(1);
        // Runs beside the random presses. While the editor is open, about one step in twenty
        // touches a cell, and about one in five sets an active slider to a value from 0 to 99. The
        // seed keeps the sequence the same from run to run. A cell number the board doesn't have
        // gives null and is passed over.
        Stepped = _ =>
        {
            if (random.Next(20) == 0 && IsOpen(Guests[0]) && Find<CellView>(Guests[0]).ElementAtOrDefault(random.Next(32)) is { } cell)
                Touch(Guests[0], cell);
            if (
                random.Next(5) == 0
                && Find<Slider>(Guests[0]).Where(slider => slider.ActiveAndEnabled).ToArray() is { Length: > 0 } sliders
            )
                Guests[0].World.Do(() => random.GetItems(sliders, 1)[0].Value = random.Next(100));
        };
        PressAnything(1);
        // Whatever can be set can be played, and opened again.
        Assert.DoesNotContain(Guests[0].Lines, line => line.Contains("refused") || line.Contains("can't be read"));
    }

    /// <summary>
    /// Stays true while a question or a cell's settings lie over the editor, which the test of the
    /// back button relies on.
    /// </summary>
    static bool IsOpen(Guest guest) => guest.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndMapEditor);

    void Open(Guest guest)
    {
        Press(guest, control => guest.IsMenuButton(control, EventSource.WndMainMenuMapEditor));
        Assert.True(WaitFor(() => IsOpen(guest), 10), Describe(guest));
    }

    /// <summary>Somebody who has one of the game's boards in the editor, with the settings of a cell beside it.</summary>
    Guest OpenCell()
    {
        var maker = Invite();
        Open(maker);
        Press(maker, control => control is Choice);
        Pick(maker, Cell);
        return maker;
    }

    /// <summary>Makes a room of a city, with another price.</summary>
    void Change(Guest guest)
    {
        Pick(guest, Cell);
        Press(guest, "WonderlandAliceRoom");
        guest.World.Do(() => Find<SumSliders>(guest).First().Object.GetAllInChildren<Slider>().Last().Value = 5);
    }

    /// <summary>Presses a cell on the board.</summary>
    void Pick(Guest guest, int cell)
    {
        // The waits let the board settle before the touch and the cell's panel appear after it, as
        // callers look for the panel's controls at once.
        Wait(1);
        Touch(guest, Find<CellView>(guest).ElementAt(cell));
        Wait(1);
    }

    /// <summary>
    /// Begins and ends the same touch at one pixel, which makes it a tap and not a drag.
    /// </summary>
    static void Touch(Guest guest, CellView cell)
    {
        var pixel = guest.World.Camera.ToScreen(cell.Position);
        guest.World.Input.Touches.Begin(1, pixel);
        guest.World.Input.Touches.End(1, pixel);
    }

    /// <summary>
    /// Looks through the scenes anew whenever the result is enumerated, so it can stand inside a
    /// WaitFor. The name is that of the object, not the text it shows.
    /// </summary>
    static IEnumerable<T> Find<T>(Guest guest, string? name = null)
        where T : Component =>
        guest.World.Scenes.Top.SelectMany(top => top.GetAllInChildren<T>()).Where(part => name == null || part.Object.Name == name);

    /// <summary>
    /// Keeps random presses within the editor and its matches. The top panel is left out while the
    /// editor is open, and from the menus only the editor's own button counts.
    /// </summary>
    protected override bool IsOfThisTest(Guest guest, Selectable control) =>
        IsOpen(guest)
            ? control.Object.GetInParents<UITopPanel>() == null
            : guest.IsPlaying || guest.IsMenuButton(control, EventSource.WndMainMenuMapEditor);
}
