using System.Runtime.InteropServices;
using Mercavia;
using Mercavia.Engine;
using Mercavia.Server;
using Mercavia.Services;

// Opens the window, makes the world and runs the game.
const string help = """
    Mercavia, a board game about money and property.

      --data FOLDER     keeps settings, logs and the server with the account there: a second folder is a second player
      --server ADDRESS  plays on that server instead of this machine's own, like "serverAddress" in Config/config.json
      --table NAME      sits down at a table with whoever started with the same name
      --quick           leaves out logos and terms
      --pace N          lets matches go by N times as fast, to try them out; a server that already runs keeps its own --pace
      --frames N        ends after N frames
      --size WxH        keeps a window of that size
      --software        leaves the graphics processor alone
      --serve           opens no window and is the server; what follows is for that one: --serve --help
    """;
if (args is [LocalServer.Serve, .. var forServer])
    return ServerProgram.Run(forServer).GetAwaiter().GetResult();
if (args is ["--help" or "-h", ..])
{
    Console.WriteLine(help);
    return 0;
}

var options = new Dictionary<string, string>();
string? After(string name) => options.GetValueOrDefault(name);

int Refuse(string reason)
{
    Console.Error.WriteLine(reason);
    return 1;
}

// Whoever starts the game with a click sees no console.
int Fail(string reason)
{
    Refuse(reason);
    if (After("--frames") == null)
        MessageBox.Show("Mercavia", reason);
    return 1;
}

for (int i = 0; i < args.Length; i++)
    if (args[i] is "--quick" or "--software")
        options[args[i]] = "";
    else if (args[i] is "--data" or "--server" or "--table" or "--frames" or "--size" or "--pace" && i + 1 < args.Length)
        options[args[i]] = args[++i];
    else
        return Fail($"\"{args[i]}\" can't be understood. See --help.");

string home = Path.Combine(
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
    "Mercavia"
);
string data = Path.GetFullPath(After("--data") ?? home);
int[] size = [.. (After("--size") ?? "1280x720").Split('x').Select(part => int.TryParse(part, out int pixels) ? pixels : 0)];
if (size is not [> 0, > 0])
    return Refuse("--size wants something like 1280x720.");
if (!int.TryParse(After("--frames") ?? "0", out int frames))
    return Refuse("--frames wants a number.");
if (!int.TryParse(After("--pace") ?? "1", out int pace) || pace < 1)
    return Refuse("--pace wants a number from 1.");
string? named = After("--server");

// Opened inside the archive, the system unpacks the program alone.
const string incomplete =
    "Mercavia can't find the files that belong to it. Unpack the whole archive first, then start Mercavia from there.";
if (!Directory.Exists(new WorldOptions().ContentFolder))
    return Fail(incomplete);

using var ending = new CancellationTokenSource();
Task warmUp = Task.Run(() => Entry.WarmUp(ending.Token));
FolderCharge? charge = null;
try
{
    Directory.CreateDirectory(data);
    OwnerOnly.Close(data);
    // A game that was closed a moment ago may still be putting its things away.
    SpinWait.SpinUntil(() => (charge = FolderCharge.Take(data, "game")) != null, TimeSpan.FromSeconds(2));
    if (charge == null)
        return Fail($"Mercavia is already running with the data in {data}.");
    using var world = new World(
        new WorldOptions
        {
            Width = size[0],
            Height = size[1],
            DataFolder = data,
        }
    );
    world.Log.Written += line =>
        Console.WriteLine(
            line.Kind switch
            {
                LogKind.Info => Logger.Plain(line.Message),
                LogKind.Warning => "Warning: " + Logger.Plain(line.Message),
                _ => $"{line.Kind}: {Logger.Plain(line.Message)}\n{line.Stack}",
            }
        );
    world.Do(() =>
    {
        // It listens from now on, also to what is said of the config.
        _ = Logger.LoggerInstance;
        named ??= Config.Read().ServerAddress;
    });
    Uri? address = null;
    if (!string.IsNullOrEmpty(named) && !(Uri.TryCreate(named, UriKind.Absolute, out address) && address.Scheme is "http" or "https"))
        return Fail($"\"{named}\" is no address of a server. It should look like https://mercavia.example.org:17300.");
    var table = After("--table");
    string place = address?.ToString() ?? new ServerChoice(home).Find(data, joins: table != null);
    using var local =
        address == null ? new LocalServer(place, line => world.Log.Info("#server " + line), MatchVersion.Current, pace) : null;
    Func<CancellationToken, Task<Uri>> server = local != null ? local.Find : _ => Task.FromResult(address!);
    using var connection = new HttpConnection(server);
    var backend = new BackendClient(connection);
    var launch = new Launch(backend, new NetworkRooms(server, backend))
    {
        Table = table,
        ServedHere = address is null or { IsLoopback: true },
        Server = place,
        KeepsWindow = After("--size") != null,
        MenuReached = () => warmUp = warmUp.ContinueWith(_ => Rehearsal.Run(ending.Token)),
        FirstScene = options.ContainsKey("--quick") ? SceneNames.Main : SceneNames.AcceptTermsAndPolicy,
    };
    // A system that shuts down asks the program to end, and that is no crash.
    void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        world.Quit();
    }
    using var shutdown = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
    using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
    var look = options.ContainsKey("--software") ? Graphics.Software : Graphics.Best;
    var icon = world.Assets.Load<Sprite>("pictures/icon");
    using var window = new Window(
        world,
        new WindowOptions
        {
            Title = "Mercavia",
            Icon = icon,
            Frames = frames,
            Graphics = look,
            BeforeOpening = () =>
            {
                // While the window opens and the logos show, the server has time to start. Before, it would inherit the pipes through which the
                // system's interface talks to programs of its own, and keep it waiting for their end.
                if (local != null)
                    _ = Task.Run(() => local.Find(CancellationToken.None));
                Entry.Setup(world, launch);
            },
        }
    );
    world.Audio.Open("sounds");
    window.Run();
    return 0;
}
catch (Exception e) when (e is WindowException or IOException or UnauthorizedAccessException)
{
    return Fail(e.Message);
}
catch (Exception e) when (OperatingSystem.IsWindows() && e.GetBaseException() is DllNotFoundException)
{
    return Fail(incomplete);
}
catch (Exception e)
{
    return Fail(e.ToString());
}
finally
{
    // The rehearsal draws, and mustn't be in the midst of that when the process takes its libraries down.
    ending.Cancel();
    Task.WhenAny(warmUp).Wait();
    charge?.Dispose();
}
