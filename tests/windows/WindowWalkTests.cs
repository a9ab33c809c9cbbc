/*
 * Checks that a gamepad gets to whatever a pointer could click, first in each scene of the
 * gallery, then in the windows of a running match. Both tests bring a world to a state worth
 * looking at and leave the search to PadWalk.Visit, whose list of missed controls must be empty
 * and serves as the message otherwise.
 */
using Mercavia.Engine;
using Mercavia.Gallery;
using Mercavia.Tests.GameView;

namespace Mercavia.Tests.Windows;

public sealed class WindowWalkTests
{
    /// <summary>
    /// Names stand in for the scenes as test data, and the test looks its scene up again by name.
    /// </summary>
    public static TheoryData<string> Scenes => [.. Show.All.Select(static show => show.Name)];

    [Theory]
    [MemberData(nameof(Scenes))]
    public void Pads_reach_whatever_a_pointer_could_click(string name)
    {
        var show = Show.All.First(show => show.Name == name);
        using var world = Show.CreateWorld(1280, 720, "en-US");
        show.Open(world);
        // Until everything stands still.
        for (double time = 0; time < show.At[^1]; time += .1)
            world.Step(.1);
        var missed = new PadWalk(world, seed: 1).Visit();
        Assert.True(missed.Count == 0, string.Join("\n", missed));
    }

    /// <summary>The same in the windows of a match, each when it first opens, with all that it holds then.</summary>
    [Theory]
    [InlineData(CellSkin.Classic), InlineData(CellSkin.Fantasy), InlineData(CellSkin.Wonderland)]
    public void Pads_reach_everything_in_a_match(CellSkin board)
    {
        using var world = Show.CreateWorld(1280, 720, "en-US");
        world.Log.HasInfo = false;
        using var match = new WatchedMatch(world, board, 2, seed: 6, GameTimeMode.QuickGame).WithPerson().WithWindows().Start();
        var walk = new PadWalk(world, seed: 1);
        var walked = new HashSet<LogicAtomWindowGameplay>();
        // Ends only with the match: each pass lets a tenth of a second go by, then either visits
        // one new window or may press a button.
        while (match.Result == null)
        {
            world.Step(.1);
            // Windows count by type, so a second opening isn't visited. Of two new ones, the other
            // waits for a later pass.
            if (match.Windows.OpenedWindows.FirstOrDefault(window => !walked.Contains(window.TypeWindow)) is { } fresh)
            {
                walk.Wait(1);
                var missed = walk.Visit();
                // Some close by themselves.
                if (fresh.IsActiveView && !fresh.IsClosing)
                    Assert.True(missed.Count == 0, $"{fresh.TypeWindow}: {string.Join("\n", missed)}");
                // Noted even if the window closed during the visit, in which case its misses were
                // not judged.
                walked.Add(fresh.TypeWindow);
            }
            else
                walk.PressAnything();
        }
        // Without this, a match that opened no windows would pass with nothing checked.
        Assert.Superset(
            new HashSet<LogicAtomWindowGameplay> { LogicAtomWindowGameplay.WndDiceThrow, LogicAtomWindowGameplay.WndGamePlayBuyCity },
            walked
        );
    }
}
