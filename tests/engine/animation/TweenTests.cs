/*
 * Checks tweens from their eases up to sequences: when they read their start, how they repeat,
 * what ends them and whom they call back. Each test moves, scales or turns one box in a world of
 * its own, with Run passing time in steps of .05. Most expected numbers are simple shares of a
 * distance, because Move and other tweens that are checked halfway are made linear.
 */
using System.Collections;
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.Engine;

public sealed class TweenTests : IDisposable
{
    readonly World _world = new();
    readonly SceneObject _box;

    public TweenTests() => _box = new SceneObject(_world, "box");

    public void Dispose() => _world.Dispose();

    float X => _box.Transform.LocalPosition.X;

    /// <summary>
    /// The way is begun from where the box is when the tween first plays, not from where it is at
    /// this call.
    /// </summary>
    Tween Move(float to, float seconds) => _box.Transform.MoveLocalTo(new Vector3(to, 0, 0), seconds).By(Eases.Linear);

    void Run(double seconds)
    {
        for (int i = 0; i < (int)Math.Round(seconds * 20); i++)
            _world.Step(.05);
    }

    [Fact]
    public void Every_ease_begins_at_0_and_ends_at_1()
    {
        // Takes in every public static method of Eases that returns a float, so a new one must be
        // found by Named under its own name and keep these bounds.
        foreach (var method in typeof(Eases).GetMethods().Where(m => m.IsStatic && m.ReturnType == typeof(float)))
        {
            var ease = Eases.Named(method.Name)!;
            Assert.True(Math.Abs(ease(0)) < 1e-3f && Math.Abs(ease(1) - 1) < 1e-3f, method.Name);
            // Two curves joined at the middle must meet there; a gap of .07 or more counts as a
            // jump.
            Assert.True(Math.Abs(ease(.499f) - ease(.501f)) < .07f, $"{method.Name} jumps in the middle");
        }
        // The steep start and the gentle end of the look's own curve, read off its drawing.
        Assert.InRange(Eases.Out(.2f), .5f, .75f);
        // Back goes past its goal before it settles, so it is above 1 here.
        Assert.InRange(Eases.Back(.6f), 1.01f, 1.2f);
        Assert.Null(Eases.Named("wobble"));
    }

    [Fact]
    public void The_start_is_read_when_the_tween_first_plays()
    {
        int ends = 0;
        // The second Then replaces the first, so the end adds 1 and not 101.
        var tween = Move(10, 1).After(.5f).Then(() => ends += 100).Then(() => ends++);
        Assert.Equal(1.5f, tween.FullDuration);
        Run(.4);
        // Still within the wait of .5, so this becomes the start: half of the way from 4 to 10 is
        // 7.
        _box.Transform.LocalPosition = new Vector3(4, 0, 0);
        Run(.6);
        Assert.Equal(7, X, 3);
        Run(.5);
        Assert.Equal((10, 1, true), (X, ends, tween.Ended));
        // It has ended already, so completing it must not call back a second time.
        tween.Kill(complete: true);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void What_takes_no_time_is_there_at_once_unless_it_has_to_wait()
    {
        int ends = 0;
        Move(10, 0).Then(() => ends++);
        // The value is there before a step is made, but the callback waits for the next one.
        Assert.Equal((10, 0), (X, ends));
        _world.Step(.05);
        Assert.Equal(1, ends);
        Move(20, 0).After(.1f);
        var paused = Move(30, 0).Pause();
        var sequence = _world.Tweens.Sequence().Rest(.5f).Append(Move(40, 0));
        // A wait, a pause and a place in a sequence each hold back a tween that takes no time.
        Assert.Equal(10, X);
        Run(.1);
        Assert.Equal(20, X);
        paused.Play();
        Run(.05);
        Assert.Equal(30, X);
        Run(.4);
        // After .55 seconds in all the sequence is past its rest of .5.
        Assert.Equal((40, true), (X, sequence.Ended));
    }

    [Theory]
    [InlineData(false, 2.5, 5)]
    [InlineData(false, 3, 10)]
    [InlineData(true, 1.25, 7.5)]
    [InlineData(true, 2.25, 2.5)]
    [InlineData(true, 3, 10)]
    public void Passes_start_anew_or_turn_back(bool backAndForth, double after, float expected)
    {
        // Turning back, the second pass runs from 10 to 0: 1.25 gives 7.5, and 2.25 is a quarter
        // into the third pass, which runs forward again.
        var tween = Move(10, 1).Repeat(3, backAndForth);
        Assert.Equal(3, tween.FullDuration);
        Run(after);
        Assert.Equal(expected, X, 3);
        Assert.Equal(after >= 3, tween.Ended);
    }

    [Fact]
    public void An_endless_tween_that_is_completed_comes_home_and_calls_back()
    {
        int ends = 0;
        Move(10, 1).Endless(backAndForth: true).Then(() => ends++);
        Run(1.25);
        _world.Tweens.Kill(_box, complete: true);
        // Completed, an endless tween that goes back and forth rests at its start, since it has no
        // last pass.
        Assert.Equal((0, 1), (X, ends));
        Move(10, 1).Endless().Named("pulse");
        _world.Tweens.Sequence(_box).Append(_box.Transform.ScaleTo(2, 1).Then(() => ends++)).Then(() => ends++);
        Run(5.25);
        // The part and the sequence around it each call back once, which adds 2.
        Assert.Equal(3, ends);
        _world.Tweens.Sequence(_box).Append(_box.Transform.ScaleTo(1, 1).Then(() => ends++)).Rest(1).Then(() => ends++).Named("window");
        // No step has been made since the sequence was built, so completing it must run through
        // the unplayed part too: its scale is set and both callbacks come.
        _world.Tweens.Kill("window", complete: true);
        Assert.Equal((5, 1), (ends, _box.Transform.LocalScale.X));
        _world.Tweens.Kill("pulse");
        Run(1);
        // Killed without completing, it stays where it was, a quarter into its sixth pass.
        Assert.Equal(2.5f, X, 3);
    }

    [Fact]
    public void A_destroyed_target_ends_its_tweens_silently_but_lets_go_who_waits()
    {
        int ends = 0;
        bool resumed = false;
        IEnumerator Waits(Tween tween)
        {
            // End must let the routine go even if the tween is cut short, or it would wait for
            // good.
            yield return tween.End;
            resumed = true;
        }
        _world.Routines.Start(Waits(Move(10, 5).Then(() => ends++)));
        Run(.5);
        Assert.False(resumed);
        _box.Destroy();
        Run(.1);
        // The box had covered a tenth of the way. Its destruction frees the routine but does not
        // count as an end for Then.
        Assert.Equal((1, 0, true), (X, ends, resumed));
    }

    [Fact]
    public void A_rival_is_replaced_only_where_asked()
    {
        Move(10, 1);
        _box.Transform.ScaleTo(3, 1).By(Eases.Linear);
        Run(.5);
        Move(0, 1).Alone();
        Run(.5);
        // Alone drops the older move at 5 and starts from there, so half the way to 0 is 2.5; the
        // scale is no rival and goes on to 3.
        Assert.Equal(2.5f, X, 3);
        Assert.Equal(3, _box.Transform.LocalScale.X, 3);
        int ends = 0;
        _world.Tweens.Sequence().Append(Move(10, 1)).Insert(0, _box.Transform.ScaleTo(1, 1).By(Eases.Linear)).Then(() => ends++);
        // Its goal is the present X, so a rival that still played would show as a move. It has to
        // be found inside the other sequence, whose scale and callback go on.
        _world.Tweens.Sequence().Append(Move(X, 1)).Alone();
        Run(1);
        Assert.Equal((2.5f, 1, 1), (MathF.Round(X, 3), _box.Transform.LocalScale.X, ends));
    }

    [Fact]
    public void A_sequence_plays_its_parts_in_time_and_again_in_every_pass()
    {
        var calls = new List<string>();
        _world
            .Tweens.Sequence()
            .Call(() => calls.Add($"start {X:0.#}"))
            .Append(Move(10, 1).Then(() => calls.Add("there")))
            .Append(Move(0, 1))
            .Insert(.5f, _box.Transform.ScaleTo(2, 1))
            .Call(1.9f, () => calls.Add("soon"))
            .Repeat(2)
            .Then(() => calls.Add("end"));
        Run(1.5);
        Assert.Equal(5, X, 3);
        Assert.Equal(2, _box.Transform.LocalScale.X, 3);
        Run(.75);
        // A quarter into the second pass the scale is back at 1, because its part begins only at
        // .5 of each pass.
        Assert.Equal((2.5f, 1), (MathF.Round(X, 3), _box.Transform.LocalScale.X));
        Run(2);
        Assert.Equal(["start 0", "there", "soon", "start 0", "there", "soon", "end"], calls);
    }

    [Fact]
    public void What_a_step_throws_ends_only_that_tween()
    {
        int lines = 0;
        _world.Log.Written += _ => lines++;
        _world.Tweens.To(0f, 1f, 1, value =>
        {
            if (value > .3f)
                throw new InvalidOperationException();
        });
        Move(10, 1);
        Run(1);
        // One line in the log means that the tween was not played again after it threw, and the
        // other still arrives.
        Assert.Equal((1, 10), (lines, X));
    }

    [Fact]
    public void Angles_are_passed_all_or_the_shortest_way()
    {
        _box.Transform.LocalRotation = 350;
        var turn = _box.Transform.TurnTo(10, 1, shortest: true).By(Eases.Linear);
        Run(.5);
        // The short way from 350 to 10 leads up through 360 to 370, and half of it is 360.
        Assert.Equal(360, _box.Transform.LocalRotation, 2);
        turn.Kill();
        _box.Transform.TurnTo(-720, 1).By(Eases.Linear);
        Run(.5);
        // Without shortest the full way of 1080 degrees is turned: 360 - 540 = -180.
        Assert.Equal(-180, _box.Transform.LocalRotation, 2);
    }

    [Fact]
    public void A_path_leads_through_its_points_at_one_speed()
    {
        var places = new[] { new Vector3(10, 20, 0), new Vector3(20, 0, 0), new Vector3(40, 0, 0) };
        _box.Transform.MoveAlong(places, 1).By(Eases.Linear);
        var seen = new List<Vector3> { Vector3.Zero };
        for (int i = 0; i < 100; i++)
        {
            _world.Step(.01);
            seen.Add(_box.Transform.Position);
        }
        foreach (var place in places)
            Assert.Contains(seen, p => Vector3.Distance(p, place) < .7f);
        var steps = seen.Zip(seen.Skip(1), Vector3.Distance).ToArray();
        // The shortest step has to be nearly as long as the longest, though the points are not
        // evenly spaced.
        Assert.InRange(steps.Max() / steps.Min(), 1, 1.3f);
    }

    [Fact]
    public void Running_tweens_allocate_nothing()
    {
        long Allocated()
        {
            // Passes a second unmeasured, so that what only the first steps allocate is not
            // counted.
            Run(1);
            long before = GC.GetAllocatedBytesForCurrentThread();
            Run(5);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        long idle = Allocated();
        for (int i = 0; i < 50; i++)
            Move(i, 1000);
        _box.Transform.MoveAlong([Vector3.One, Vector3.UnitX], 1000);
        _box.Transform.ScaleTo(2, 1).Endless(backAndForth: true);
        Assert.Equal(idle, Allocated());
    }
}
