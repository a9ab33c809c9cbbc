using System.Numerics;

namespace Mercavia.Engine;

/// <summary>
/// Turns mouse and fingers into events of the objects under them. Each pointer is followed on its own; the mouse comes from the mouse
/// alone, though its press is a touch as well.
/// </summary>
public sealed class Pointers
{
    static readonly PointerButton[] Buttons = Enum.GetValues<PointerButton>();

    readonly World _world;
    readonly HitTest _hits;
    readonly Pointer _mouse;
    readonly Dictionary<int, Pointer> _fingers = new();
    Cursor _cursor;
    double _mouseSeen = double.MinValue;

    internal Pointers(World world)
    {
        _world = world;
        _hits = new HitTest(world);
        _mouse = new Pointer(world, Touches.MouseFinger);
    }

    /// <summary>Whether mouse, fingers and keys work the interface.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>Other ways to work it; the first active one takes over.</summary>
    public List<IInputHandler> Handlers { get; } = new();

    /// <summary>How far a press may slip and still be a click, in units of a window 1080 high.</summary>
    public float DragThreshold { get; set; } = 10;

    internal float DragPixels => DragThreshold * _world.Screen.Height / Canvas.ReferenceHeight;

    /// <summary>Everything under a pixel of the window, covered things too, the topmost first.</summary>
    public IReadOnlyList<Hit> HitsAt(Vector2 pixel)
    {
        var all = new List<Hit>();
        _hits.Find(_world.Camera.ToWorld(pixel), all);
        return all;
    }

    /// <summary>The topmost thing under a pixel of the window.</summary>
    public Hit? HitAt(Vector2 pixel) => _hits.Find(_world.Camera.ToWorld(pixel));

    /// <summary>Whether the interface covers the board at a pixel of the window.</summary>
    public bool IsOverCanvas(Vector2 pixel) => HitAt(pixel) is { Renderer: Graphic };

    /// <summary>Sends an event to one object from code, as if a pointer had done it; false when nothing there takes it.</summary>
    public bool Send(SceneObject target, PointerKind kind, PointerEvent? e = null) => target.Send(kind, e ?? Here(target));

    /// <summary>Which object would take an event that comes to another one: the nearest, from there upwards.</summary>
    public SceneObject? TakerOf(SceneObject from, PointerKind kind) => from.Taker(kind);

    /// <summary>Sends an event to the nearest object that takes it, from one upwards, and tells which it was.</summary>
    public SceneObject? SendUp(SceneObject from, PointerKind kind, PointerEvent? e = null)
    {
        var taker = from.Taker(kind);
        taker?.Send(kind, e ?? Here(from));
        return taker;
    }

    PointerEvent Here(SceneObject target)
    {
        var p = target.Transform.Position;
        var pixel = _world.Camera.ToScreen(p);
        var point = new Vector2(p.X, p.Y);
        return new PointerEvent
        {
            Position = pixel,
            World = point,
            PressPosition = pixel,
            Target = target,
            Pressed = target,
        };
    }

    internal void Update()
    {
        _world.Selection.BeginFrame();
        if (Handlers.Find(handler => handler.Active) is { } other)
        {
            Release();
            HideCursor();
            _world.Guard(other, static handler => handler.Update());
        }
        else if (Enabled)
        {
            UpdateMouse();
            UpdateFingers();
            _world.Selection.Update();
        }
        else
            Release();
    }

    void UpdateMouse()
    {
        var mouse = _world.Input.Mouse;
        if (mouse.Position == Mouse.Nowhere && !_mouse.Busy)
        {
            _mouse.Leave();
            return;
        }
        _mouse.Move(mouse.Position);
        foreach (var button in Buttons)
        {
            var state = button switch
            {
                PointerButton.Left => mouse.Left,
                PointerButton.Right => mouse.Right,
                _ => mouse.Middle,
            };
            // Down and up within one frame, or up and down again: the order follows from how it stands now.
            if (state.Released && state.Down)
                _mouse.Up(button);
            if (state.Pressed)
                _mouse.Down(button);
            if (state.Released && !state.Down)
                _mouse.Up(button);
        }
        if (mouse.Wheel != Vector2.Zero)
            _mouse.Scroll(mouse.Wheel);
        ShowCursor();
    }

    /// <summary>Only tells the screen what changed here, so that others can choose a cursor of their own.</summary>
    void ShowCursor()
    {
        var over = _mouse.Busy ? _world.Selection.Current : _mouse.Target;
        var cursor = over?.GetInParents<Selectable>() is { ActiveAndEnabled: true, CanInteract: true } control
            ? control.Cursor
            : Cursor.Arrow;
        Show(cursor);
    }

    /// <summary>Nobody needs the mouse, until it is moved.</summary>
    void HideCursor()
    {
        if (_world.Input.Mouse.Moved)
            _mouseSeen = _world.Clock.RealTime;
        Show(_world.Clock.RealTime - _mouseSeen < 2 ? Cursor.Arrow : Cursor.None);
    }

    void Show(Cursor cursor)
    {
        if (cursor != _cursor)
            _world.Screen.Cursor = _cursor = cursor;
    }

    void UpdateFingers()
    {
        foreach (var touch in _world.Input.Touches.Now)
        {
            if (touch.Finger == Touches.MouseFinger)
                continue;
            if (!_fingers.TryGetValue(touch.Finger, out var finger))
            {
                if (touch.Phase != TouchPhase.Began)
                    continue;
                _fingers[touch.Finger] = finger = new Pointer(_world, touch.Finger);
            }
            finger.Move(touch.Position);
            if (touch.Phase == TouchPhase.Began)
                finger.Down(PointerButton.Left);
            else if (touch.Phase == TouchPhase.Ended)
            {
                finger.Up(PointerButton.Left);
                finger.Leave();
                _fingers.Remove(touch.Finger);
            }
        }
    }

    /// <summary>Lets go of everything without a click.</summary>
    void Release()
    {
        _mouse.Cancel();
        foreach (var finger in _fingers.Values)
            finger.Cancel();
        _fingers.Clear();
    }
}
