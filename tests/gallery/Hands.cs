using System.Globalization;
using System.Numerics;
using Mercavia.Engine;
using Mercavia.Tests.Input;

namespace Mercavia.Gallery;

/// <summary>Somebody who uses a scene, step by step.</summary>
/// <param name="Name">Of the device.</param>
/// <param name="Use">Does the next step, and says which it was.</param>
sealed record Hands(string Name, Func<World, IEnumerable<string>> Use)
{
    static string[] Split(string steps) => steps.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <param name="presses">Buttons of a gamepad, such as "down down south".</param>
    public static Hands OnPad(string presses) => new("pad", world => Press(world, Split(presses)));

    /// <param name="touches">
    /// Places to tap, and ways to pull, such as "960,540 960,800>960,300": units from the upper left, as in the code of the scene, whatever
    /// the size of the picture. A number alone waits so many seconds.
    /// </param>
    public static Hands OnScreen(string touches) => new("touch", world => Touch(world, Split(touches)));

    static IEnumerable<string> Press(World world, string[] presses)
    {
        world.Do(() =>
        {
            // Pads find their way from window to window through the root of the interface, which a scene of loose parts doesn't have.
            var context = Context.Instance;
            if (context.Get<IUIRoot>() != null)
                return;
            var root = UIRoot.Open(context);
            root.GuiLayerHolder.GetLayer(GUILayer.Background)!.Transform.Object.Active = false;
            context.Add<IUIRoot>(() => root);
        });
        var player = new PadPlayer(world);
        foreach (string press in presses.Prepend(".5"))
        {
            player.Press(press);
            yield return press;
        }
    }

    static IEnumerable<string> Touch(World world, string[] touches)
    {
        const int Finger = 1,
            /// <summary>Frames that a pull takes.</summary>
            Steps = 12;
        foreach (string touch in touches)
        {
            if (!touch.Contains(','))
                Wait(double.Parse(touch, CultureInfo.InvariantCulture));
            else
            {
                Vector2[] way = [.. touch.Split('>').Select(Pixel)];
                world.Input.Touches.Begin(Finger, way[0]);
                Wait(.05);
                for (int i = 1; i <= Steps && way.Length > 1; i++)
                {
                    world.Input.Touches.Move(Finger, Vector2.Lerp(way[0], way[1], i / (float)Steps));
                    Wait(1 / 60.0);
                }
                world.Input.Touches.End(Finger, way[^1]);
                Wait(.6);
            }
            yield return touch.Replace('>', '-');
        }

        void Wait(double time)
        {
            for (; time > 1e-6; time -= 1 / 60.0)
                world.Step(1 / 60.0);
        }

        Vector2 Pixel(string place)
        {
            float[] point = [.. place.Split(',').Select(number => float.Parse(number, CultureInfo.InvariantCulture))];
            return new Vector2(point[0], point[1]) * world.Screen.Height / Canvas.ReferenceHeight;
        }
    }
}
