using System.Globalization;
using Mercavia.Engine;
using Mercavia.Gallery;

// Shows what the interface is made of: in a window, where Page Up and Page Down turn the pages, or as pictures.
//   dotnet run --project tests/gallery -- [--png FOLDER] [--size 1280x720] [--language ja-JP] [--frames N] [name ...]
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
string? Option(string name) => Array.IndexOf(args, name) is var i and >= 0 && i + 1 < args.Length ? args[i + 1] : null;
var names = args.Where((arg, i) => !arg.StartsWith("--") && (i == 0 || !args[i - 1].StartsWith("--"))).ToArray();
var shows = Show.All.Where(show => names.Length == 0 || names.Any(name => show.Name.StartsWith(name))).ToArray();
if (shows.Length == 0)
{
    Console.Error.WriteLine($"There is no such scene. There are: {string.Join(", ", Show.All.Select(show => show.Name))}");
    return 1;
}
int[] size = (Option("--size") ?? "1920x1080").Split('x').Select(int.Parse).ToArray();
string language = Option("--language") ?? "en-US";
if (Option("--png") is { } folder)
{
    foreach (var show in shows)
        foreach (string file in show.Save(folder, size[0], size[1], language))
            Console.WriteLine(file);
    return 0;
}

using var world = Show.CreateWorld(size[0], size[1], language);
int page = 0;
shows[page].Open(world);
world.Drawn += () =>
{
    var keys = world.Input.Keyboard;
    int turn = keys[Key.PageDown].Pressed ? 1 : keys[Key.PageUp].Pressed ? -1 : 0;
    if (turn == 0)
        return;
    page = (page + turn + shows.Length) % shows.Length;
    foreach (var o in world.Scenes.Top.Where(o => !o.Persistent).ToArray())
        o.Destroy();
    shows[page].Open(world);
    Console.WriteLine(shows[page].Name);
};
try
{
    using var window = new Window(world, new WindowOptions { Title = "Mercavia: gallery", Frames = int.Parse(Option("--frames") ?? "0") });
    window.Run();
    return 0;
}
catch (WindowException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
