/*
 * Covers the cheat panel from two sides: whether its window opens at all, and how one command line
 * turns typed text into arguments. The first test runs a whole game against an in-process backend
 * with the setting on and off. The second builds a single line from the parameters of Command and
 * clicks its button.
 */
using System.Reflection;
using Mercavia.Cheats.Model;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Platform;

public sealed class CheatPanelTests
{
    [Theory, InlineData(true), InlineData(false)]
    public void The_panel_opens_only_with_its_setting(bool isOn)
    {
        using var backend = new BackendService();
        using var folder = new DataFolder();
        folder["config.json"] = $$"""{"cheats":{{(isOn ? "true" : "false")}}}""";
        using var run = new GameRun(new InProcessConnection(backend), dataFolder: folder.Path);
        run.Until(() => run.IsReady);
        var windows = run.Services.LobbyUIManager;
        run.World.Input.Keyboard[Key.F2].Set(true);
        run.World.Step(.1);
        Assert.Equal(isOn, windows.IsWindowOpened(LogicAtomWindowLobby.WndDebugCheats));
        // Asking for the window directly must not get round the setting either.
        run.World.Do(() => windows.ShowWindow(LogicAtomWindowLobby.WndDebugCheats));
        Assert.Equal(isOn, windows.IsWindowOpened(LogicAtomWindowLobby.WndDebugCheats));
    }

    /// <summary>
    /// Never called: only its parameters are read, by reflection. They mix required, nullable and
    /// optional ones.
    /// </summary>
    static void Command(
        int count,
        double? share,
        GadgetID booster,
        RoomType room = RoomType.Tournament,
        bool isOn = true,
        Action? none = null
    ) { }

    [Fact]
    public void A_line_gives_what_was_entered_and_refuses_nonsense()
    {
        using var game = new TestGame();
        object?[]? got = null;
        UniversalReflectionLine? line = null;
        game.Do(() =>
        {
            line = UniversalReflectionLine.Add(new SceneObject(game.World, "Panel"));
            line.Initialize(
                "Test/Command",
                GetType().GetMethod(nameof(Command), BindingFlags.Static | BindingFlags.NonPublic)!.GetParameters()
            );
            line.OnExecute(values => got = values);
        });
        var fields = line!.Object.GetAllInChildren<InputField>().ToArray();
        var run = line.Object.GetAllInChildren<TileButton>().First();
        // With nothing entered, the required count has no value, so the line logs a complaint and
        // OnExecute isn't reached.
        game.Do(run.Click);
        Assert.Null(got);
        Assert.Contains(game.Lines, text => text.Contains("incorrect cheat data for: Test/Command"));
        game.Do(() =>
        {
            (fields[0].Content, fields[2].Content) = ("7", "booster_double");
            run.Click();
        });
        // The empty share becomes null, the text booster_double becomes GadgetID.Double, and the
        // untouched parameters keep their defaults.
        Assert.Equal([7, null, GadgetID.Double, RoomType.Tournament, true, null], got);
    }
}
