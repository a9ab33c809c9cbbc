using Mercavia.Engine;

// Opens the window, makes the world and runs the game.
//   --frames N     ends after N frames
//   --size WxH     begins with a window of that size
//   --software     leaves the graphics processor alone
string? After(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;

var size = (After("--size") ?? "1280x720").Split('x');
string data = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Mercavia");
using var world = new World(new WorldOptions { Width = int.Parse(size[0]), Height = int.Parse(size[1]), DataFolder = data });
world.Log.Written += line => Console.WriteLine(line.Kind == LogKind.Info ? line.Message : $"{line.Kind}: {line.Message}\n{line.Stack}");
try
{
    using var window = new Window(
        world,
        new WindowOptions
        {
            Title = "Mercavia",
            Frames = int.Parse(After("--frames") ?? "0"),
            Graphics = args.Contains("--software") ? Graphics.Software : Graphics.Best,
        }
    );
    window.Run();
    return 0;
}
catch (WindowException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
