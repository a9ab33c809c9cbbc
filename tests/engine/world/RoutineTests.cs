/*
 * Checks how a World runs routines, timers, tweens and awaited work when its time moves only
 * through Step. Each test makes a world, starts work in it, steps it by chosen amounts and
 * compares what was noted, so an hour of the world needs no hour of waiting. Awaited work alone
 * also needs real time, because a thread of the pool has to finish before a Step can bring the
 * result back.
 */
using System.Collections;
using Mercavia.Engine;
using R3;

namespace Mercavia.Tests.Engine;

public class RoutineTests
{
    [Fact]
    public void A_routine_runs_to_its_first_wait_at_once_and_never_resumes_in_the_same_frame()
    {
        using var world = new World();
        var seen = new List<string>();
        IEnumerator Inner()
        {
            seen.Add("inner");
            yield return null;
            seen.Add("inner end");
        }
        IEnumerator Outer()
        {
            seen.Add("first");
            // A wait of zero seconds is still a wait: "second" comes with the next Step, not at
            // once.
            yield return Wait.Seconds(0);
            seen.Add("second");
            // The inner routine starts within the same step and runs to its own first wait. When
            // it ends, the outer one goes on in that very step, and so does the end of the frame,
            // so the third Step adds three entries.
            yield return Inner();
            seen.Add("third");
            yield return Wait.EndOfFrame;
            seen.Add("end of frame");
        }
        world.Step(.1);
        var routine = world.Routines.Start(Outer());
        Assert.Equal(["first"], seen);
        world.Step(.1);
        Assert.Equal(["first", "second", "inner"], seen);
        world.Step(.1);
        Assert.Equal(["first", "second", "inner", "inner end", "third", "end of frame"], seen);
        Assert.True(routine.Ended);
        // Stopping a routine that has already ended must change nothing, and the count stays at 0.
        routine.Stop();
        Assert.Equal(0, world.Routines.Count);
    }

    [Fact]
    public void An_hour_of_waits_timers_tweens_and_streams_passes_in_a_moment()
    {
        using var world = new World(new WorldOptions { StartTime = DateTimeOffset.UnixEpoch });
        int minutes = 0,
            seconds = 0,
            frames = 0;
        var hand = new SceneObject(world, "hand").Transform;
        // The turn goes the whole way round at -.1 degrees a second, although -360 looks the same
        // as 0. Half an hour, 18 000 steps of .1, must therefore show -180.
        var turn = hand.TurnTo(-360, 3600).By(Eases.Linear);
        IEnumerator Count()
        {
            while (true)
            {
                yield return Wait.Seconds(60);
                minutes++;
            }
        }
        world.Routines.Start(Count());
        using var timer = Observable.Interval(TimeSpan.FromSeconds(1), world.Time).Subscribe(_ => seconds++);
        using var every = Observable.EveryUpdate(world.Frames).Subscribe(_ => frames++);
        for (int i = 0; i < 18_000; i++)
            world.Step(.1);
        Assert.Equal(-180, hand.LocalRotation, .1f);
        // The <= makes one step more than the second half hour needs, so that rounding in the sum
        // of tenths can't leave the last minute or second out. Hence 36 001 frames and a clock at
        // one hour and .1 seconds.
        for (int i = 0; i <= 18_000; i++)
            world.Step(.1);
        Assert.True(turn.Ended);
        Assert.Equal((60, 3600, 36_001), (minutes, seconds, frames));
        Assert.Equal(DateTimeOffset.UnixEpoch.AddHours(1).AddSeconds(.1), world.Time.GetUtcNow(), TimeSpan.FromMilliseconds(1));
    }

    sealed class Host : Component;

    [Fact]
    public void What_one_callback_throws_ends_only_that_callback()
    {
        using var world = new World();
        var log = new List<LogLine>();
        world.Log.Written += log.Add;
        IEnumerator Bad()
        {
            yield return null;
            throw new InvalidOperationException("bad");
        }
        int good = 0;
        IEnumerator Good()
        {
            // The count rises on resuming, not on starting, so two Steps make it 2.
            for (; ; good++)
                yield return null;
        }
        IEnumerator Brief()
        {
            yield return null;
        }
        var host = new SceneObject(world, "host").Add<Host>();
        host.StartRoutine(Bad());
        // Brief itself ends well; it is its follower that throws. With Bad that makes two logged
        // exceptions, both in the first Step, and Good goes on counting.
        host.StartRoutine(Brief()).Then(() => throw new InvalidOperationException("bad end"));
        host.StartRoutine(Good());
        world.Step(.1);
        world.Step(.1);
        Assert.Equal(2, good);
        Assert.Equal([LogKind.Exception, LogKind.Exception], log.Select(line => line.Kind));
        // Hiding the object ends its routines, so the count stays at 2, and a hidden object
        // refuses new ones.
        host.Object.Active = false;
        world.Step(.1);
        Assert.Equal(2, good);
        Assert.Throws<InvalidOperationException>(() => host.StartRoutine(Good()));
    }

    [Fact]
    public void A_routine_ends_when_its_first_step_hides_its_own_object()
    {
        using var world = new World();
        var host = new SceneObject(world, "host").Add<Host>();
        IEnumerator Leave()
        {
            host.Object.Active = false;
            yield return null;
            Assert.Fail("It went on.");
        }
        // The first step runs inside StartRoutine, so the routine is over before the caller gets
        // it.
        Assert.True(host.StartRoutine(Leave()).Ended);
        world.Step(.1);
        Assert.Equal(0, world.Routines.Count);
    }

    [Fact]
    public void Awaited_work_comes_back_on_the_worlds_own_thread()
    {
        using var world = new World();
        int thread = 0;
        world.Do(async () =>
        {
            await Task.Run(() => Thread.Sleep(5));
            Assert.Same(world, World.Current);
            thread = Environment.CurrentManagedThreadId;
        });
        // Steps until the continuation has run, as it waits for a Step. The limit ends a hopeless
        // wait, and thread, still 0, then fails the assertion.
        for (int i = 0; i < 30_000 && thread == 0; i++)
        {
            Thread.Sleep(1);
            world.Step(.01);
        }
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
    }
}
