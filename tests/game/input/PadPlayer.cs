/*
 * Plays one gamepad connected to a world: it changes the pad's buttons or stick and then steps the
 * world, so that the game sees the change. Connecting and unplugging go through the world's Do.
 * Focus reads the world's own selection, which players of the same world share.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.Input;

using ButtonState = Mercavia.Engine.ButtonState;

/// <summary>Somebody who works the game with a gamepad, button by button.</summary>
sealed class PadPlayer
{
    /// <summary>
    /// Counts across worlds; test classes may run in parallel, hence the Interlocked increment.
    /// </summary>
    static int _ids;

    readonly World _world;

    public PadPlayer(World world, string name = "Pad", GamepadMake make = GamepadMake.Common)
    {
        _world = world;
        Pad = new Gamepad(Interlocked.Increment(ref _ids), name, make);
        world.Do(() => world.Input.Connect(Pad));
        Wait();
    }

    public Gamepad Pad { get; }

    public SceneObject? Focus => _world.Selection.Current;

    public void Wait(double seconds = .05)
    {
        // The tolerance keeps rounding in the summed time from adding a step: .2 gives four steps
        // of .05.
        for (double time = 0; time < seconds - 1e-6; time += .05)
            _world.Step(.05);
    }

    /// <summary>Presses and lets go, slowly enough for steps and for lists that scroll.</summary>
    public void Press(ButtonState button)
    {
        button.Set(true);
        Wait();
        button.Set(false);
        Wait(.2);
    }

    public void Step(Direction direction) =>
        Press(
            direction switch
            {
                Direction.Up => Pad.Up,
                Direction.Down => Pad.Down,
                Direction.Left => Pad.Left,
                _ => Pad.Right,
            }
        );

    public void Push(Vector2 stick, double seconds = .05)
    {
        Pad.LeftStick = stick;
        Wait(seconds);
        Pad.LeftStick = Vector2.Zero;
        Wait(.2);
    }

    public void Unplug()
    {
        _world.Do(() => _world.Input.Disconnect(Pad));
        Wait();
    }
}
