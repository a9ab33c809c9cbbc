/*
 * Drives mouse and touches over a simulated desk and checks which scene objects hear of it, in
 * which order. Each test builds its own Desk, lays out boxes, acts with the pointer and then reads
 * the outcome from hit lists, counters or a diary of event names. Watch fills that diary and Take
 * reads and empties it, so an assertion sees only what came since the last reading. Objects and
 * handlers must be in place before the pointer action that should meet them, and waits are counted
 * in steps of the desk.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Tests.Engine;

public class PointerTests
{
    /// <summary>Writes down every event of some kinds that reaches an object.</summary>
    static void Watch(SceneObject o, List<string> diary, params PointerKind[] kinds)
    {
        // GetOrAdd lets the diary join handlers that the object already has, as in the test with
        // the broken one.
        var events = o.GetOrAdd<PointerEvents>();
        foreach (var kind in kinds)
            events.Add(kind, _ => diary.Add($"{o.Name} {kind}"));
    }

    static string Take(List<string> diary)
    {
        // An empty diary gives "", which is how the tests say that nothing was heard.
        string all = string.Join(", ", diary);
        diary.Clear();
        return all;
    }

    [Fact]
    public void Hits_come_in_the_reverse_of_the_drawing_order_and_heed_masks_and_groups()
    {
        using var desk = new Desk();
        var back = desk.Box("back", 0, 0, 200, 200);
        var window = desk.Box("window", 0, 0, 200, 200);
        var front = desk.Box("front", 50, 50, 100, 100, window);
        var sign = desk.Box("sign", 0, 0, 200, 200, back);
        // A canvas of its own takes sign out of its parent's place in the order: at 5 it comes
        // before window, and at -5 it falls behind even back, its parent.
        sign.Add<Canvas>().Order = 5;
        string Names(float x, float y) => string.Join(" ", desk.World.Pointers.HitsAt(new Vector2(x, y)).Select(hit => hit.Object.Name));

        Assert.Equal("sign front window back", Names(100, 100));
        Assert.Equal("sign window back", Names(20, 20));
        Assert.Equal("", Names(300, 20));
        sign.Get<Canvas>()!.Order = -5;
        Assert.Equal("front window back sign", Names(100, 100));
        sign.Active = false;

        // Squeezed to no width, front can't be hit. Mirrored, it covers x from -50 to 50 in place
        // of 50 to 150, so the point at 30 meets it.
        front.Rect.LocalScale = new Vector3(0, 1, 1);
        Assert.Equal("window back", Names(100, 100));
        front.Rect.LocalScale = new Vector3(-1, 1, 1);
        Assert.Equal("front window back", Names(30, 60));
        front.Rect.LocalScale = Vector3.One;
        var clip = window.Add<RectClip>();
        // 80 off each side of 200 leaves 80 to 120 open. The point at 60 lies on front but outside
        // that opening, while window isn't cut by its own clip.
        clip.Padding = new Padding(80);
        Assert.Equal("window back", Names(60, 60));
        Assert.Equal("front window back", Names(100, 100));
        // An unmasked canvas frees front from the clip, so 60 hits it again. Switched off, the
        // canvas takes front out of the hits even at 100, inside the opening.
        var free = front.Add<Canvas>();
        free.Masked = false;
        Assert.Equal("front window back", Names(60, 60));
        free.Enabled = false;
        Assert.Equal("window back", Names(100, 100));
        // The group speaks for window and for what lies under it, so only back is left.
        window.Add<OpacityGroup>().TakesHits = false;
        Assert.Equal("back", Names(100, 100));
    }

    /// <summary>A thing of the board, 80 units wide and high.</summary>
    sealed class Ground : Renderer, IHitTarget
    {
        public bool TakesHits => true;

        public override SKRect Bounds => new(-40, -40, 40, 40);

        public override void Paint(SKCanvas canvas, float opacity) { }

        /// <summary>
        /// The point is taken into local space first, because Bounds is local; if that fails,
        /// nothing is hit. Left and top edges count, right and bottom don't: -40 is in, 40 is out.
        /// </summary>
        public bool Contains(Vector2 world) => Transform.TryToLocal(world, out var p) && Bounds.Contains(p.X, p.Y);
    }

    [Fact]
    public void Things_of_the_board_and_of_the_interface_cover_each_other()
    {
        using var desk = new Desk();
        var diary = new List<string>();
        var cell = new SceneObject(desk.World, "cell");
        cell.Add<Ground>();
        Watch(cell, diary, PointerKind.Click);
        var pixel = desk.World.Camera.ToScreen(new Vector3(0, 0, 0));
        void Click(Vector2 at)
        {
            desk.Point(at);
            desk.Press();
            desk.Release();
        }
        // Two clicks but one entry: the second lands beside the cell.
        Click(pixel);
        Click(pixel + new Vector2(70, 30));
        Assert.Equal("cell Click", Take(diary));
        Assert.False(desk.World.Pointers.IsOverCanvas(pixel));
        // The panel covers the pixel by 50 on all sides, yet the cell still gets the click. Only
        // with an order of 1 does the canvas come before the board.
        var panel = desk.Box("panel", pixel.X - 50, pixel.Y - 50, 100, 100);
        Click(pixel);
        Assert.Equal("cell Click", Take(diary));
        panel.Add<Canvas>().Order = 1;
        Click(pixel);
        Assert.Equal("", Take(diary));
        Assert.True(desk.World.Pointers.IsOverCanvas(pixel));
    }

    [Fact]
    public void A_pointer_enters_and_leaves_the_whole_branch_and_hovers_after_a_while()
    {
        using var desk = new Desk();
        var diary = new List<string>();
        var row = desk.Box("row", 0, 0, 200, 100);
        var button = desk.Box("button", 0, 0, 100, 100, row);
        foreach (var o in new[] { row, button })
            Watch(o, diary, PointerKind.Enter, PointerKind.Leave, PointerKind.Hover);
        desk.Point(button);
        Assert.Equal("button Enter, row Enter", Take(diary));
        // 25 steps are too short for a hover, 50 are enough, and the row hovers along with the
        // button inside it.
        desk.Step(25);
        Assert.Equal("", Take(diary));
        desk.Step(25);
        Assert.Equal("button Hover, row Hover", Take(diary));
        // This point is off the button but still on the row, so the row hears no Leave.
        desk.Point(new Vector2(150, 50));
        Assert.Equal("button Leave", Take(diary));
        // Going inactive under the pointer brings no Leave, only a new Enter once the row is back.
        row.Active = false;
        desk.Step(25);
        row.Active = true;
        desk.Step();
        Assert.Equal("row Enter", Take(diary));
    }

    [Fact]
    public void A_press_is_a_click_unless_it_drags_what_lies_above_or_ends_elsewhere()
    {
        using var desk = new Desk();
        var diary = new List<string>();
        var list = desk.Box("list", 0, 0, 400, 400);
        var button = desk.Box("button", 0, 0, 100, 100, list);
        var bin = desk.Box("bin", 500, 0, 100, 100);
        Watch(list, diary, PointerKind.DragBegin, PointerKind.Drag, PointerKind.DragEnd);
        Watch(button, diary, PointerKind.Down, PointerKind.Up, PointerKind.Click);
        Watch(bin, diary, PointerKind.Drop, PointerKind.Click);

        // A move of 4 by 4 stays a click. One of 500 takes the press from the button, which hears
        // Up without Click, and hands it to the list above, which listens to drags.
        desk.Drag(button, 4, 4, 2);
        desk.Release();
        Assert.Equal("button Down, button Up, button Click", Take(diary));
        desk.Drag(button, 500, 0, 2);
        Assert.Equal("button Down, button Up, list DragBegin, list Drag, list Drag", Take(diary));
        // The pointer is now at x 550, inside bin. Drop comes before DragEnd, and bin hears no
        // Click because the press began elsewhere.
        desk.Release();
        Assert.Equal("bin Drop, list DragEnd", Take(diary));

        // Within one frame, in which the mouse moves on, and on something that goes away under the pointer.
        desk.Point(button);
        var mouse = desk.World.Input.Mouse;
        // All three changes come before a single step. The click must go to the button, where the
        // press took place, and not to bin, where the mouse ends.
        mouse.Left.Set(true);
        mouse.Left.Set(false);
        mouse.MoveTo(desk.PixelOf(bin));
        desk.Step();
        Assert.Equal("button Down, button Up, button Click", Take(diary));
        desk.Step();
        Assert.Equal(desk.PixelOf(bin), mouse.Position);
        desk.Point(button);
        desk.Press();
        // What is gone before the release hears neither Up nor Click.
        button.Active = false;
        desk.Release();
        Assert.Equal("button Down", Take(diary));
    }

    [Fact]
    public void Fingers_are_followed_one_by_one_and_the_mouse_is_not_a_second_time()
    {
        using var desk = new Desk();
        var diary = new List<string>();
        var a = desk.Box("a", 0, 0, 100, 100);
        var b = desk.Box("b", 200, 0, 100, 100);
        Watch(a, diary, PointerKind.Enter, PointerKind.Leave, PointerKind.Click);
        Watch(b, diary, PointerKind.Enter, PointerKind.Leave, PointerKind.Click);
        var touches = desk.World.Input.Touches;
        touches.Begin(1, desk.PixelOf(a));
        touches.Begin(2, desk.PixelOf(b));
        desk.Step();
        // Finger 2 ends with b Leave while finger 1 still holds a, so the two presses don't
        // disturb each other.
        touches.End(2, desk.PixelOf(b));
        desk.Step();
        touches.End(1, desk.PixelOf(a));
        desk.Step();
        Assert.Equal("a Enter, b Enter, b Click, b Leave, a Click, a Leave", Take(diary));
        // Unlike a lifted finger, the mouse stays over a after its click, so no Leave follows.
        desk.Click(a);
        Assert.Equal("a Enter, a Click", Take(diary));
        Assert.Contains(desk.World.Input.Touches.Now, touch => touch.Finger == Touches.MouseFinger);
    }

    [Fact]
    public void Code_can_fire_any_event_and_one_broken_handler_stops_no_other()
    {
        using var desk = new Desk();
        var diary = new List<string>();
        var button = desk.Box("button", 0, 0, 100, 100);
        var label = desk.Box("label", 0, 0, 50, 50, button);
        // Added before the diary's handler, so that one is reached only if the exception is caught
        // between the two. Click gets to button once, hence a single fault.
        button.Add<PointerEvents>().Add(PointerKind.Click, _ => throw new InvalidOperationException("broken"));
        Watch(button, diary, PointerKind.Click, PointerKind.Enter);
        // Send asks just the object itself, and label has no handlers. SendUp climbs until an
        // object takes the event and returns that object.
        Assert.False(desk.World.Pointers.Send(label, PointerKind.Click));
        Assert.Same(button, desk.World.Pointers.SendUp(label, PointerKind.Click));
        Assert.True(desk.World.Pointers.Send(button, PointerKind.Enter));
        Assert.Equal("button Click, button Enter", Take(diary));
        Assert.Single(desk.Faults);
    }

    [Fact]
    public void The_second_half_of_a_double_click_presses_nothing_that_has_just_appeared()
    {
        using var desk = new Desk();
        // Both cover the same square, so once answer is active, a click aimed at door can land on
        // answer.
        var (door, answer) = (desk.Box("door", 0, 0, 100, 100), desk.Box("answer", 0, 0, 100, 100));
        int answers = 0;
        door.Add<Button>().Clicked.Add(() => answer.Active = true);
        answer.Add<Button>().Clicked.Add(() => answers++);
        answer.Active = false;
        desk.Click(door);
        desk.Step(5);
        desk.Click(door);
        Assert.Equal((true, 0), (answer.Active, answers));
        desk.Step(30);
        desk.Click(answer);
        desk.Click(answer);
        Assert.Equal(2, answers);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_taps_on_and_on_buys_nothing_that_appears_under_his_pointer(bool spends)
    {
        using var desk = new Desk();
        var purchase = Kit.Tile(desk.Canvas, Glaze.Sea);
        int purchases = 0;
        purchase.Rect.Place(0, 0, 100, 100);
        (purchase.Spends, purchase.IsFinal) = (spends, !spends);
        purchase.Clicked.Add(() => purchases++);
        purchase.Object.Active = false;
        // The tile shows from the third tap on. By the sixth it has been there for over 60 steps,
        // more than the 30 that were enough for answer above, so time alone doesn't open it while
        // the taps go on.
        for (int i = 0; i < 6; i++)
        {
            purchase.Object.Active = i > 1;
            desk.Click(purchase.Object);
            desk.Step(22);
        }
        Assert.Equal(0, purchases);
        // With the 22 steps of the last round this makes a pause of 42, after which two quick
        // clicks both count.
        desk.Step(20);
        desk.Click(purchase.Object);
        desk.Click(purchase.Object);
        Assert.Equal(2, purchases);
    }

    sealed class Pad : IInputHandler
    {
        public int Frames;

        public bool Active { get; set; }

        public void Update() => Frames++;
    }

    [Fact]
    public void Another_input_handler_takes_over_and_lets_go_of_a_press()
    {
        using var desk = new Desk();
        var diary = new List<string>();
        var button = desk.Box("button", 0, 0, 100, 100);
        Watch(button, diary, PointerKind.Down, PointerKind.Up, PointerKind.Click);
        var pad = new Pad();
        desk.World.Pointers.Handlers.Add(pad);
        desk.Point(button);
        desk.Press();
        // Taking over ends the press with Up but no Click, and the later release adds nothing. The
        // pad counts two steps and the one of the release; before, while inactive, it wasn't
        // updated.
        pad.Active = true;
        desk.Step(2);
        desk.Release();
        Assert.Equal("button Down, button Up", Take(diary));
        Assert.Equal(3, pad.Frames);
    }
}
