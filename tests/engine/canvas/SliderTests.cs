/*
 * Checks how a slider turns pointer, keys and code into a value, and when it tells of a change.
 * Make builds one with a track of 200 that starts at x 10, so a share of the range is a share of
 * those 200 pixels.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Engine;

public class SliderTests
{
    static Slider Make(Desk desk)
    {
        var o = desk.Box("slider", 0, 0, 220, 40);
        var slider = o.Add<Slider>();
        var track = desk.Box("track", 10, 0, 200, 40, o);
        slider.Fill = track.AddRect("fill").Rect.Fill();
        // The negative margins let the handle stand out by 20 on both sides of the value's point.
        slider.Handle = desk.Box("handle", 0, 0, 0, 0, track).Rect.Fill(-20, 0, -20, 0);
        return slider;
    }

    [Fact]
    public void A_handle_is_dragged_by_the_point_where_it_was_taken()
    {
        using var desk = new Desk();
        var slider = Make(desk);
        (slider.Max, slider.WholeNumbers) = (10, true);
        var told = new List<float>();
        slider.Changed.Add(told.Add);
        var handle = slider.Handle!.Object;
        // Taken 15 beside its middle, the handle must not jump on the press. Moved on by 60 of
        // 200, it gives .3 of 10, which is 3.
        desk.Point(desk.PixelOf(handle) + new System.Numerics.Vector2(15, 0));
        desk.Press();
        Assert.Empty(told);
        desk.Point(desk.PixelOf(handle) + new System.Numerics.Vector2(15 + 60, 0));
        Assert.Equal([3], told);
        Assert.Equal(60, slider.Fill!.Width, 3);
        desk.Release();
        // This is off the handle, so the value jumps to the pointer: (190 - 10) / 200 of 10 is 9.
        desk.Point(new System.Numerics.Vector2(190, 20));
        desk.Press();
        desk.Release();
        Assert.Equal(9, slider.Value);
        desk.Tap(Key.Left);
        Assert.Equal(8, slider.Value);
        slider.Direction = BarDirection.RightToLeft;
        desk.Tap(Key.Left);
        Assert.Equal([3, 9, 8, 9], told);
        // Running from the right, 9 of 10 leaves a tenth of the track: 10 + 20 = 30.
        Assert.Equal(30, desk.PixelOf(handle).X, 2);
    }

    [Fact]
    public void Values_stay_in_the_range_and_are_told_unless_set_silently()
    {
        using var desk = new Desk();
        var slider = Make(desk);
        var told = new List<float>();
        slider.Changed.Add(told.Add);
        // Max is still 1 here, so 1 is told and not 50.
        slider.Value = 50;
        slider.Max = 100;
        slider.Value = 50;
        slider.Value = 50;
        slider.SetSilently(70);
        // NaN is neither told nor kept.
        slider.Value = float.NaN;
        // Filling a slider anew isn't moving it.
        slider.Min = 80;
        Assert.Equal(80, slider.Value);
        slider.Value = 85.4f;
        slider.WholeNumbers = true;
        Assert.Equal(85, slider.Value);
        slider.Value = 86.7f;
        Assert.Equal([1, 50, 85.4f, 87], told);
        // Min and Max are now both 80; Share must be 0 and not a division by zero.
        slider.Max = 80;
        Assert.Equal(0, slider.Share);
    }
}
