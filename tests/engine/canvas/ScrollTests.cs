/*
 * Checks scroll views moved by drags, keys, wheel, scrollbar and code. List builds the usual
 * scene, in which content of 1000 under a view of 300 leaves 700 to scroll: the content's Y runs
 * from 0 at the top to 700 at the end, while VerticalPosition runs from 1 down to 0. The tests
 * move the content one way and compare both numbers, the velocity and the Changed events. Ruled is
 * a subclass that overrides the steps of a drag.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.Engine;

public class ScrollTests
{
    /// <summary>A list 300 high over rows of 100 that together are 1000 high.</summary>
    static (ScrollView View, SceneObject Content) List(Desk desk, ScrollMovement movement, int rows = 10)
    {
        var o = desk.Box("list", 0, 0, 200, 300);
        var view = o.Add<ScrollView>();
        var content = o.AddRect("content");
        content.Rect.Place(0, 0, 200, 0);
        content.Add<ColumnLayout>();
        // The content is placed with no height and gets its 1000 from the fitter, which adds up
        // the rows. That is why List steps twice before it hands out the view.
        content.Add<SizeFitter>().FitsHeight = true;
        for (int i = 0; i < rows; i++)
            desk.Box($"row {i}", 0, 0, 200, 100, content).Add<Button>();
        view.Content = content.Rect;
        view.Horizontal = false;
        view.Movement = movement;
        desk.Step(2);
        return (view, content);
    }

    [Fact]
    public void Dragging_moves_the_content_and_rolls_on_until_the_end()
    {
        using var desk = new Desk();
        var (view, content) = List(desk, ScrollMovement.Clamped);
        int clicks = 0,
            changes = 0;
        content.Children[1].Get<Button>()!.Clicked.Add(() => clicks++);
        view.Changed.Add(_ => changes++);
        desk.Drag(content.Children[1], 0, -100);
        // The first step of 20 only told that it is a drag.
        Assert.Equal(80, content.Rect.AnchoredPosition.Y, 2);
        desk.Release();
        // The press began on a button, but once it's a drag the button must not click.
        Assert.Equal(0, clicks);
        desk.Step(5);
        // Above 80, so the content rolled on after the release; below, it must come to rest short
        // of 700, slowed down and not stopped by the end.
        Assert.InRange(content.Rect.AnchoredPosition.Y, 101, 700);
        desk.Step(300);
        Assert.Equal(Vector2.Zero, view.Velocity);
        float rest = content.Rect.AnchoredPosition.Y;
        int heard = changes;
        // A view at rest must not go on raising Changed.
        desk.Step(5);
        Assert.Equal(heard, changes);
        // A touch stops it, and the end holds.
        desk.Drag(desk.Canvas.Child("list")!, 0, -2000, 2);
        Assert.Equal(700, content.Rect.AnchoredPosition.Y, 2);
        Assert.True(rest < 700);
        Assert.Equal(0, view.VerticalPosition, 3);
    }

    [Fact]
    public void Keys_lead_through_all_of_a_list_that_is_longer_than_its_view()
    {
        using var desk = new Desk();
        var (view, content) = List(desk, ScrollMovement.Elastic);
        view.Object.Add<RectClip>();
        foreach (var row in content.Children)
        {
            desk.Tap(Key.Tab);
            desk.Step(20);
            Assert.Same(row, desk.World.Selection.Current);
            // How far the row's top lies below the view's top. A row of 100 is wholly in view from
            // 0 to 200: the last one sits at 900, less 700 scrolled, which gives 200.
            float above = -row.Rect.AnchoredPosition.Y - content.Rect.AnchoredPosition.Y;
            Assert.InRange(above, -.01f, 200.01f);
        }
        Assert.Equal(700, content.Rect.AnchoredPosition.Y, 1f);
    }

    [Fact]
    public void An_elastic_end_gives_way_and_springs_back()
    {
        using var desk = new Desk();
        var (view, content) = List(desk, ScrollMovement.Elastic);
        desk.Drag(desk.Canvas.Child("list")!, 0, 200);
        // Pulled 200 past the top, the content follows by 150 at most, so the end resists without
        // holding fast.
        Assert.InRange(content.Rect.AnchoredPosition.Y, -150, -20);
        desk.Release();
        desk.Step(100);
        Assert.Equal(0, content.Rect.AnchoredPosition.Y, 1);
        Assert.Equal(Vector2.Zero, view.Velocity);
    }

    [Fact]
    public void Code_wheel_and_scrollbar_move_the_content_and_all_are_told()
    {
        using var desk = new Desk();
        var (view, content) = List(desk, ScrollMovement.Elastic);
        var bar = desk.Box("bar", 210, 0, 20, 300).Add<Scrollbar>();
        bar.Direction = BarDirection.BottomToTop;
        bar.Handle = desk.Box("handle", 0, 0, 0, 0, bar.Object).Rect.Fill();
        view.VerticalScrollbar = bar;
        view.VerticalVisibility = ScrollbarVisibility.AutoHide;
        var told = new List<float>();
        view.Changed.Add(position => told.Add(position.Y));

        // 350 of 700 is .5. The bar's size is 300 / 1000 = .3, which makes a handle of 90 on a bar
        // of 300.
        content.Rect.AnchoredPosition = new Vector2(content.Rect.AnchoredPosition.X, 350);
        desk.Step();
        Assert.Equal([.5f], told);
        Assert.Equal((.3f, .5f), (bar.Size, bar.Value));
        Assert.Equal(90, bar.Handle.Height, 2);

        // The handle has 300 - 90 = 210 to travel, so 105 downwards takes it from the middle to
        // the end.
        desk.Drag(bar.Handle.Object, 0, 105);
        desk.Release();
        Assert.Equal(0, view.VerticalPosition, 3);
        Assert.Equal(700, content.Rect.AnchoredPosition.Y, 2);
        desk.Point(content.Children[8]);
        // Two notches upwards move the content by 200, from 700 to 500.
        desk.World.Input.Mouse.Turn(new Vector2(0, 2));
        desk.Step(40);
        Assert.Equal(500, content.Rect.AnchoredPosition.Y, 1);
        view.VerticalPosition = 1;
        Assert.Equal(0, content.Rect.AnchoredPosition.Y, 2);

        // The loop ends only because Destroy takes a row out of Children at once. Two rows are 200
        // high and fit into 300, so the bar hides.
        while (content.Children.Count > 2)
            content.Children[0].Destroy();
        desk.Step(2);
        Assert.False(bar.Object.Active);
    }

    /// <summary>Takes over each step, as long lists do.</summary>
    sealed class Ruled : ScrollView
    {
        public readonly List<string> Steps = new();

        public override void OnDragBegin(PointerEvent e)
        {
            Steps.Add("begin");
            base.OnDragBegin(e);
        }

        protected override void OnLateUpdate()
        {
            // The base goes first, so that the position set here is the one that stays.
            base.OnLateUpdate();
            if (Dragging)
                SetContentPosition(new Vector2(0, 42));
        }

        /// <summary>
        /// No overshoot is reported for any move, so the view finds nothing to hold back.
        /// </summary>
        protected override Vector2 Overshoot(Vector2 moved) => Vector2.Zero;
    }

    [Fact]
    public void A_subclass_can_take_over()
    {
        using var desk = new Desk();
        var o = desk.Box("list", 0, 0, 200, 300);
        var view = o.Add<Ruled>();
        view.Content = o.AddRect("content").Rect.Place(0, 0, 200, 1000);
        // Drag leaves the button held, and Ruled sets 42 only while Dragging. The base alone would
        // have followed the pointer.
        desk.Drag(o, 0, -100);
        Assert.Equal(["begin"], view.Steps);
        Assert.Equal(42, view.Content.AnchoredPosition.Y);
    }
}
