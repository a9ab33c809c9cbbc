namespace Mercavia.Engine;

/// <summary>A button that clicks again and again while it is held, by a pointer, a key or a gamepad, and faster the longer it lasts.</summary>
public sealed class HoldButton : TileButton
{
    // Seconds until it clicks again, at first and at last.
    const double Delay = .4,
        Slow = .14,
        Fast = .03;

    bool _pointed,
        _submitted,
        _hasRepeated;
    double _pause,
        _next;

    /// <summary>A finger or mouse that slid off may come back.</summary>
    bool Held => (_pointed && State.HasFlag(ControlState.Hover)) || (_submitted && World.Selection.Current == Object);

    bool SubmitIsDown
    {
        get
        {
            var keys = World.Input.Keyboard;
            return keys[Key.Enter].Down
                || keys[Key.NumpadEnter].Down
                || keys[Key.Space].Down
                || World.Input.Gamepads.Any(static pad => pad.South.Down);
        }
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        _pointed = e.Button == PointerButton.Left;
        Begin();
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        _pointed = false;
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (!_hasRepeated)
            base.OnPointerClick(e);
    }

    public override void OnSubmit()
    {
        base.OnSubmit();
        _submitted = true;
        Begin();
    }

    void Begin() => (_hasRepeated, _pause, _next) = (false, Slow, World.Clock.RealTime + Delay);

    protected override void OnUpdate()
    {
        _submitted &= SubmitIsDown;
        if (!Held || World.Clock.RealTime < _next)
            return;
        _hasRepeated = true;
        _next = World.Clock.RealTime + _pause;
        _pause = Math.Max(Fast, _pause * .9);
        Click();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _pointed = _submitted = false;
    }
}
