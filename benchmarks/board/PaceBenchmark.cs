/*
 * Plays matches without drawing them and reports times of the world's clock, not of the machine.
 * Play steps the world, asks FindAnswer for a button, lets a second of thought pass and then
 * answers; FindAnswer prefers sun-glazed buttons and, among equals, the modal layer before the
 * others. Run hands the same two lists to each match, and Describe turns them into figures once
 * all are played.
 */
using Mercavia.Engine;
using Mercavia.Tests.GameView;

namespace Mercavia.Benchmarks;

/// <summary>
/// How long somebody waits for his next turn who plays against two bots and decides everything in a second. Options: --board Classic, Fantasy or
/// Wonderland; --seed of the first match; --count of matches; --diary tells what happened meanwhile.
/// </summary>
sealed class PaceBenchmark : IBenchmark
{
    const double Frame = 1 / 30.0,
        Thought = 1;

    public object Run(string[] args)
    {
        // The value is the argument after the name, so a named option must have one following it.
        string Option(string name, string usual) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? args[place + 1] : usual;
        var board = Enum.Parse<CellSkin>(Option("board", "Classic"));
        int seed = int.Parse(Option("seed", "1"));
        // From one's own throw to the next turn's, and the part of it in which one has nothing to decide.
        List<double> throws = [],
            waits = [];
        for (int i = 0; i < int.Parse(Option("count", "5")); i++)
            Play(board, seed + i, args.Contains("--diary"), throws, waits);
        return new
        {
            turns = throws.Count,
            betweenThrows = Describe(throws),
            withNothingToDo = Describe(waits),
        };
    }

    static object Describe(List<double> times)
    {
        // Sorts the caller's list in place, after which throws and waits no longer match by index.
        // At least one time is needed, since Average throws on none. Of 10 times, the median is
        // the sixth and the last figure the longest.
        times.Sort();
        return new
        {
            mean = Math.Round(times.Average(), 1),
            median = Math.Round(times[times.Count / 2], 1),
            ofTenNineUnder = Math.Round(times[times.Count * 9 / 10], 1),
        };
    }

    static void Play(CellSkin board, int seed, bool tells, List<double> throws, List<double> waits)
    {
        using var world = new World(new WorldOptions { Seed = seed });
        world.Log.HasInfo = false;
        using var match = new WatchedMatch(world, board, players: 3, seed: seed).WithPerson().WithWindows();
        var diary = new BoardDiary(world, match.Board.Events);
        match.Start();
        IReadOnlyList<int> cells = [];
        // Keeps the ids offered last, for the answer to a cell selection below.
        match.Board.CellsSelectorController.StrategyChanged += (_, ids) => cells = ids;
        double thrownAt = 0,
            waited = 0,
            asked = 0;
        bool isNewTurn = false;
        // Set once the turn passes to somebody else, so that a further throw within one's own turn
        // doesn't end a measurement.
        match.Board.Events.ActivePlayerChanged += (player, _, _) => isNewTurn |= player != match.Board.PlayersHolder.SelfPlayer;
        while (match.Result == null && world.Clock.Time < 3600 && !match.Board.PlayersHolder.Players.Any(player => player.IsBankrupt))
        {
            world.Step(Frame);
            if (FindAnswer(match) is not { } answer)
            {
                // Only steps without a button count as waiting. Thought starts over here, so a
                // button must be there for a whole second without a break.
                waited += Frame;
                asked = 0;
                continue;
            }
            asked += Frame;
            if (asked < Thought)
                continue;
            asked = 0;
            if (isNewTurn && match.Windows.IsWindowOpened(LogicAtomWindowGameplay.WndDiceThrow))
            {
                double now = world.Clock.Time;
                // The first throw has none before it and only sets the start. Throws at 10 s and
                // 40 s give 30 s, thinking included, while waited leaves thinking out.
                if (thrownAt > 0)
                {
                    throws.Add(now - thrownAt);
                    waits.Add(waited);
                    if (tells)
                        Console.WriteLine($"--- {now - thrownAt:0.0} s, {waited:0.0} of them with nothing to do");
                }
                if (tells)
                    foreach (var (time, told) in diary.Entries)
                        Console.WriteLine($"{time:0.00} {told}");
                diary.Entries.Clear();
                (thrownAt, waited, isNewTurn) = (now, 0, false);
            }
            world.Do(() =>
            {
                // An open cell selection needs a cell first, and the first one offered is taken;
                // otherwise the button is clicked.
                if (cells.Count > 0 && match.Windows.IsWindowOpened(LogicAtomWindowGameplay.WndSelectCell))
                    match.Board.CellsSelectorController.SetSelectedCells([cells[0]]);
                else
                    answer.Click();
            });
        }
    }

    /// <summary>The button that leads on; null while there is nothing to decide.</summary>
    static TileButton? FindAnswer(WatchedMatch match) =>
        new[] { GUILayer.ModalDialog, GUILayer.TopWindows, GUILayer.Windows }
            .Select(layer => match.View.Context.Get<IUIRoot>()!.GuiLayerHolder.GetLayer(layer)!.Transform.Object)
            .SelectMany(layer => layer.GetAllInChildren<TileButton>())
            .Where(button => button.Interactable && button.Object.GetInParents<UIGameHUD>() == null)
            .OrderByDescending(button => button.Glaze == Glaze.Sun)
            .FirstOrDefault();
}
