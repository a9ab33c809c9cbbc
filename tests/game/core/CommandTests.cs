/*
 * Checks how commands start, complete and report, alone and joined into sequences, parallel groups
 * and queues. Most tests write what happens into the shared list _seen and compare its order. Note
 * gives a command that is over at once, Slow one that stays open until End. Where time matters,
 * the test game is stepped by frames of a tenth of a second.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Core;

public class CommandTests
{
    readonly TestGame _game = new();
    readonly List<string> _seen = [];

    /// <summary>Ends when it is told to.</summary>
    sealed class Slow(IContext context, List<string> seen) : Command(context)
    {
        public void End() => Complete();

        protected override void OnExecute(object?[] args) => seen.Add("start " + string.Join(",", args));

        protected override void OnComplete() => seen.Add("complete");
    }

    /// <summary>
    /// The text is both the command's name in the log and the entry it leaves in _seen.
    /// </summary>
    CallMethodCommand Note(string text) => new(_game.Context, text, () => _seen.Add(text));

    [Fact]
    public void A_command_is_done_once_however_often_it_completes()
    {
        var command = new Slow(_game.Context, _seen).OnDone(() => _seen.Add("done"));
        command.Execute(1, "a");
        Assert.False(command.IsCompleted);
        command.ForceComplete();
        command.End();
        // Completing twice runs OnComplete twice, but the done callback once. Code in OnComplete
        // must therefore bear repetition.
        Assert.Equal(["start 1,a", "complete", "done", "complete"], _seen);
        Assert.True(command.IsCompleted);
        Assert.Contains("ForceComplete of Command: Slow", _game.Lines);

        _seen.Clear();
        var disposed = new Slow(_game.Context, _seen).OnDone(() => _seen.Add("done"));
        disposed.Dispose();
        disposed.End();
        // A disposed command drops its callbacks, while OnComplete still runs when it is ended.
        Assert.Equal(["complete"], _seen);
    }

    [Fact]
    public void Commands_are_logged_while_the_configuration_wants_it()
    {
        var config = new Config();
        _game.Context.Add(() => config);
        Note("Join").Execute();
        // The same config object is read again for each command, so the switch works at once and
        // the second note leaves no line.
        config.LogCommands = false;
        Note("  ").Execute();
        string header = ConsoleHeaders.Commands;
        Assert.Equal("<color=lime><b>Commands</b></color>", header);
        Assert.Equal([$"{header} => CallMethodCommand[Join].Execute", $"{header} => CallMethodCommand[Join].Complete"], _game.Lines);
        // A blank name is left out of the key together with its brackets.
        Assert.Equal("CallMethodCommand", Note("  ").CommandKey);
    }

    [Fact]
    public void A_sequence_reports_each_step_and_then_its_end()
    {
        var slow = new Slow(_game.Context, _seen);
        // The null is skipped and not counted, hence a total of 3. Arguments of Execute reach the
        // steps, as "start x" shows.
        var sequence = new SequenceCommand { Note("a"), slow, null, Note("b") }
            .OnCurrentCommandDone((_, step) => _seen.Add($"{step.Done}/{step.Total}"))
            .OnDone(() => _seen.Add("done"));
        sequence.Execute("x");
        sequence.Execute("ignored while a command runs");
        // Each step is reported before the next one starts, and the second Execute leaves no trace
        // while slow is running.
        Assert.Equal(["a", "1/3", "start x"], _seen);
        slow.End();
        Assert.Equal(["a", "1/3", "start x", "complete", "2/3", "b", "3/3", "done"], _seen);

        _seen.Clear();
        new SequenceCommand().OnDone(() => _seen.Add("empty")).Execute();
        new ParallelSequenceCommand().OnDone(() => _seen.Add("empty")).Execute();
        // With nothing to wait for, both kinds are done within Execute itself.
        Assert.Equal(["empty", "empty"], _seen);
    }

    [Fact]
    public void A_sequence_that_is_forced_ends_with_its_running_command()
    {
        var slow = new Slow(_game.Context, _seen);
        var sequence = new SequenceCommand { slow, Note("b") }.OnDone(() => _seen.Add("done"));
        sequence.Execute();
        sequence.ForceComplete();
        // Forcing does not cut off the running command: neither its completion nor "done" is seen
        // until it ends by itself. The entry ends in a blank because there were no arguments.
        Assert.Equal(["start "], _seen);
        slow.End();
        Assert.Equal("done", _seen[^1]);
    }

    [Fact]
    public void Commands_side_by_side_are_done_with_the_last_of_them()
    {
        var (one, two) = (new Slow(_game.Context, _seen), new Slow(_game.Context, _seen));
        new ParallelSequenceCommand { one, Note("b"), two }
            .OnDone(() => _seen.Add("done"))
            .Execute();
        // They end in the reverse order of their start, so the group has to count the open ones
        // and not watch the last in the list.
        two.End();
        Assert.DoesNotContain("done", _seen);
        one.End();
        Assert.Equal("done", _seen[^1]);
    }

    [Fact]
    public void A_queue_starts_one_command_a_frame_and_none_once_released()
    {
        var queue = new CommandsQueue(_game.Context);
        var slow = new Slow(_game.Context, _seen);
        queue.AddCommand(Note("a"));
        queue.AddCommand(Note("b"));
        queue.AddCommand(slow);
        queue.AddCommand(new Slow(_game.Context, _seen).OnDone(() => _seen.Add("forced")));
        Assert.Empty(_seen);
        _game.Step();
        Assert.Equal(["a"], _seen);
        _game.Step(3);
        // Three more frames start b and slow, but the fourth command has to wait while slow is
        // open.
        Assert.Equal(["a", "b", "start "], _seen);
        Assert.Same(slow, queue.CurrentActive);

        queue.Release();
        slow.End();
        _game.Step(2);
        // Release completes the waiting command without starting it: "complete" and "forced" come
        // from there, with no second "start ". The last "complete" is slow's own, and its end
        // starts nothing more.
        Assert.Equal(["a", "b", "start ", "complete", "forced", "complete"], _seen);
    }

    [Fact]
    public void An_action_waits_for_its_delay_unless_it_is_called_off()
    {
        _game.Do(() =>
        {
            new ExecuteActionCommand(_game.Context, () => _seen.Add("now")).Execute();
            // A delay of zero still waits for the next frame, unlike no delay at all.
            new ExecuteActionCommand(_game.Context, () => _seen.Add("frame")).WithDelay(TimeSpan.Zero).Execute();
            new ExecuteActionCommand(_game.Context, () => _seen.Add("late")).WithDelay(TimeSpan.FromSeconds(1)).Execute();
            var off = new ExecuteActionCommand(_game.Context, () => _seen.Add("never")).WithDelay(TimeSpan.FromSeconds(.5));
            off.Execute();
            off.Dispose();
        });
        Assert.Equal(["now"], _seen);
        _game.Step();
        Assert.Equal(["now", "frame"], _seen);
        // Twenty frames are two seconds, long past both the late action and the one called off at
        // half a second.
        _game.Step(20);
        Assert.Equal(["now", "frame", "late"], _seen);
        Assert.Throws<ArgumentException>(() => new ExecuteActionCommand(_game.Context, () => { }).WithDelay(TimeSpan.FromSeconds(-1)));
    }

    [Fact]
    public void Waits_end_in_their_own_time()
    {
        bool open = false;
        _game.Do(() =>
        {
            new WaitCommand(_game.Context, .5f).OnDone(() => _seen.Add("half")).Execute();
            // The cast picks the constructor that takes a Wait; a null one lasts one frame.
            new WaitCommand(_game.Context, (Wait?)null).OnDone(() => _seen.Add("frame")).Execute();
            new WaitUntilCommand(_game.Context, () => open).OnDone(() => _seen.Add("open")).Execute();
        });
        // Four frames make .4 seconds, just short of the half; the fifth one ends it.
        _game.Step(4);
        Assert.Equal(["frame"], _seen);
        _game.Step();
        Assert.Equal(["frame", "half"], _seen);
        open = true;
        _game.Step();
        Assert.Equal(["frame", "half", "open"], _seen);
    }
}
