using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Leads gamepads and keys through the scenes before the game, whose own input isn't there yet.</summary>
sealed class BootSteering : Component
{
    /// <summary>A stick that is pushed this far makes a step, one for each push.</summary>
    const float Push = .75f;

    bool _pointed,
        _pushed;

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
        if (World.Selection.Current?.Get<Selectable>() is not { } control || !Reach.CanTake(control))
            World.Selection.Select(First?.Object);
        else if (pad != null)
            Follow(pad);
    }

    Selectable? First
    {
        get
        {
            var controls = Reach.Controls(World);
            return controls.Find(static control => control is TileButton { Glaze: var glaze } && glaze == Glaze.Sun)
                ?? controls.FirstOrDefault();
        }
    }

    void Follow(Gamepad pad)
    {
        var way = new Vector2(
            (pad.Right.Pressed ? 1 : 0) - (pad.Left.Pressed ? 1 : 0),
            (pad.Up.Pressed ? 1 : 0) - (pad.Down.Pressed ? 1 : 0)
        );
        bool isPushed = pad.LeftStick.Length() > Push;
        if (isPushed && !_pushed)
            way = NavigationUtils.VectorToDirection(pad.LeftStick).Way();
        _pushed = isPushed;
        if (way != Vector2.Zero)
            World.Selection.Step(way);
        else if (pad.South.Pressed || pad.Start.Pressed)
            World.Selection.Submit();
        else if (pad.East.Pressed)
            World.Selection.Cancel();
    }
}
