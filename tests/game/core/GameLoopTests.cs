/*
 * Checks the game's heartbeat and the helpers that wait on it. Handlers and callbacks write into
 * local counters and lists, and the tests step the world by frames of .1 seconds and compare what
 * has come by then. The loop must be told to Run before it ticks or reports sleep, while routines
 * advance with the world's frames without it.
 */
namespace Mercavia.Tests.Core;

public class GameLoopTests
{
    [Fact]
    public void The_loop_beats_once_it_runs()
    {
        using var game = new TestGame();
        double ticked = 0,
            stepped = 0;
        int ticks = 0,
            steps = 0;
        game.Loop.Tick += (_, seconds) => (ticks, ticked) = (ticks + 1, ticked + seconds);
        game.Loop.FixedTick += (_, seconds) => (steps, stepped) = (steps + 1, stepped + seconds);
        game.Step(3);
        Assert.Equal((0, 0), (ticks, steps));
        game.Loop.Run();
        game.Step(10);
        // Ten frames of .1 seconds give ten ticks and five fixed steps of .02 seconds in each, so
        // both sums come to one second.
        Assert.Equal((10, 50), (ticks, steps));
        Assert.Equal(1, ticked, 5);
        Assert.Equal(1, stepped, 5);
    }

    [Fact]
    public void Time_asleep_is_told_once_by_the_server_s_clock()
    {
        using var game = new TestGame();
        var now = new DateTime(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        var slept = new List<double>();
        game.Loop.SleepTick += (_, seconds) => slept.Add(seconds);
        game.World.SetPaused(false);
        // The callback gets the value of now at the time of asking, so moving the variable moves
        // the server's clock.
        game.Loop.SetServerTimeProvider(callback => callback(now));
        game.World.SetPaused(true);
        game.World.SetPaused(false);
        // Pauses before Run are not reported, even with a server clock at hand.
        Assert.Empty(slept);

        game.Loop.Run();
        game.World.SetPaused(true);
        now = now.AddSeconds(330.5);
        game.World.SetPaused(false);
        now = now.AddSeconds(60);
        game.World.SetPaused(false);
        // The second wake has no pause before it, so it counts 0 and not the 60 seconds that
        // passed while awake.
        Assert.Equal([330.5, 0], slept);
    }

    [Fact]
    public void Waits_call_back_when_they_are_over()
    {
        using var game = new TestGame();
        var routines = game.Context.Get<ICoroutineManager>()!;
        var seen = new List<string>();
        bool busy = true;
        game.Do(() =>
        {
            routines.WaitWhileWithTimeout(() => false, late => seen.Add($"met {late}"), 1);
            routines.WaitWhileWithTimeout(() => true, late => seen.Add($"out {late}"), 0);
            routines.WaitForEndOfFrame(() => seen.Add("no frames"), 0);
            routines.While(() => seen.Add("cycle"), () => busy, .3f);
            // What is already met, has no time or no frames to wait calls back within the call
            // itself, and a cycle runs its first round at once.
            Assert.Equal(["met False", "out True", "no frames", "cycle"], seen);
            seen.Clear();

            routines.WaitWhileWithTimeout(() => true, late => seen.Add($"timeout {late}"), .45f);
            routines.WaitWhile(() => busy, () => seen.Add("idle"));
            routines.WaitForSeconds(.2f, () => seen.Add("seconds"));
            routines.WaitForEndOfFrame(() => seen.Add("frame"));
            // Without a callback there is nothing to wait for, so no routine is given back.
            Assert.Null(routines.WaitWhile(() => true, null));
            Assert.Null(routines.WaitForSeconds(1, null));
        });
        game.Step();
        Assert.Equal(["frame"], seen);
        game.Step(3);
        // At .4 seconds the wait of .2 and the second round at .3 are over, but not the timeout at
        // .45.
        Assert.Equal(["frame", "seconds", "cycle"], seen);
        game.Step();
        // The next round would be due at .6 seconds; the flag falls at .5, so no further cycle is
        // seen.
        busy = false;
        game.Step(5);
        Assert.Equal(["frame", "seconds", "cycle", "timeout True", "idle"], seen);
    }

    [Fact]
    public void A_join_waits_for_all_its_routines_and_can_stop_them()
    {
        using var game = new TestGame();
        var routines = game.Context.Get<ICoroutineManager>()!;
        var seen = new List<string>();
        System.Collections.IEnumerator Frames(int count, string end)
        {
            for (int i = 0; i < count; i++)
                yield return null;
            seen.Add(end);
        }
        game.Do(() =>
        {
            var join = new CoroutinesJoin(routines).AddRange([Frames(3, "a"), Frames(1, "b")]).OnEnd(() => seen.Add("end"));
            // WaitAll is a routine itself and has to be started, or OnEnd would not be called.
            routines.StartCoroutine(join.WaitAll());
            var stopped = new CoroutinesJoin(routines).Add(Frames(1, "never"));
            // Disposed before its first frame is over, so "never" must not turn up in the list.
            stopped.Dispose();
        });
        game.Step(2);
        Assert.Equal(["b"], seen);
        game.Step(2);
        Assert.Equal(["b", "a", "end"], seen);
    }
}
