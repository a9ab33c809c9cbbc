/*
 * Sets up three scenes whose look changes with time: controls under a pointer, a spinner, and
 * hints beside a running text. The methods return at once; the changes come afterwards, as
 * Show.Play steps the world and stops at the moments in At. Those must ascend, for its time never
 * goes back. Marked methods must keep this signature, since Show.All turns them into an
 * Action<SceneObject>.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>How controls move from state to state, as strips of pictures.</summary>
static class MotionShows
{
    [Showcase("motion-press", At = [.1, .14, .17, .2, .3, .5, .54, .6, .7])]
    static void Press(SceneObject root)
    {
        Kit.Panel(root).Place(28, 28, 1864, 1024);
        Glaze[] glazes = [Glaze.Sun, Glaze.Sea, Glaze.Leaf, Glaze.Coral, Glaze.Iris, Glaze.Shell, Glaze.Night];
        // Four to a row: button 5 lands in column 1 of the second row, at x 520 and y 260, and is
        // 66 high instead of 100.
        var buttons = glazes
            .Select(
                (glaze, i) =>
                    Kit.Button(root, glaze, "Press me", i % 2 == 0 ? Symbol.PlayFill : default)
                        .Place(80 + i % 4 * 440, 100 + i / 4 * 160, 400, i < 4 ? 100 : 66)
            )
            .ToArray();
        var toggle = Kit.Toggle(root).Place(80, 420);
        var tabs = Kit.Tabs(root, "Pawns", "Dice", "Maps").Place(240, 410);
        var row = Kit.Row(Kit.Hollow(root).Place(720, 400, 500, 96).Object, "Captain Kiko", "In a match").Place(10, 10, 480, 76);
        var progress = Kit.Progress(root, Glaze.Sun, .2f).Place(1280, 410);
        var item = Kit.Item(root, Glaze.Iris, Emoji.Unicorn, 4).Place(80, 540);
        item.Clicked.Add(static () => { });
        var all = buttons.Append<Selectable>(row).Append(item).ToArray();
        var pointer = new PointerEvent();
        // Each call starts a sequence of its own, so seconds count from the building of the scene
        // and not from the step before.
        void At(float seconds, Action action) => root.World.Tweens.Sequence().Call(seconds, action);
        // Toggle, tabs and progress aren't in the array; they take part by their values, changed
        // together with the pointer's entry.
        At(.1f, () =>
        {
            foreach (var control in all)
                control.OnPointerEnter(pointer);
            (toggle.IsOn, tabs.Selected, progress.Value, row.Chosen) = (true, 2, .8f, true);
        });
        At(.3f, () =>
        {
            foreach (var control in all)
                control.OnPointerDown(pointer);
        });
        At(.5f, () =>
        {
            foreach (var control in all)
            {
                control.OnPointerUp(pointer);
                control.OnPointerLeave(pointer);
            }
            buttons[1].Interactable = false;
        });
    }

    [Showcase("motion-waiting", At = [.1, .2, .3, .4, .5, .6])]
    static void Waiting(SceneObject root)
    {
        Kit.Sea(root);
        Kit.Veil(root);
        Kit.Spinner(root, Emoji.GameDie, 120).At(.5f, .5f, 0, -40);
        Kit.Heading(root, "Looking for players…").OnWater().Aligned(Alignment.Center).At(.5f, .5f, 0, 80, 900, 60);
    }

    [Showcase("motion-hints", At = [1.2, 3, 4])]
    static void Hints(SceneObject root)
    {
        Kit.Panel(root).Place(28, 28, 1864, 1024);
        var places = new (float X, float Y)[] { (40, 40), (900, 500), (1810, 40), (40, 970), (1810, 970) };
        // x and y are new in each round, so a hint that asks for its text later still tells its
        // own place.
        foreach (var (x, y) in places)
            Kit.IconButton(root, Glaze.Sea, Symbol.GearSixFill)
                .Place(x, y)
                .Hinted(() => $"This one stands at {x:0} and {y:0}, as far as anybody knows")
                .Get<Hint>()!
                .OnPointerHover(new PointerEvent());
        var name = Kit.Text(
                Kit.Hollow(root).Place(700, 300, 300, 50).Object,
                TextStyle.Strong,
                "A name that is much too long for its field"
            )
            .Fill(12, 0, 12, 0);
        name.Object.Add<RunningText>();
    }
}
