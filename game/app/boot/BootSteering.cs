/*
 * Turns gamepad buttons and the left stick into steps, submits and cancels of the world's
 * selection. OnCreate binds them once. OnUpdate then decides in each frame whether the player
 * points or steers, and polls the pad only while he steers and a control that can be taken is
 * selected.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Leads gamepads and keys through the scenes before the game, whose own input isn't there yet.</summary>
sealed class BootSteering : Component
{
    /// <summary>A stick that is pushed this far makes a step, and another one after so many seconds.</summary>
    const float Push = .75f,
        Rhythm = .4f;

    StandaloneInputManagerInputController _pads = null!;
    DirectionalController _stick = null!;
    /// <summary>
    /// Set by a mouse press or a touch, and kept until a pad is in use or the selection goes by
    /// keys.
    /// </summary>
    bool _pointed;

    protected override void OnCreate()
    {
        _pads = new StandaloneInputManagerInputController(World, new InputConfig(Push));
        foreach (var direction in DirectionExtensions.All)
            _pads.AddEvent(NavigationUtils.DirectionToInputEventType(direction, MoveLinkInput.DPad), () => Step(direction));
        _pads.AddEvent(InputEventType.SouthButtonPressed, () => World.Selection.Submit());
        _pads.AddEvent(InputEventType.StartButtonPressed, () => World.Selection.Submit());
        _pads.AddEvent(InputEventType.EastButtonPressed, () => World.Selection.Cancel());
        // The vertical axis comes first. Without a gamepad both read 0, so the stick rests.
        _stick = new DirectionalController(
            () => World.Input.Gamepad?.LeftStick.Y ?? 0,
            () => World.Input.Gamepad?.LeftStick.X ?? 0,
            Step,
            Push,
            Rhythm
        );
    }

    void Step(Direction direction) => World.Selection.Step(direction.Way());

    protected override void OnUpdate()
    {
        var pad = World.Input.Gamepad;
        bool padInUse = pad is { InUse: true };
        if (World.Input.Mouse.Left.Pressed || World.Input.Touches.Now.Count > 0)
            _pointed = true;
        else if (padInUse || World.Selection.ByKeys)
            _pointed = false;
        // Who has a pad wants to play with it.
        if (_pointed || (pad == null && !World.Selection.ByKeys))
            return;
        // Also catches a selected control that can't be taken any more. A frame that selects anew
        // doesn't poll the pad.
        if (World.Selection.Current?.Get<Selectable>() is not { } control || !Reach.CanTake(control))
            World.Selection.Select(First?.Object);
        else
        {
            _pads.Update();
            _stick.CheckInput(World.Clock.RealDelta);
        }
    }

    /// <summary>
    /// The first sun-glazed tile goes before controls that precede it; without one the first
    /// control is taken, and null if there are none.
    /// </summary>
    Selectable? First
    {
        get
        {
            var controls = Reach.Controls(World);
            return controls.Find(static control => control is TileButton { Glaze: var glaze } && glaze == Glaze.Sun)
                ?? controls.FirstOrDefault();
        }
    }
}
