/*
 * Checks how the pointer of the input module sorts taps, drags and zooms by what lies under them.
 * The constructor places a usable and an unusable button and lets the pointer's streams write
 * their names into _told. The tests then move the mouse or fingers, step the game, and compare
 * Told, which empties the list so that the next comparison starts afresh.
 */
using System.Numerics;
using Mercavia.Engine;
using R3;

namespace Mercavia.Tests.Input;

/// <summary>Taps, drags and pinches know what they hit.</summary>
public sealed class PointerTests : IDisposable
{
    readonly TestGame _game = new();
    readonly List<string> _told = [];

    public PointerTests()
    {
        var canvas = new Template("Canvas", static root => root.Add<Canvas>()).Instantiate(_game.World);
        _game.Do(() =>
        {
            Kit.Button(canvas, Glaze.Sea, "on").Place(0, 0, 200, 100);
            // An unusable button still counts as UI: a tap on it tells ui without control.
            Kit.Button(canvas, Glaze.Sea, "off").Place(300, 0, 200, 100).Interactable = false;
            PadPlayer.Open(_game.Context);
            var pointer = _game.Context.Get<IInputModule>()!.Pointer;
            // A float is written after the name, as in zoom40; values of other types become null
            // and add nothing.
            void Hear<T>(string name, Observable<T> stream) => stream.Subscribe(value => _told.Add($"{name}{value as float?}"));
            Hear("tap", pointer.ObservePointerTap);
            Hear("double", pointer.ObservePointerDoubleTap);
            Hear("ui", pointer.ObserveTapOnUI);
            Hear("control", pointer.ObserveTapOnSelectableUi);
            Hear("empty", pointer.ObserveTapOnEmpty);
            Hear("drag ui", pointer.ObserveUiDrag);
            Hear("drag world", pointer.ObserveWorldDrag);
            Hear("zoom", pointer.ObserveWorldZoom);
        });
        _game.Step();
    }

    public void Dispose() => _game.Dispose();

    string Told()
    {
        string told = string.Join(", ", _told);
        _told.Clear();
        return told;
    }

    Mouse Mouse => _game.World.Input.Mouse;

    void Tap(float x, float y)
    {
        Mouse.MoveTo(new Vector2(x, y));
        _game.Step(1, .02);
        Mouse.Left.Set(true);
        _game.Step(1, .02);
        Mouse.Left.Set(false);
        _game.Step(1, .02);
    }

    [Fact]
    public void Taps_and_drags()
    {
        Tap(100, 50);
        Assert.Equal("tap, ui, control", Told());
        // Leaves time between taps, so that the next isn't taken for a double; the two at 900, 500
        // follow without a pause and are.
        _game.Step(10);
        Tap(400, 50);
        Assert.Equal("tap, ui", Told());
        _game.Step(10);
        Tap(900, 500);
        Tap(900, 500);
        Assert.Equal("tap, empty, tap, empty, double", Told());
        // The window was made larger meanwhile.
        _game.World.Screen.Resize(2400, 1350);
        _game.Step(10);
        Mouse.MoveTo(new Vector2(2200, 900));
        _game.Step();
        Mouse.Left.Set(true);
        _game.Step();
        Mouse.MoveTo(new Vector2(2300, 900));
        _game.Step();
        Assert.Equal("drag world", Told());
    }

    [Fact]
    public void Two_fingers_zoom_and_drag_nothing()
    {
        var touches = _game.World.Input.Touches;
        touches.Begin(1, new Vector2(500, 500));
        _game.Step();
        touches.Begin(2, new Vector2(600, 500));
        _game.Step();
        Assert.Equal("zoom0", Told());
        touches.Move(2, new Vector2(640, 500));
        _game.Step();
        // The fingers were 100 apart and are now 140, hence 40.
        Assert.Equal("zoom40", Told());
        touches.End(2, new Vector2(640, 500));
        _game.Step();
        // Drops what the lifted finger may have told; from here a single finger is down, and it
        // drags the world.
        _told.Clear();
        touches.Move(1, new Vector2(520, 500));
        _game.Step();
        Assert.Equal("drag world", Told());
    }
}
