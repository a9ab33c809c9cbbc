using Mercavia.Engine;
using Mercavia.Tests.App;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Tests.MapEditor;

/// <summary>Players make boards, in the whole game.</summary>
public sealed class MapEditorTests : LobbyTests
{
    const string Save = "editor_settings_txt_button_save",
        TryOut = "editor_settings_txt_button_test_map";

    const int Cell = 6;

    [Fact]
    public void A_board_is_made_kept_and_played()
    {
        using var folder = new DataFolder();
        var maker = Invite(folder.Path);
        Open(maker);
        Press(maker, control => control is Choice);
        Change(maker);
        Press(maker, Save);
        Assert.True(WaitFor(() => maker.Game.UserMapManager.MapSlots.Count == 1, 10), Describe(maker));

        Lose(maker);
        maker = Invite(folder.Path);
        Open(maker);
        Press(maker, TryOut);
        Assert.True(WaitFor(() => maker.Game.StartupManager.GamePlayManager?.BoardManager != null, 60), Describe(maker));
        var cell = maker.Game.StartupManager.GamePlayManager!.BoardManager.Map.GetCellById(Cell)!.CellData;
        Assert.Equal((CellType.AliceRoom, 5_000), (cell.CellType, cell.LevelSettingsArray[0].Price % 100_000));

        maker.World.Do(() => maker.Game.StartupManager.LeaveGame(GameState.Exit));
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
        Wait(3);
        Lose(maker);

        maker = Invite(folder.Path);
        Open(maker);
        Pick(maker, Cell);
        Assert.True(WaitFor(() => Find<EditCellDataCity>(maker).Any(), 5), Describe(maker));
        Assert.Equal(5, Find<SumSliders>(maker).First().Object.GetAllInChildren<Slider>().Last().Value);
        // Back closes the cell, then asks, and stays in doubt.
        for (int i = 0; i < 2; i++)
        {
            maker.World.Do(() => maker.Game.LobbyUIManager.EscapeTopWindow());
            Wait(1);
            Assert.True(IsOpen(maker));
        }
        Press(maker, "gui_btn_yes");
        Assert.True(WaitFor(() => maker.IsInMenu, 20), Describe(maker));
        Open(maker);
        Assert.True(WaitFor(() => maker.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndMapEditorLoadPreset), 5));
    }

    [Fact]
    public void Whoever_presses_anything_comes_out_again()
    {
        var random = new Random(1);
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

    static bool IsOpen(Guest guest) => guest.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndMapEditor);

    void Open(Guest guest)
    {
        Press(guest, control => guest.IsMenuButton(control, EventSource.WndMainMenuMapEditor));
        Assert.True(WaitFor(() => IsOpen(guest), 10), Describe(guest));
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
        Wait(1);
        Touch(guest, Find<CellView>(guest).ElementAt(cell));
        Wait(1);
    }

    static void Touch(Guest guest, CellView cell)
    {
        var pixel = guest.World.Camera.ToScreen(cell.Position);
        guest.World.Input.Touches.Begin(1, pixel);
        guest.World.Input.Touches.End(1, pixel);
    }

    static IEnumerable<T> Find<T>(Guest guest, string? name = null)
        where T : Component =>
        guest.World.Scenes.Top.SelectMany(top => top.GetAllInChildren<T>()).Where(part => name == null || part.Object.Name == name);

    protected override bool IsOfThisTest(Guest guest, Selectable control) =>
        IsOpen(guest)
            ? control.Object.GetInParents<UITopPanel>() == null
            : guest.IsPlaying || guest.IsMenuButton(control, EventSource.WndMainMenuMapEditor);
}
