/*
 * Checks a frame that is shown at the pointer while the pointer is over a view, but only after a
 * button has switched this on. Each check moves the mouse to a point given as a distance from the
 * middle of the view, and runs one step so that the pointer is read.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.GameView;

public sealed class ZoomPointerTests
{
    [Fact]
    public void The_frame_follows_the_pointer_over_its_view_and_goes_with_it()
    {
        using var world = new World(new WorldOptions());
        RectTransform frame = null!,
            view = null!;
        Button button = null!;
        world.Do(() =>
        {
            var root = new SceneObject(world, "Canvas");
            root.Add<Canvas>();
            view = root.AddRect("View").Rect.Place(100, 100, 400, 300);
            frame = root.AddRect("Frame").Rect.Place(0, 0, 100, 50);
            button = root.AddRect("Button").Add<Button>();
            root.Add<ZoomPointer>().Initialize(button, frame, view, new Vector2(50));
        });
        // In the view, from its middle.
        void Point(float x)
        {
            world.Input.Mouse.MoveTo(world.Camera.ToScreen(new Vector3(view.ToWorld((view.Min + view.Max) / 2 + new Vector2(x, 0)), 0)));
            world.Step(.02);
        }
        var home = frame.AnchoredPosition;
        Point(0);
        Assert.False(frame.Object.Active);

        world.Do(button.Click);
        Point(0);
        Assert.True(frame.Object.Active);
        // The frame is held by its first corner, not by its middle.
        Assert.Equal(0, Vector2.Distance(view.ToWorld((view.Min + view.Max) / 2), frame.WorldCorners[0]), .01f);
        // A little beside the view, then far.
        Point(-220);
        // The view ends 200 from its middle. So 220 is 20 outside and still counts, while 260 is
        // 60 outside, beyond the 50 given to Initialize, and sends the frame home.
        Assert.True(frame.Object.Active);
        Point(-260);
        Assert.Equal((false, home), (frame.Object.Active, frame.AnchoredPosition));
    }
}
