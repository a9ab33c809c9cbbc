/*
 * Carries one button or finger from press to release and decides whether it becomes a click, a
 * drag or both. The constructor looks up the takers of Click, Down and Drag, and Move, End and
 * Cancel send to these instead of searching again; only the drop looks for its taker at the
 * release. All handlers share the event that the press owns.
 */
using System.Numerics;

namespace Mercavia.Engine;

/// <summary>One press of a button or finger until it is let go: a click, or a drag, or a drag that its press didn't mean to be a click.</summary>
sealed class Press
{
    /// <summary>Seconds between the clicks of a double click.</summary>
    const double ClickPause = .4;

    /// <summary>And between those of somebody who taps on and on.</summary>
    const double RowPause = .7;

    readonly World _world;
    readonly PointerEvent _event;
    readonly double _began;
    SceneObject? _clicked;

    public Press(World world, PointerEvent pointer, PointerButton button, Press? before)
    {
        _world = world;
        _began = world.Clock.RealTime;
        Button = button;
        // Time from press to press, infinite when there is none before or it was too far away.
        // Presses at 10.0, 10.3 and 10.8 on one spot and object give .3 and .5: the second has
        // Clicks 2, the third is back at 1 but keeps RowBegan 10.0, as .5 is under RowPause.
        double pause =
            before == null || Vector2.Distance(pointer.Position, before._event.PressPosition) >= world.Pointers.DragPixels
                ? double.PositiveInfinity
                : _began - before._began;
        _event = new PointerEvent
        {
            RowBegan = pause < RowPause ? before!._event.RowBegan : _began,
            Finger = pointer.Finger,
            Button = button,
            PressPosition = pointer.Position,
        };
        Follow(pointer);
        var target = pointer.Target;
        _clicked = target.Taker(PointerKind.Click);
        if (pause < ClickPause)
        {
            // Being stray passes on: once a quick press met another click taker than the one
            // before, its quick followers stay at 1 click too.
            _event.IsStray = _clicked != before!._clicked || before._event.IsStray;
            _event.Clicks = _event.IsStray ? 1 : before._event.Clicks + 1;
        }
        if (button == PointerButton.Left)
            world.Selection.Pressed(target);
        var pressed = target.Taker(PointerKind.Down);
        _event.Pressed = pressed ?? _clicked;
        pressed?.Send(PointerKind.Down, _event);
        // Taking Drag decides who is dragged, so a component that only needs the begin or the end
        // must take Drag too.
        _event.Dragged = target.Taker(PointerKind.Drag);
        _event.Dragged?.Send(PointerKind.DragReady, _event);
    }

    public PointerButton Button { get; }

    void Follow(PointerEvent pointer)
    {
        _event.Position = pointer.Position;
        _event.World = pointer.World;
        _event.Moved = pointer.Moved;
        _event.Target = pointer.Target;
    }

    bool IsNear(Vector2 pixel) => Vector2.Distance(_event.Position, pixel) < _world.Pointers.DragPixels;

    public void Move(PointerEvent pointer)
    {
        Follow(pointer);
        if (_event.Dragged is not { } dragged || pointer.Moved == Vector2.Zero)
            return;
        if (!_event.Dragging)
        {
            if (!_event.DragsAtOnce && IsNear(_event.PressPosition))
                return;
            _event.Dragging = true;
            // A button in a list loses its click when the list moves; a thing that is both pressed
            // and dragged keeps it.
            if (_event.Pressed != dragged)
                GiveUpClick();
            dragged.Send(PointerKind.DragBegin, _event);
        }
        dragged.Send(PointerKind.Drag, _event);
    }

    /// <summary>The press moves something else than what was pressed, such as the list that a button stands in.</summary>
    void GiveUpClick()
    {
        var pressed = _event.Pressed;
        // Cleared before Up goes out, so that End can't send a second Up or a Click afterwards.
        _event.Pressed = _clicked = null;
        pressed?.Send(PointerKind.Up, _event);
    }

    public void End(PointerEvent pointer)
    {
        Follow(pointer);
        _event.Pressed?.Send(PointerKind.Up, _event);
        // Click needs the same taker under the release as under the press.
        if (_clicked != null && pointer.Target.Taker(PointerKind.Click) == _clicked)
            _clicked.Send(PointerKind.Click, _event);
        if (!_event.Dragging)
            return;
        // Drop comes while Dragging is still true, and before DragEnd.
        pointer.Target.Taker(PointerKind.Drop)?.Send(PointerKind.Drop, _event);
        EndDrag();
    }

    void EndDrag()
    {
        _event.Dragging = false;
        _event.Dragged?.Send(PointerKind.DragEnd, _event);
    }

    public void Cancel()
    {
        GiveUpClick();
        if (_event.Dragging)
            EndDrag();
    }
}
