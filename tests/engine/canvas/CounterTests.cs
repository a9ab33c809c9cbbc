/*
 * Tries a counter with its plus and minus buttons by mouse, keys, gamepad and wheel, and checks
 * the limits of its value. The constructor builds a fresh desk and counter for each test, starting
 * at 3 of 12, and gathers in _told the values that Changed reports. The first step comes before
 * any pointing, because the desk works out pixels from the rectangles as they are at that moment.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.Engine;

public sealed class CounterTests : IDisposable
{
    readonly Desk _desk = new();
    readonly Counter _counter;
    readonly List<int> _told = new();

    public CounterTests()
    {
        _counter = Kit.Counter(_desk.Canvas, 12, 3).Place(100, 100);
        _counter.Changed.Add(_told.Add);
        _desk.Step();
    }

    public void Dispose() => _desk.Dispose();

    void Wheel(float notches)
    {
        _desk.World.Input.Mouse.Turn(new Vector2(0, notches));
        _desk.Step();
    }

    [Fact]
    public void Held_down_it_counts_faster_and_faster_and_stops_at_the_end()
    {
        _desk.Click(_counter.Plus.Object);
        Assert.Equal([4], _told);
        _desk.Point(_counter.Minus.Object);
        _desk.Press();
        // With the frame of the press this makes 16 frames, .32 seconds, in which holding must not
        // count yet.
        _desk.Step(15);
        Assert.Equal(4, _counter.Value);
        var frames = new List<int>();
        for (int i = 0; i < 60; i++)
        {
            int before = _counter.Value;
            _desk.Step();
            if (_counter.Value != before)
                frames.Add(i);
        }
        _desk.Release();
        Assert.Equal([4, 3, 2, 1, 0], _told);
        // Four changes lead from 4 to 0, and the last gap between them must be shorter than the
        // first.
        Assert.True(frames[^1] - frames[^2] < frames[1] - frames[0], string.Join(" ", frames));
        Assert.False(_counter.Minus.CanInteract);
        _desk.Click(_counter.Minus.Object);
        Assert.Equal(0, _counter.Value);
    }

    [Fact]
    public void Keys_pads_and_the_wheel_count_too()
    {
        var pad = new Gamepad(1, "Pad");
        _desk.World.Input.Connect(pad);
        _desk.World.Selection.Select(_counter.Plus.Object);
        _desk.Tap(Key.Enter);
        // Three characters typed within one frame count one by one, and each is told.
        _desk.World.Input.Keyboard.Type("+-+");
        _desk.Step();
        Assert.Equal([4, 5, 4, 5], _told);
        _desk.Point(_counter.Text.Object);
        Wheel(-1);
        Assert.Equal(4, _counter.Value);
        pad.South.Set(true);
        _desk.Step();
        _desk.World.Selection.Submit();
        _desk.Step(60);
        pad.South.Set(false);
        _desk.Step();
        int reached = _counter.Value;
        // South is held for 60 frames after the submit, which leads from 4 to at least 7 and at
        // most 12, the upper limit. Once it is let go, nothing more may be added.
        Assert.InRange(reached, 7, 12);
        _desk.Step(60);
        Assert.Equal(reached, _counter.Value);
    }

    [Fact]
    public void It_keeps_within_what_there_is()
    {
        // Lowering Max below the value pulls the value from 3 to 2 without telling Changed.
        _counter.Max = 2;
        Assert.Equal("2/2", _counter.Text.Content);
        Assert.Empty(_told);
        _counter.Value = -5;
        (_counter.Max, _counter.Full) = (20, true);
        // Minus is locked because the value is 0, plus because of Full, although 20 is far away.
        Assert.Equal((0, false, false), (_counter.Value, _counter.Minus.CanInteract, _counter.Plus.CanInteract));
        _counter.Full = false;
        Assert.True(_counter.Plus.CanInteract);
    }

    [Fact]
    public void In_a_list_the_wheel_scrolls_until_somebody_counts()
    {
        var list = Kit.Scroll(_desk.Canvas).Place(500, 100, 300, 200);
        var counters = Enumerable.Range(0, 9).Select(_ => Kit.Counter(list.Content!.Object, 9, 5)).ToArray();
        _desk.Step(3);
        _desk.Point(counters[1].Text.Object);
        Wheel(-1);
        _desk.Step(30);
        Assert.All(counters, counter => Assert.Equal(5, counter.Value));
        Assert.True(list.Content!.AnchoredPosition.Y > 0);
        // The click makes 6 of 5 and hands the wheel to this counter, so the next notch makes 7
        // instead of scrolling.
        _desk.Click(counters[2].Plus.Object);
        Wheel(1);
        Assert.Equal(7, counters[2].Value);
    }
}
