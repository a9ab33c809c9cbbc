/*
 * Follows the mouse or one finger and turns its movement into Enter, Leave, Hover and Scroll,
 * while each pressed button gets a Press that works out clicks and drags. Move must come first in
 * a frame: it renews the place and target in the shared event, which Down, Up and Scroll then
 * read. Cancel gives up presses and stays without a click.
 */
using System.Numerics;

namespace Mercavia.Engine;

/// <summary>Follows one pointer: what it is over, and what each of its buttons pressed.</summary>
sealed class Pointer(World world, int finger)
{
    sealed class Stay(SceneObject o, double since)
    {
        public readonly SceneObject Object = o;
        public readonly double Since = since;
        public bool Told;
    }

    readonly List<Stay> _over = new();
    /// <summary>
    /// Indexed by PointerButton, so its length must keep up with that enum.
    /// </summary>
    readonly Press?[] _presses = new Press?[3];
    readonly PointerEvent _event = new() { Finger = finger };
    Press? _last;

    /// <summary>The topmost element under the pointer.</summary>
    public SceneObject? Target => _event.Target;

    /// <summary>Something is pressed.</summary>
    public bool Busy => Array.Exists(_presses, press => press != null);

    public void Move(Vector2 pixel)
    {
        _event.Moved = pixel - _event.Position;
        _event.Position = pixel;
        _event.World = world.Camera.ToWorld(pixel);
        Find();
        foreach (var press in _presses)
            press?.Move(_event);
    }

    void Find()
    {
        var top = world.Pointers.HitAt(_event.Position)?.Object;
        _event.Target = top;
        // With nothing under the pointer, the comparison with true makes every entry leave. The
        // index steps back because LeaveAt shifts the rest down.
        for (int i = 0; i < _over.Count; i++)
            if (top?.IsWithin(_over[i].Object) != true)
                LeaveAt(i--);
        for (var o = top; o != null; o = o.Parent)
            if (!IsOver(o))
            {
                _over.Add(new Stay(o, world.Clock.RealTime));
                o.Send(PointerKind.Enter, _event);
            }
        // A stay that began at 5.0 with a delay of 1 is told once, from 5.999999 on; the small
        // allowance absorbs rounding in the subtraction.
        foreach (var stay in _over)
            if (
                !stay.Told
                && stay.Object.Get<IPointerHover>() is { } handler
                && world.Clock.RealTime - stay.Since >= handler.HoverDelay - 1e-6
            )
            {
                stay.Told = true;
                stay.Object.Send(PointerKind.Hover, _event);
            }
    }

    void LeaveAt(int i)
    {
        var o = _over[i].Object;
        _over.RemoveAt(i);
        o.Send(PointerKind.Leave, _event);
    }

    bool IsOver(SceneObject o)
    {
        foreach (var stay in _over)
            if (stay.Object == o)
                return true;
        return false;
    }

    public void Down(PointerButton button)
    {
        _presses[(int)button]?.Cancel();
        // The last press outlives its release to be compared here. Another button in between
        // breaks the row: left, right, left is no double click.
        _last = _presses[(int)button] = new Press(world, _event, button, _last?.Button == button ? _last : null);
    }

    public void Up(PointerButton button)
    {
        var press = _presses[(int)button];
        _presses[(int)button] = null;
        press?.End(_event);
    }

    public void Scroll(Vector2 notches)
    {
        _event.Wheel = notches;
        if (_event.Target is { } target)
            world.Pointers.SendUp(target, PointerKind.Scroll, _event);
        // The event lives on between frames, so the notches would otherwise turn up in later Enter
        // or Leave events.
        _event.Wheel = Vector2.Zero;
    }

    /// <summary>The pointer is gone from the screen.</summary>
    public void Leave()
    {
        while (_over.Count > 0)
            LeaveAt(0);
        _event.Target = null;
    }

    public void Cancel()
    {
        for (int i = 0; i < _presses.Length; i++)
        {
            var press = _presses[i];
            _presses[i] = null;
            press?.Cancel();
        }
        Leave();
    }
}
