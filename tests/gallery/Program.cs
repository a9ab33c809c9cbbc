using System.Globalization;
using Mercavia.Gallery;

// Shows what the interface is made of.
//   dotnet run --project tests/gallery -- --png FOLDER [--size 1280x720] [--language ja-JP] [name ...]
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
string? Option(string name) => Array.IndexOf(args, name) is var i and >= 0 && i + 1 < args.Length ? args[i + 1] : null;
var names = args.Where((arg, i) => !arg.StartsWith("--") && (i == 0 || !args[i - 1].StartsWith("--"))).ToArray();
int[] size = (Option("--size") ?? "1920x1080").Split('x').Select(int.Parse).ToArray();
var shows = Show.All.Where(show => names.Length == 0 || names.Any(name => show.Name.StartsWith(name))).ToArray();
if (shows.Length == 0)
{
    Console.Error.WriteLine($"There is no such scene. There are: {string.Join(", ", Show.All.Select(show => show.Name))}");
    return 1;
}
foreach (var show in shows)
    foreach (string file in show.Save(Option("--png") ?? "gallery", size[0], size[1], Option("--language") ?? "en-US"))
        Console.WriteLine(file);
return 0;
