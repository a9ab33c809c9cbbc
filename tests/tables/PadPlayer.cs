using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.Input;

using ButtonState = Mercavia.Engine.ButtonState;

/// <summary>Somebody who works the game with a gamepad, button by button.</summary>
public sealed class PadPlayer
{
    readonly World _world;

    /// <summary>Plugs a pad in. A world that has no input for pads yet gets it.</summary>
    public PadPlayer(World world, string name = "Pad", GamepadMake make = GamepadMake.Common)
    {
        _world = world;
        Pad = new Gamepad(world.Item(static _ => new Plugs()).Next++, name, make);
        world.Do(() =>
        {
            Open(Context.Instance);
            Context.Instance.Get<IUILayersNavigationController>();
            world.Input.Connect(Pad);
        });
        Wait(.3);
    }

    sealed class Plugs
    {
        public int Next { get; set; } = 1;
    }

    public Gamepad Pad { get; }

    /// <summary>The control that the next press goes to.</summary>
    public SceneObject? Focus => _world.Selection.Current;

    /// <summary>Gives a world its input. What shows a match wants it first.</summary>
    public static void Open(IContext context)
    {
        if (context.Get<IInputModule>() != null)
            return;
        if (context.Get<ICoroutineManager>() == null)
        {
            var routines = new SceneObject(context.World, "CoroutineManager") { Persistent = true }.Add<CoroutineManager>();
            context.Add<ICoroutineManager>(() => routines);
        }
        if (context.Get<IKeysController>() == null)
            context.AddSingle<IKeysController>(() => new KeysController(context.World));
        context.Get<IKeysController>()!.Global.Back.Enable();
        var input = InputModule.Open(context);
        context.Add<IInputModule>(() => input);
        context.AddSingle<IUILayersNavigationController>(() => new UILayersNavigationController(context, input));
    }

    public void Wait(double seconds = .05)
    {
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

    public void Step(Direction direction) => Press($"{direction}");

    /// <param name="button">Its name, as in "south" or "down"; "look-up" pushes the right stick; a number waits so many seconds.</param>
    public void Press(string button)
    {
        if (double.TryParse(button, out double seconds))
            Wait(seconds);
        else if (button.Split('-') is ["look", var way])
            Look(Enum.Parse<Direction>(way, ignoreCase: true));
        else
            Press((ButtonState)typeof(Gamepad).GetProperty(char.ToUpperInvariant(button[0]) + button[1..])!.GetValue(Pad)!);
    }

    /// <summary>Steps over the board.</summary>
    public void Look(Direction direction)
    {
        Pad.RightStick = direction.Way();
        Wait();
        Pad.RightStick = Vector2.Zero;
        Wait(.2);
    }

    public void Unplug()
    {
        _world.Do(() => _world.Input.Disconnect(Pad));
        Wait();
    }
}
