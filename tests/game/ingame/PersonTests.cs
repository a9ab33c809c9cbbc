/*
 * Plays whole quick matches on three boards with random presses, to find windows that block the
 * game or log errors. The loop steps the world by .1 seconds, lets Act do something now and then,
 * and goes on until the match has a result. It fails at the first logged fault, or if the active
 * player hasn't changed for as long as Patience allows. At the end the windows met on the way must
 * include those for dice and for buying.
 */
using Mercavia.Engine;
using Mercavia.Tests.GameView;

namespace Mercavia.Tests.Ingame;

/// <summary>Somebody who has no idea of the game plays it with all its windows, among bots.</summary>
public class PersonTests
{
    /// <summary>Longer than any decision may take.</summary>
    const double Patience = 300;

    /// <summary>
    /// These are left out of the windows noted as seen.
    /// </summary>
    static readonly LogicAtomWindowGameplay[] AlwaysThere =
    [
        LogicAtomWindowGameplay.WndGameHud,
        LogicAtomWindowGameplay.WndGamePlayInventory,
    ];

    [Theory]
    [InlineData(CellSkin.Classic, 3), InlineData(CellSkin.Fantasy, 5), InlineData(CellSkin.Wonderland, 8)]
    public void Whatever_is_pressed_the_match_goes_on_to_its_end(CellSkin board, int seed)
    {
        using var world = new World(new WorldOptions { Seed = seed });
        world.Log.HasInfo = false;
        var faults = new List<string>();
        world.Log.Written += line =>
        {
            if (line.Kind is LogKind.Exception or LogKind.Error)
                faults.Add(line.Stack.Length > 0 ? line.Stack : line.Message);
        };
        using var match = new WatchedMatch(world, board, seed: seed, mode: GameTimeMode.QuickGame).WithPerson().WithWindows().Start();
        // The same seed drives world, match and presses, so that a failing run can be repeated.
        var (chance, seen) = (new Random(seed), new HashSet<LogicAtomWindowGameplay>());
        IReadOnlyList<int> cells = [];
        // Keeps the cells offered last, from which Act picks. A new strategy replaces them.
        match.Board.CellsSelectorController.StrategyChanged += (_, ids) => cells = ids;
        double last = 0,
            now = 0;
        // Only a change of the active player resets the clock: presses that lead nowhere don't
        // count as progress.
        match.Board.Events.ActivePlayerChanged += (_, _, _) => last = now;
        while (match.Result == null)
        {
            world.Step(.1);
            now += .1;
            Assert.True(
                now - last < Patience,
                $"Nothing happens any more. Open: {string.Join(", ", match.Windows.OpenedWindows.Select(w => w.TypeWindow))}"
            );
            // One step in eight, so there are .8 seconds between two acts on average.
            if (chance.Next(8) == 0)
                world.Do(() => Act(match, chance, seen, cells));
            Assert.True(faults.Count == 0, faults.FirstOrDefault());
        }
        // Without this, a match that ended without the person ever having had a turn would pass as
        // well.
        Assert.Superset(
            new HashSet<LogicAtomWindowGameplay> { LogicAtomWindowGameplay.WndDiceThrow, LogicAtomWindowGameplay.WndGamePlayBuyCity },
            seen
        );
    }

    static void Act(WatchedMatch match, Random chance, HashSet<LogicAtomWindowGameplay> seen, IReadOnlyList<int> cells)
    {
        var open = match.Windows.OpenedWindows.Where(window => !AlwaysThere.Contains(window.TypeWindow)).ToArray();
        seen.UnionWith(open.Select(window => window.TypeWindow));
        // Of ten values, 0 escapes and 1 to 3 choose a cell. If no cells are offered, 1 to 3 press
        // a random button like 4 to 9, and if there is no button either, nothing happens.
        int what = chance.Next(10);
        if (what == 0)
            match.Windows.EscapeTopWindow();
        else if (what <= 3 && cells.Count > 0)
            match.Board.CellsSelectorController.SetSelectedCells([cells[chance.Next(cells.Count)]]);
        else if (Buttons(match) is { Length: > 0 } buttons)
            buttons[chance.Next(buttons.Length)].Click();
    }

    /// <summary>What a pointer could press, but for the tools of the screen.</summary>
    static Button[] Buttons(WatchedMatch match) =>
        [
            .. new[] { GUILayer.Windows, GUILayer.TopWindows, GUILayer.ModalDialog }
                .Select(layer => match.View.Context.Get<IUIRoot>()!.GuiLayerHolder.GetLayer(layer)!.Transform.Object)
                .SelectMany(layer => layer.GetAllInChildren<Button>())
                .Where(button => button.Interactable && button.Object.GetInParents<UIGameHUD>() == null),
        ];
}
