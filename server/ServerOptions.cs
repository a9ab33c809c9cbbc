using System.Data.Common;
using System.Net;
using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>What the command line asks for.</summary>
/// <param name="Linger">How long the server stays without a client; null for ever.</param>
/// <param name="Store">Connection string of a PostgreSQL, without a password; null for a file in the folder.</param>
/// <param name="Pace">How many times as fast as life the time of rooms goes by.</param>
/// <param name="CalendarPace">How many times as fast as life days, weeks and months begin.</param>
/// <param name="Certificate">A PEM file with certificate and key; null for plain HTTP.</param>
/// <param name="Residents">How many bots may keep people company at the same time who wait alone for a match.</param>
/// <param name="Regions">Those whose rooms are here; null for all. Other servers on the same PostgreSQL have the others.</param>
/// <param name="Moving">A store's file whose players move into the PostgreSQL, and nothing else happens.</param>
/// <param name="Proxy">Who brings the certificate in front of this server, and tells where callers come from.</param>
sealed record ServerOptions(
    IPEndPoint Address,
    string Folder,
    TimeSpan? Linger,
    string? Store = null,
    int Pace = 1,
    int CalendarPace = 1,
    string? Certificate = null,
    IPAddress? Proxy = null,
    int Residents = 0,
    string? Moving = null,
    IReadOnlyList<string>? Regions = null
)
{
    const int DefaultPort = 17300;

    /// <summary>Since when the time of rooms goes by faster. Whoever replaces this server on the same day has the same clock, and no match's jumps.</summary>
    public DateTimeOffset PacedSince { get; } = DateTime.UtcNow.Date;

    /// <summary>Where the players' data are, without any password.</summary>
    public string Place
    {
        get
        {
            if (Store == null)
                return Path.Combine(Folder, ServerNote.Store);
            var parts = new DbConnectionStringBuilder { ConnectionString = Store };
            return $"the PostgreSQL at {parts["Host"]}{(parts.TryGetValue("Database", out var name) ? $", database {name}" : "")}";
        }
    }

    public const string Help = """
        Hosts Mercavia's online services.

          --address IP[:PORT]   where to listen, 127.0.0.1:17300 if not given; 0.0.0.0 serves the whole network
          --certificate FILE    PEM with certificate and key, needed for all but this machine
          --proxy IP            no certificate is needed: the proxy at this address brings one, and nobody else gets a line
          --data FOLDER         where to keep the players' data
          --store "Host=…"      a PostgreSQL for the accounts in place of a file; its password stands in ~/.pgpass or PGPASSWORD
          --regions eu,ru       has only these of the regions eu, us, asia and ru; other servers on the same PostgreSQL have the others
          --move FILE           fill that PostgreSQL, while it's empty, with the players of this backend.db, and end
          --check …             say what is wrong with settings, certificate or program for a server with these options, and end
          --version             say which release this is, and end
          --linger SECONDS      end after so long without a client, and listen at any free port
          --residents N         up to N bots sit down with people who wait alone; 12 with --linger, else none
          --pace N              let matches go by N times as fast, to try them out: games that play here follow
          --calendar N          let days, weeks and months go by N times as fast, to try out what they bring

        Limits, gifts, codes and news can stand in settings.json beside the program. It's read again on a SIGHUP, like the certificate.
        server/README.md leads through all of it.
        """;

    /// <exception cref="ArgumentException">An argument can't be understood.</exception>
    public static ServerOptions Parse(string[] args)
    {
        IPEndPoint? address = null;
        TimeSpan? linger = null;
        string? store = null;
        var pace = 1;
        var calendar = 1;
        string? certificate = null;
        IPAddress? proxy = null;
        int? residents = null;
        string? moving = null;
        string[]? regions = null;
        var folder = Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            "Mercavia"
        );
        for (var i = 0; i < args.Length; i += 2)
        {
            var value = i + 1 < args.Length ? args[i + 1] : throw Unclear(args[i]);
            if (args[i] == "--address" && IsWhole(value) && IPEndPoint.TryParse(value, out address))
                address.Port = address.Port == 0 ? DefaultPort : address.Port;
            else if (args[i] == "--linger" && uint.TryParse(value, out var seconds))
                linger = TimeSpan.FromSeconds(seconds);
            else if (args[i] == "--certificate" && value != "")
                certificate = Path.GetFullPath(value);
            else if (args[i] == "--proxy" && IPAddress.TryParse(value, out proxy))
                continue;
            else if (args[i] == "--pace" && int.TryParse(value, out pace) && pace > 0)
                continue;
            else if (args[i] == "--calendar" && int.TryParse(value, out calendar) && calendar is > 0 and <= 24 * 60 * 60)
                continue;
            else if (args[i] == "--residents" && ushort.TryParse(value, out var bots))
                residents = bots;
            else if (args[i] == "--regions" && value.Split(',') is var codes && codes.All(RoomRegions.Codes.Contains))
                regions = [.. codes.Distinct()];
            else if (args[i] == "--store")
                store = CheckStore(value);
            else if (args[i] == "--move" && value != "")
                moving = Path.GetFullPath(value);
            else if (args[i] == "--data" && value != "")
                folder = Path.GetFullPath(value);
            else
                throw Unclear($"{args[i]} {value}");
        }
        address ??= new IPEndPoint(IPAddress.Loopback, linger == null ? DefaultPort : 0);
        if (!IPAddress.IsLoopback(address.Address) && certificate == null && proxy == null)
            throw new ArgumentException("What goes over a network can be read there: --certificate or --proxy is missing. See --help.");
        if (moving != null && store == null)
            throw new ArgumentException("--move needs a --store to which the players move. See --help.");
        if (regions != null && store == null)
            throw new ArgumentException("--regions needs a --store that several servers can share. See --help.");
        residents ??= linger == null ? 0 : 12;
        return new(address, folder, linger, store, pace, calendar, certificate, proxy, residents.Value, moving, regions);
    }

    /// <summary>Its text is never shown: there may be a password in it.</summary>
    static string CheckStore(string store)
    {
        DbConnectionStringBuilder parts;
        try
        {
            parts = new() { ConnectionString = store };
        }
        catch (ArgumentException)
        {
            parts = [];
        }
        if (!parts.ContainsKey("Host"))
            throw new ArgumentException(
                "--store wants something like \"Host=/var/run/postgresql;Username=mercavia;Database=mercavia\". See --help."
            );
        if (parts.ContainsKey("Password") || parts.ContainsKey("PWD") || parts.ContainsKey("PSW"))
            throw new ArgumentException(
                "Everybody on this machine can read a command line. The password belongs into ~/.pgpass, or into PGPASSWORD."
            );
        return store;
    }

    /// <summary>A bare number would pass for an address too: 17300 for 0.0.67.148.</summary>
    static bool IsWhole(string address) => address.Count(letter => letter == '.') == 3 || address.Count(letter => letter == ':') > 1;

    static ArgumentException Unclear(string argument) => new($"\"{argument}\" can't be understood. See --help.");
}
