using System.Globalization;
using Mercavia;
using Mercavia.Engine;
using Mercavia.Gallery;
using Mercavia.Tests.GameView;

// Shows what the interface is made of: in a window, where Page Up and Page Down turn the pages, or as pictures.
//   dotnet run --project tests/gallery -- [--png FOLDER] [--size 1280x720] [--language ja-JA] [--frames N] [name ...]
// With --pad "down down south" each press of a gamepad gives a picture, to see where the focus goes; with --touch "960,540 960,800>960,300"
// each tap and pull of a finger.
// Or a whole match of bots; pictures are taken every so many seconds of its time:
//   dotnet run --project tests/gallery -- --match Classic [--seed N] [--png FOLDER [--every 10] [--from 0] [--until 600] [--near] [--card RoyalCroquet]]
// Pictures of how it ends: --from Infinity. With --play there is a person who only looks on.
// With --play you have a seat in it, with --play 2 two of you, each with a gamepad of his own or both with one. --pace 4 lets time run faster.
// Or the lesson, step by step: --png FOLDER --lesson [--pad Common | --pad Nintendo | --pad PlayStation | --touch].
// For translators, with --language: --review [name ...] lists what is cut, too small or English, --lacking the texts to write, in all
// languages if none is named. --notes measures anew how much room texts have. content/texts/README.md tells more.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
string? Option(string name) => Array.IndexOf(args, name) is var i and >= 0 && i + 1 < args.Length ? args[i + 1] : null;
var names = args.Where(
        (arg, i) =>
            !arg.StartsWith("--") && (i == 0 || !args[i - 1].StartsWith("--") || args[i - 1] is "--review" or "--lacking" or "--notes")
    )
    .ToArray();
if (args.Contains("--lacking"))
    return TextNotes.TellLacking(Option("--language") is { } asked ? [asked] : TextNotes.Languages, right: names) == 0 ? 0 : 1;
var shows = Show.All.Where(show => names.Length == 0 || names.Any(name => show.Name.StartsWith(name))).ToArray();
if (shows.Length == 0)
{
    Console.Error.WriteLine($"There is no such scene. There are: {string.Join(", ", Show.All.Select(show => show.Name))}");
    return 1;
}
int[] size = (Option("--size") ?? "1920x1080").Split('x').Select(int.Parse).ToArray();
string language = Option("--language") ?? "en-US";
CellSkin? board = Option("--match") is { } named ? Enum.Parse<CellSkin>(named, ignoreCase: true) : null;
double Number(string name, double usual) => Option(name) is { } text ? double.Parse(text) : usual;
if (args.Contains("--review") || args.Contains("--notes"))
{
    var seen = TextReview.Look(shows, language, plays: names.Length == 0);
    if (args.Contains("--review"))
        return TextReview.Run(seen, language) == 0 ? 0 : 1;
    TextNotes.Renew(seen);
    return 0;
}
if (Option("--png") is { } folder)
{
    if (board is { } played)
    {
        using var table = Show.CreateWorld(size[0], size[1], language);
        var moments = MatchShow.Play(
            table,
            played,
            (int)Number("--seed", 48),
            Number("--every", 10),
            Number("--from", 0),
            Number("--until", 7200),
            args.Contains("--near"),
            args.Contains("--play"),
            Option("--card") is { } card ? Enum.Parse<CardType>(card) : null,
            Console.WriteLine
        );
        foreach (double time in moments)
            Console.WriteLine(Snapshot.Save(table, Path.Combine(folder, $"match-{played}-{time:0000.00}.png".ToLowerInvariant())));
        return Show.HasFailed ? 1 : 0;
    }
    if (args.Contains("--lesson"))
    {
        using var school = Show.CreateWorld(size[0], size[1], language);
        GamepadMake? pad = Option("--pad") is { } make ? Enum.Parse<GamepadMake>(make, ignoreCase: true) : null;
        foreach (string step in LessonShow.Play(school, pad, hasFingers: args.Contains("--touch")))
            Console.WriteLine(Snapshot.Save(school, Path.Combine(folder, step + ".png")));
        return Show.HasFailed ? 1 : 0;
    }
    var hands =
        Option("--pad") is { } presses ? Hands.OnPad(presses)
        : Option("--touch") is { } touches ? Hands.OnScreen(touches)
        : null;
    foreach (var show in shows)
    foreach (string file in show.Save(folder, size[0], size[1], language, hands))
        Console.WriteLine(file);
    return Show.HasFailed ? 1 : 0;
}

try
{
    if (board is { } watched)
    {
        using var world = Show.CreateWorld(size[0], size[1], language);
        var match = new WatchedMatch(world, watched, seed: (int)Number("--seed", 48));
        if (args.Contains("--play"))
            match.WithPerson(int.TryParse(Option("--play"), out int persons) ? persons : 1);
        match.WithWindows().Start();
        world.Clock.Scale = (float)Number("--pace", 1);
        match.Board.Events.GameEnded += result => Console.WriteLine($"Won: {result.Winners[0].NickName}, {result.Winners[0].WinType}");
        Run(world);
        return 0;
    }
    // Each scene has a world of its own: some bring the whole game along.
    for (int? page = 0; page is { } shown; )
    {
        using var world = Show.CreateWorld(size[0], size[1], language);
        page = null;
        void Turn(int step)
        {
            page = (shown + step + shows.Length) % shows.Length;
            world.Quit();
        }
        world.Templates.Changed += () => Turn(0);
        world.Drawn += () =>
        {
            var keys = world.Input.Keyboard;
            if (keys[Key.PageDown].Pressed)
                Turn(1);
            else if (keys[Key.PageUp].Pressed)
                Turn(-1);
        };
        shows[shown].Open(world);
        Console.WriteLine(shows[shown].Name);
        Run(world);
    }
    return 0;
}
catch (WindowException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

void Run(World world)
{
    using var window = new Window(world, new WindowOptions { Title = "Mercavia: gallery", Frames = (int)Number("--frames", 0) });
    window.Run();
}
