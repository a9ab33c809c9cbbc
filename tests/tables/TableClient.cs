using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Tests.Match;

/// <summary>What the clients of one match have in common.</summary>
/// <param name="Room">Its name. The first client makes it.</param>
/// <param name="Load">What the match is made from.</param>
/// <param name="Time">By which the clients' clocks are set.</param>
public sealed record ClientTable(IRooms Rooms, string Room, Func<World, GameModeSettings, MatchContent> Load, TimeProvider Time)
{
    public TimeSpan ReturnLimit { get; set; } = TimeSpan.FromMinutes(10);

    /// <summary>With which the room is made.</summary>
    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();

    /// <summary>Where the room is.</summary>
    public string Region { get; init; } = "eu";

    /// <summary>Of the game. A server program takes none but its own.</summary>
    public string Version { get; init; } = "1";

    /// <summary>Sees a client's board before each decision changes it.</summary>
    public Action<TableClient, ModelModification> Decided { get; init; } = (_, _) => { };

    /// <summary>Hears of exceptions.</summary>
    public Action<string> Failed { get; init; } = _ => { };
}

/// <summary>One client of a match that is watched. It finds its way into the room, and back when it's cut off.</summary>
public sealed class TableClient : HeadlessClient
{
    readonly ClientTable _table;

    /// <param name="seed">Of all that this client decides by chance.</param>
    public TableClient(ClientTable table, string userId, int seed, bool makesRoom)
        : base(table.Rooms.CreateClient(userId), new WorldOptions { Seed = seed, StartTime = table.Time.GetUtcNow() }, table.Load)
    {
        _table = table;
        World.Log.Written += line =>
        {
            Lines.Add(line.Message);
            if (line.Kind == LogKind.Exception)
                table.Failed($"{line.Message}\n{line.Stack}");
            if (line.Message.StartsWith("Send Log Request", StringComparison.Ordinal))
                LogsNoted++;
        };
        Connection.ConnectedToMaster += Enter;
        async void Enter()
        {
            RoomRefusal? refusal = RoomRefusal.UnknownRoom;
            while (refusal is not (null or RoomRefusal.Unanswered))
            {
                // The service seats all who wait for the same in one lobby: these play with each other. Once they do, whoever comes back asks for the match.
                // All may have left it before it had begun.
                bool isMaker = makesRoom && Match == null && refusal == RoomRefusal.UnknownRoom;
                refusal = await (
                    isMaker
                        ? Connection.CreateRoom(table.Room, table.Room, new RoomOptions(4, table.Properties, [], PlayerTimeToLive: 5000))
                        : Connection.JoinRoom(table.Room)
                );
                Refusal = $"{refusal}";
            }
        }
        Made += Watch;
        Do(() =>
        {
            Room.RoomPlayersSettings.PlayerPropertiesAdded += seat => seat.IsBot |= seat.Id == Room.MyPlayerId;
            Connection.Connect(table.Region, table.Version);
        });
    }

    /// <summary>Why it didn't get into the room the last time.</summary>
    public string? Refusal { get; private set; }

    /// <summary>What it logged.</summary>
    public List<string> Lines { get; } = [];

    public PlayerDecisionReceiver? Decisions => Match?.Decisions;
    public BoardManagerBase? Board => Match?.BoardManager;

    /// <summary>It lives through so many frames at once.</summary>
    public int Pace { get; set; } = 1;

    /// <summary>Until it's back in the match.</summary>
    public bool IsReturning { get; set; }

    /// <summary>Its board was spoilt: it needn't agree with the others.</summary>
    public bool IsWrong { get; set; }

    public bool HasFailed { get; private set; }

    /// <summary>Seconds before a client that was cut off finds a line again.</summary>
    public double TimeAway { get; set; }

    public int StepsLost { get; private set; }

    /// <summary>How often it wrote down how the match stood, because the master asked for it.</summary>
    public int LogsNoted { get; private set; }

    public override void Step(double seconds)
    {
        ReturnLimit = _table.ReturnLimit;
        if (Connection.State == RoomClientState.Disconnected && (TimeAway -= seconds) <= 0)
        {
            Connection.ReconnectAndRejoin();
            // It never was in the room if nobody has answered.
            Connection.Connect(_table.Region, _table.Version);
        }
        base.Step(seconds);
        if (IsReturning && Match == null && Room.KnowsSeats)
        {
            // Nobody may be left who could tell the seats.
            if (Room.RoomPlayersSettings.RoomPlayerInfos.FirstOrDefault(seat => seat.RTMultiplayerUserID == Connection.UserId) is { } seat)
                Return(seat.Id!);
            else
                HasFailed = true;
        }
        IsReturning &= Match?.GameView == null;
    }

    void Watch()
    {
        Match!.GameLeft += _ => HasFailed = true;
        Match.History.AddedModification += entry =>
        {
            if (!IsWrong)
                _table.Decided(this, entry);
        };
        Match.Decisions.StepLost += () =>
        {
            StepsLost++;
            IsWrong = false;
        };
    }
}
