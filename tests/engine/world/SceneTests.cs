/*
 * Checks what a World promises about its objects: the order of a component's callbacks, when
 * templates wake, how places follow a parent, how rectangles follow anchors, and the order in
 * which items are disposed. Each test builds its own world and reads the outcome after a change or
 * a Step. Diary notes its callbacks, and Take hands them over and empties it, so a comparison
 * covers only what happened since the last one.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.Engine;

public class SceneTests
{
    sealed class Diary : Component
    {
        public readonly List<string> Lines = new();

        protected override void OnCreate() => Lines.Add("create");

        protected override void OnEnable() => Lines.Add("enable");

        protected override void OnStart() => Lines.Add("start");

        protected override void OnUpdate() => Lines.Add("update");

        protected override void OnDisable() => Lines.Add("disable");

        protected override void OnDestroy() => Lines.Add("destroy");

        public string Take()
        {
            string lines = string.Join(" ", Lines);
            Lines.Clear();
            return lines;
        }
    }

    [Fact]
    public void A_component_lives_in_order_and_ends_with_a_hidden_or_destroyed_parent()
    {
        using var world = new World();
        var parent = new SceneObject(world, "parent") { Active = false };
        // Under a hidden parent even OnCreate is held back. Showing the parent brings create and
        // enable at once, while start waits for the first Step and comes just before the first
        // update.
        var diary = parent.AddChild("child").Add<Diary>();
        Assert.Equal("", diary.Take());
        parent.Active = true;
        Assert.Equal("create enable", diary.Take());
        world.Step(.01);
        world.Step(.01);
        Assert.Equal("start update update", diary.Take());
        parent.Active = false;
        world.Step(.01);
        parent.Active = true;
        world.Step(.01);
        // The hidden Step brings no update, and showing the object again repeats neither create
        // nor start.
        Assert.Equal("disable enable update", diary.Take());
        parent.Destroy();
        world.Step(.01);
        Assert.Equal("disable destroy", diary.Take());
        Assert.False(diary.Alive());
        Assert.False(diary.Object.Alive());
        // Waking a destroyed object is let pass without an exception and calls nothing.
        diary.Object.Active = true;
        Assert.Equal("", diary.Take());
    }

    [Fact]
    public void A_template_wakes_when_it_is_complete_and_its_prototype_never()
    {
        using var world = new World();
        Diary? seen = null;
        var template = new Template("Row", root =>
        {
            seen = root.Add<Diary>();
            // The component exists while the builder runs but has not woken; that waits until the
            // whole tree is built.
            Assert.Empty(seen.Lines);
            root.AddRect("label");
        });
        world.Templates.Add(template);
        world.Templates.Prototype(template);
        Assert.Equal("", seen!.Take());
        // The builder runs again for the row and puts the row's own diary into seen, so the next
        // Take no longer reads the prototype's.
        var row = template.Instantiate(world);
        Assert.Equal("create enable", seen!.Take());
        Assert.Equal("Row(Clone)", row.Name);
    }

    [Fact]
    public void Moving_to_another_parent_keeps_the_place_in_the_world_on_request()
    {
        using var world = new World();
        var a = new SceneObject(world, "a");
        a.Transform.LocalPosition = new Vector3(10, 5, 0);
        a.Transform.LocalScale = new Vector3(2, 2, 1);
        a.Transform.LocalRotation = 90;
        var child = a.AddChild("child");
        child.Transform.LocalPosition = new Vector3(1, 0, 3);
        // Local (1, 0) is doubled to (2, 0), turned by 90 degrees to (0, 2) and moved by (10, 5),
        // which gives (10, 7). The scale of z is 1, so 3 stays.
        Near(new Vector3(10, 7, 3), child.Transform.Position);
        child.SetParent(null);
        Near(new Vector3(10, 7, 3), child.Transform.LocalPosition);
        Assert.Equal(90, child.Transform.LocalRotation, 3);
        // Here the local numbers are kept and the place changes: (10, 7) is doubled to (20, 14)
        // and turned to (-14, 20) before a's own position is added.
        child.SetParent(a, keepWorldPlace: false);
        Near(new Vector3(10, 5, 0) + new Vector3(-14, 20, 3), child.Transform.Position);
        // A scale of zero can't be undone, so the way back must answer false instead of giving a
        // point.
        a.Transform.LocalScale = Vector3.Zero;
        Assert.False(child.Transform.TryToLocal(Vector2.Zero, out _));

        static void Near(Vector3 expected, Vector3 actual) => Assert.True((expected - actual).Length() < 1e-3f, $"{expected} but {actual}");
    }

    [Fact]
    public void A_rectangle_follows_its_parents_size_by_its_anchors()
    {
        using var world = new World();
        var canvas = new Template("Root", root => root.Add<Canvas>()).Instantiate(world);
        var panel = canvas.AddRect("panel").Rect.Place(100, 50, 400, 200);
        var corner = panel.Object.AddRect("corner").Rect.At(1, 0, -10, 10, 40, 20);
        // World coordinates start in the middle of a 1920 by 1080 canvas with y upwards, while
        // Place and At count from the upper left. The panel's right edge is at 500, so this upper
        // right corner lies at (-470, 480).
        Assert.Equal(new Vector2(100 + 400 - 10 - 960, 540 - 50 - 10), corner.WorldCorners[2]);
        var filling = panel.Object.AddRect("filling").Rect.Fill(5, 6, 7, 8);
        // The margins are taken off the panel: 400 - 5 - 7 = 388 and 200 - 6 - 8 = 186. Widening
        // the panel by 200 must widen this one as much and carry the corner along.
        Assert.Equal(new Vector2(388, 186), filling.Size);
        panel.Width = 600;
        Assert.Equal(new Vector2(588, 186), filling.Size);
        Assert.Equal(new Vector2(100 + 600 - 10 - 960, 540 - 50 - 10), corner.WorldCorners[2]);
    }

    /// <summary>
    /// T is not used inside; it makes two distinct types, so that the world is asked for two
    /// different items.
    /// </summary>
    sealed class Thing<T>(string name, List<string> gone) : IDisposable
    {
        public void Dispose() => gone.Add(name);
    }

    [Fact]
    public void What_a_thing_of_the_world_needs_outlives_it()
    {
        var gone = new List<string>();
        using (var world = new World())
            world.Item(_ =>
            {
                // The folder is asked for while the log is still being made, so it is finished
                // first and must be disposed last.
                world.Item(_ => new Thing<int>("folder", gone));
                return new Thing<string>("log", gone);
            });
        Assert.Equal(["log", "folder"], gone);
    }
}
