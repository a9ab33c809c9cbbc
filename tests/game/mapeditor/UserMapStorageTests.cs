/*
 * Checks how a player's boards are saved, moved up, doubled, deleted and read again, by calling
 * the map manager directly without any windows. The backend and the data folder live as long as
 * the test, while Restart replaces the running game, so whatever is found afterwards came from one
 * of those two. Save and Do turn calls that answer by callback into steps that are finished when
 * they return. The fields _loses and _isAway disturb the line to the backend while a game is
 * running.
 */
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.MapEditor;

/// <summary>The player's boards in their places, over sign-ins and with the backend's help.</summary>
public sealed class UserMapStorageTests : IDisposable
{
    readonly BackendService _backend = new();
    readonly DataFolder _folder = new();
    GameRun _run;
    /// <summary>
    /// Names the operations whose answers get lost. Tests set it just before a call and put it back
    /// afterwards.
    /// </summary>
    Predicate<string> _loses = static _ => false;
    bool _isAway;

    /// <summary>
    /// Start needs the backend and the folder, which the field initialisers have made by then.
    /// </summary>
    public UserMapStorageTests() => _run = Start();

    /// <summary>
    /// Reads the current run at each use, so it is right after a Restart too. A manager kept in a
    /// variable would belong to the game that has ended.
    /// </summary>
    UserMapManager Maps => _run.Services.UserMapManager;

    IEnumerable<string> Names => Maps.MapSlots.Select(id => _run.Services.UserGeneratedContentProvider.Find(id)!.Content.Title);

    public void Dispose()
    {
        // The game goes first, since it still uses the backend and the folder.
        _run.Dispose();
        _backend.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void Boards_keep_their_places_and_leave_only_when_the_player_says_so()
    {
        var first = Save("A", 0);
        Save("B", 1);
        Save("C", 2);
        first.MapConfig.GetCellData(1)!.OverridenCellName = "Home";
        // Saving the same map into its slot replaces A by A2 and leaves B and C where they are.
        Save("A2", 0, first);
        Assert.Equal(["A2", "B", "C"], Names);

        string chosen = Maps.MapSlots[1];
        // C is open in slot 2 when B is deleted from slot 1. C moves up, so the current slot must
        // become 1. B is also selected for play, and that choice has to go with it.
        _run.World.Do(() => Maps.SetCurrentSlot(2));
        _run.World.Do(() => _run.Services.SelectedMapProvider.TrySelect(0, chosen));
        Do(done => Maps.DeleteUserMap(chosen, done));
        // The editor stays with its board.
        Assert.Equal(["A2", "C"], Names);
        Assert.Equal(1, Maps.CurrentSlot);
        _run.Until(() => !_run.Services.SelectedMapProvider.IsSelected(chosen));

        // A list of places that was lost takes no board with it.
        Do(done =>
            _run.Services.GameService.UpdatePlayerData(new Dictionary<string, string?> { ["MapSlots"] = "{\"0\":\"gone\"}" }, _ => done())
        );
        Restart();
        // The stored list names only a board that doesn't exist. Both boards must still be found,
        // in their old order.
        _run.Until(() => Maps.MapSlots.Count == 2);
        Assert.Equal(["A2", "C"], Names);
        Assert.Equal(1, Maps.CurrentSlot);
        UserMapData? read = null;
        _run.World.Do(() => Maps.InitializeUserMap(Maps.MapSlots[0], map => read = map));
        _run.Until(() => read != null);
        // The cell's name was changed before the second save, so this shows that the content came
        // back and not only the title.
        Assert.Equal("Home", read!.MapConfig.GetCellData(1)!.OverridenCellName);
        _run.World.Do(() => Assert.Equal(3 + 2, _run.Services.MapProvider.Definitions.Count()));
    }

    [Fact]
    public void A_board_that_was_changed_on_two_machines_becomes_two()
    {
        var map = Save("A", 0);
        // Sends straight to the backend, past the map manager. The game thus doesn't know that its
        // board has changed, as if another machine had done it.
        var elsewhere = _run.Context.Get<BackendClient>()!;
        Do(async done =>
        {
            var file = await elsewhere.Send(new UploadFile([1]));
            var other = new CreationDraft("Other", "", UserGeneratedContentMap.ContentType, [], [file.Value!]);
            Assert.True((await elsewhere.Send(new UpdateDraft(map.Id!, other))).IsSuccess);
            done();
        });
        // The map still rests on the older state. Neither version may overwrite the other: Other
        // keeps slot 0 and A becomes a new board behind it.
        Save("A", 0, map);
        Assert.Equal(["Other", "A"], Names);
        // From here on it is a board like any other.
        Save("A2", 1, map);
        Assert.Equal(["Other", "A2"], Names);
    }

    [Fact]
    public void A_board_whose_answers_are_lost_is_there_once_and_goes_once()
    {
        var map = SampleMaps.Load(_run.World);
        // The first round loses the answer to the creation, the second that to an update of the
        // board that is there by then. Each time the game takes the save as failed, and the next
        // one must still leave a single board.
        foreach (string operation in new[] { nameof(CreateDraft), nameof(UpdateDraft) })
        {
            _loses = lost => lost == operation;
            Do(done => Maps.SaveCurrentMap("A", map, isSaved =>
                {
                    Assert.False(isSaved);
                    done();
                }));
            _loses = static _ => false;
            // He has gone on meanwhile.
            map.MapConfig.GetCellData(1)!.OverridenCellName = operation;
            // The content differs from what was sent when the answer got lost, so the new save
            // can't be taken for a mere repetition.
            Save("B", 0, map);
            Assert.Equal(["B"], Names);
        }
        Restart();
        _run.Until(() => Maps.MapSlots.Count > 0);
        Assert.Equal(["B"], Names);

        _loses = static lost => lost == nameof(DeleteCreation);
        // Do returns only if the deletion is reported as failed. The second attempt must succeed
        // even though the board may be gone from the backend already.
        Do(done => Maps.DeleteUserMap(map.Id!, onFailed: done));
        _loses = static _ => false;
        Do(done => Maps.DeleteUserMap(map.Id!, done));
        Assert.Empty(Names);
    }

    /// <summary>Nothing that the player has done is lost while the server is away.</summary>
    [Fact]
    public void A_board_that_can_t_be_saved_stays_in_the_editor()
    {
        var map = Save("A", 0);
        UIPlayerMapEditorModel? editor = null;
        // Null means that no answer has come yet, which keeps it apart from a save that failed.
        bool? isSaved = null;
        _run.World.Do(() =>
        {
            editor = new UIPlayerMapEditorModel(_run.Context);
            editor.LoadCurrentMap();
        });
        _run.Until(() => editor!.CurrentMapData != null);
        // Set only once the map is loaded, so that it is the save that fails and not the reading.
        // The board must then stay dirty under its new name.
        _isAway = true;
        _run.World.Do(() =>
        {
            editor!.Rename("B");
            editor.SaveCurrentMap(done => isSaved = done);
        });
        _run.Until(() => isSaved != null);
        Assert.Equal((false, true), (isSaved, editor!.IsDirty));
        _run.World.Do(editor.Release);

        _isAway = false;
        Restart();
        _run.Until(() => Maps.MapSlots.Count == 1);
        _run.World.Do(() =>
        {
            editor = new UIPlayerMapEditorModel(_run.Context);
            editor.LoadCurrentMap();
            // Checked right after loading, without a wait. The unsaved name is back, and the id is
            // the old one, so the save below updates the board and makes no second.
            Assert.Equal(("B", true, map.Id), (editor.MapName, editor.IsDirty, editor.CurrentMapData!.Id));
            editor.SaveCurrentMap(done => isSaved = done);
        });
        // Still false from the failed save, so this has to wait for true and not just for any
        // value.
        _run.Until(() => isSaved == true);
        Assert.Equal(["B"], Names);
    }

    [Fact]
    public void The_board_that_was_played_last_is_there_again()
    {
        _run.World.Do(() => Maps.LastPlayedMapProvider.UpdateMapData(SampleMaps.Mixed(_run.World)));
        _run.Until(() => _run.Has("Last played map is successfully updated"));
        _run.World.Do(() => _run.Services.SelectedMapProvider.TrySelect(0, MapDefinitionUtil.LastPlayedMapId));
        // Lets the choice get through before the restart, which would otherwise cut it off.
        _run.Until(() => !_run.IsWaiting);
        Restart();
        _run.Until(() => _run.Services.SelectedMapProvider.IsSelected(MapDefinitionUtil.LastPlayedMapId));
        Assert.Equal(CellType.AliceRoom, Maps.LastPlayedMapProvider.UserMapData!.MapConfig.GetCellData(11)!.CellType);
    }

    [Fact]
    public void What_was_read_once_is_kept_for_a_week()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var cache = new UserGeneratedContentCache(game.World, "Maps");
            cache.Add("abc123", [1, 2, 3]);
            // A key that is a path is not kept: it isn't found, and Single below fails if a second
            // file lies in the data folder.
            cache.Add("../../abc", [4]);
            Assert.Equal([1, 2, 3], cache.Find("abc123"));
            Assert.Null(cache.Find("../../abc"));
            var file = Directory.GetFiles(DataSaver.PersistentDataPath, "*", SearchOption.AllDirectories).Single();
            // Age is counted from the file's last write by the game's clock. Six days back it
            // survives Initialize, eight days back it doesn't.
            File.SetLastWriteTimeUtc(file, game.World.Time.GetUtcNow().UtcDateTime.AddDays(-6));
            cache.Initialize();
            Assert.NotNull(cache.Find("abc123"));
            File.SetLastWriteTimeUtc(file, game.World.Time.GetUtcNow().UtcDateTime.AddDays(-8));
            cache.Initialize();
            Assert.Null(cache.Find("abc123"));
        });
    }

    GameRun Start()
    {
        // Both lambdas read the fields when they are called. Handing over _loses itself would fix
        // the value it had at the start, and later changes in a test would have no effect.
        var line = new BackendLine(_backend, (_, _) => _isAway ? throw new IOException("Nobody is there.") : null)
        {
            Loses = operation => _loses(operation),
        };
        var run = new GameRun(line, dataFolder: _folder.Path);
        run.Until(() => run.IsReady);
        return run;
    }

    void Restart()
    {
        _run.Dispose();
        _run = Start();
    }

    /// <param name="map">Null for a new one.</param>
    UserMapData Save(string name, int slot, UserMapData? map = null)
    {
        map ??= SampleMaps.Load(_run.World);
        Do(done =>
        {
            // The slot is chosen in the same go as the save, as the save works on the current
            // slot. The map returned is the one passed in, or the new one, so callers can change
            // it and save it again.
            Maps.SetCurrentSlot(slot);
            Maps.SaveCurrentMap(name, map, isSaved =>
            {
                Assert.True(isSaved);
                done();
            });
        });
        return map;
    }

    /// <summary>
    /// Runs the action in the game's world and steps the game until the callback it was given is
    /// called. An action that never calls it doesn't count as done, which lets tests demand one
    /// outcome, such as onFailed.
    /// </summary>
    void Do(Action<Action> action)
    {
        bool isDone = false;
        _run.World.Do(() => action(() => isDone = true));
        _run.Until(() => isDone);
    }
}
