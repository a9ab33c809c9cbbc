namespace Mercavia.Services.Tests;

/// <summary>Base of the tests of tables, with people who wait and play there.</summary>
public abstract class TableTest : IDisposable
{
    protected const byte Farewell = 18,
        Card = 6,
        Removal = 3;
    protected const string Table = "12345678-0000-1234-5678-00",
        Elsewhere = "22345678-0000-2234-5678-00";

    int _tables;

    protected Clock Time { get; } = new();

    protected List<RoomClient> Clients { get; } = [];

    protected List<NotedMatch> Begun { get; } = [];

    protected InMemoryRooms Rooms { get; }

    /// <summary>How often a match was played again, to count its decisions.</summary>
    protected int Counted { get; private set; }

    /// <summary>Who can't pay when it begins.</summary>
    protected string[] Poor { get; set; } = [];

    /// <summary>Until this ends.</summary>
    protected TaskCompletionSource? StoreHangs { get; set; }

    protected void AnswerFromStore()
    {
        var answer = StoreHangs!;
        StoreHangs = null;
        answer.SetResult();
    }

    // As the game writes them: alone for 300 chips.
    protected string Kind { get; set; } = "1.0.0.0";

    protected string Mode { get; set; } = "0.60.0.0.300";

    protected string Board { get; set; } = "ClassicMap.CardsConfig_Classic.RulesConfig_Classic.GameViewConfig_Classic";

    protected int Seats { get; set; } = 4;

    /// <summary>To whom a host's game has given places at a table of friends.</summary>
    protected HashSet<string> Seated { get; } = ["ANN", "BOB", "CAT", "EVE", "EYE"];

    protected TableTest() =>
        Rooms = new InMemoryRooms(
            Time,
            counsel: new RoomCounsel
            {
                Begin = async match =>
                {
                    if (StoreHangs != null)
                        await StoreHangs.Task;
                    string[] missing = [.. match.Players.Intersect([.. Poor, .. match.FindGone()])];
                    if (missing.Length == 0)
                        Begun.Add(match);
                    return missing;
                },
                FindPlayers = _ => Seated,
                CountDecisions = _ =>
                {
                    Counted++;
                    return Task.FromResult<int?>(null);
                },
            }
        );

    /// <summary>Whom a client sees at his table, and where.</summary>
    protected static string Describe(RoomClient client) =>
        string.Join(' ', (client.Room?.Members ?? []).Select(member => $"{member.UserId}{member.Seat}").Order(StringComparer.Ordinal));

    protected static void Write(RoomClient client, params (string Key, object? Value)[] changes)
    {
        client.SetProperties(changes.ToDictionary(change => change.Key, change => change.Value));
        client.Pump();
    }

    /// <summary>What he says of himself.</summary>
    protected void Introduce(RoomClient client, string platform, bool isApart, string avoided)
    {
        Write(client, ("platform", platform), ("C5", avoided), ("C6", client.UserId), ("apart", isApart));
        Wait(.1);
    }

    protected RoomClient Connect(string name, Action<RoomClient>? listen = null)
    {
        var client = Rooms.CreateClient(name);
        listen?.Invoke(client);
        client.Connect("eu", "1");
        client.Pump();
        client.Pump();
        Clients.Add(client);
        return client;
    }

    /// <summary>He says who he is wherever he sits down.</summary>
    protected RoomClient Arrive(string name, Action<RoomClient>? listen = null)
    {
        var client = Connect(name, listen);
        client.RoomJoined += () => client.SendEvent(Card, name, EventReceivers.All);
        return client;
    }

    protected IReadOnlyList<ListedRoom> Find(RoomClient client, string filter)
    {
        var found = client.ListRooms("", filter);
        Wait(.2);
        return found.Result!;
    }

    protected void Open(RoomClient client, string name)
    {
        var table = new Dictionary<string, object?>
        {
            ["C0"] = 0,
            ["C1"] = Kind,
            ["C2"] = Mode,
            ["C3"] = Board,
            ["C5"] = "",
            ["C6"] = "",
            ["C7"] = false,
        };
        client.CreateRoom(name, "", new RoomOptions(Seats, table, [.. table.Keys]));
    }

    /// <summary>He opens a lobby of his own, and wants to play.</summary>
    protected void Play(RoomClient client)
    {
        Open(client, $"32345678-0000-{++_tables:000}4-5678-00");
        Wait(.2);
        client.Agree(true);
        Wait(.1);
    }

    protected RoomClient Play(string name)
    {
        var client = Arrive(name);
        Play(client);
        return client;
    }

    /// <summary>Two friends at a table of their own, who both play.</summary>
    protected (RoomClient Host, RoomClient Friend) Meet(string host, string friend, string table = Elsewhere)
    {
        var (one, other) = (Arrive(host), Arrive(friend));
        foreach (var client in new[] { one, other })
        {
            if (client == one)
                Open(client, table);
            else
                client.JoinRoom(table);
            Wait(.2);
            client.Agree(true);
            Wait(.1);
        }
        return (one, other);
    }

    /// <summary>One of the server's own players comes to a table, and plays.</summary>
    protected RoomClient InviteResident(string table, string name = "Ada")
    {
        var resident = Rooms.Inside.CreateClient(name);
        void Come()
        {
            // Once: who is sent home stays there.
            resident.ConnectedToMaster -= Come;
            resident.JoinRoom(table);
        }
        resident.ConnectedToMaster += Come;
        resident.RoomJoined += () => resident.SendEvent(Card, name, EventReceivers.All);
        resident.Connect("eu", "1");
        Clients.Add(resident);
        Wait(.5);
        resident.Agree(true);
        Wait(.2);
        return resident;
    }

    /// <summary>The first one opens a table, the others come by its number.</summary>
    protected RoomClient Enter(string name, Action<RoomClient>? listen = null)
    {
        var client = Arrive(name, listen);
        if (Clients.Count == 1)
            Open(client, Table);
        else
            client.JoinRoom(Table);
        for (int i = 0; i < 3; i++)
            client.Pump();
        return client;
    }

    protected void Wait(double seconds)
    {
        for (double time = 0; time < seconds; time += .1)
        {
            Time.Now += 100;
            Clients.ForEach(client => client.Pump());
        }
    }

    public void Dispose()
    {
        Clients.ForEach(client => client.Dispose());
        GC.SuppressFinalize(this);
    }

    /// <summary>In milliseconds.</summary>
    public sealed class Clock : TimeProvider
    {
        public long Now { get; set; }

        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => Now;
    }
}
