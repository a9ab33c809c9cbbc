/*
 * Runs one player of a match without a screen, in a game world of its own, over the in-memory
 * rooms of the RoomMatch that it is given. The constructor sets up the services and opens the
 * line; from then on whoever drives the match calls Step again and again. A fresh client plays
 * after Start, while a returning one waits in Step until the seats are known and then rebuilds the
 * match from its history. Each new history entry goes to the match for comparison, and exceptions
 * end up in its shared Fault.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Tests.Match;

/// <summary>One client of a <see cref="RoomMatch"/>, with a world and a screen of its own. Its player leaves all decisions to the rules.</summary>
public sealed class RoomMatchClient : ILogSender, IDisposable
{
    readonly RoomMatch _match;

    public RoomMatchClient(RoomMatch match, string userId)
    {
        _match = match;
        // The seed depends on how many clients are there already: with seed 1 and two of them it
        // is 3. The clock begins at the match's present time, so a client that joins late doesn't
        // live in the past.
        Game = new TestGame(new WorldOptions { Seed = match.Seed + match.Clients.Count, StartTime = match.World.Time.GetUtcNow() });
        Game.World.Log.Written += line =>
        {
            // The first exception is kept, as later ones are often its consequences.
            if (line.Kind == LogKind.Exception)
                match.Fault ??= line.Stack;
        };
        Connection = match.Rooms.CreateClient(userId);
        Connection.ConnectedToMaster += () =>
        {
            // The first client makes the room and the others join it. If it comes back the room
            // exists already, so it joins like the rest.
            if (match.Clients[0] == this && !IsReturning)
                Connection.CreateRoom("r00m", "lobby", new RoomOptions(4, new Dictionary<string, object?>(), [], PlayerTimeToLive: 5000));
            else
                Connection.JoinRoom("r00m");
        };
        // Each refusal leads to another attempt, so a client that comes before the room exists
        // simply tries until it does.
        Connection.RoomRefused += (_, reason, _) =>
        {
            // A moment later the seat may be gone.
            if (reason == RoomRefusal.UserInside)
                Connection.RejoinRoom("r00m");
            else
                Connection.JoinRoom("r00m");
        };
        // The order matters: Room is built on Messages, and the line is opened last, when those
        // who listen to it are in place.
        Do(() =>
        {
            var context = Game.Context;
            context.AddSingle(() => new Config());
            context.AddSingle(() => new Variables(context));
            context.AddSingle<IReadOnlyDefs>(() => new DefData { ReconnectionTimeInterval = match.ReturnLimit });
            context.AddSingle<IVersionNumberProvider>(() => new VersionNumberProvider(context));
            context.AddSingle<ILogSender>(() => this);
            context.AddSingle<IMatchViews>(() => new HeadlessViews());
            context.Add(() => Game.World.Time);
            Messages = new GameplayMessaging(Connection, Game.World.Log);
            Room = new RoomSettings(Connection, Messages, 4, Game.World.Log);
            Connection.Connect("eu", "1");
        });
    }

    public TestGame Game { get; }
    public RoomClient Connection { get; }
    public GameplayMessaging Messages { get; private set; } = null!;
    public RoomSettings Room { get; private set; } = null!;

    /// <summary>Null before it plays.</summary>
    public GameplayManager? Match { get; private set; }

    public PlayerDecisionReceiver? Decisions => Match?.Decisions;
    public BoardManagerBase? Board => Match?.BoardManager;

    /// <summary>It lives through so many frames at once.</summary>
    public int Pace { get; init; } = 1;

    /// <summary>Until it's back in the match.</summary>
    public bool IsReturning { get; set; }

    /// <summary>Its board was spoilt: it needn't agree with the others.</summary>
    public bool IsWrong { get; set; }

    /// <summary>
    /// Set when the manager reports that the game was left, and not taken back afterwards.
    /// </summary>
    public bool HasFailed { get; private set; }
    public int StepsLost { get; private set; }
    public int LogsSent { get; private set; }
    public List<string> Suspects { get; } = [];

    void ILogSender.SendLog(Action<string> onComplete, Action onFailure)
    {
        // Success is answered at once, so nothing waits for a service; the count tells a test
        // whether a log was sent.
        LogsSent++;
        onComplete("log");
    }

    public void Do(Action action) => Game.Do(action);

    public void Step(double seconds)
    {
        Do(Connection.Pump);
        // The seats must be known first, since the lookup of the user's seat throws when it finds
        // none. Match being null lets this happen once.
        if (IsReturning && Match == null && Room.KnowsSeats)
            Do(() =>
            {
                Make();
                Match!.InitReconstruction(
                    Room.RoomPlayersSettings.RoomPlayerInfos.First(seat => seat.RTMultiplayerUserID == Connection.UserId).Id!
                );
            });
        Game.World.Step(seconds);
        // Without a manager the comparison gives true and the flag stays. It falls with the first
        // GameView, and Step doesn't raise it again.
        IsReturning &= Match?.GameView == null;
    }

    public void Start()
    {
        Make();
        Match!.Start();
        Assert.NotNull(Match.BoardManager);
    }

    void Make()
    {
        // The handlers are attached before Start or InitReconstruction is called, so the very
        // first entry is compared too.
        Match = new GameplayManager(Game.Context, Room, Messages, _match.MakeContent(Game.World));
        Match.GameLeft += _ => HasFailed = true;
        Match.History.AddedModification += entry =>
        {
            if (!IsWrong)
                _match.Compare(Board!, entry.Index, Connection.UserId);
        };
        Match.Validator.PlayerReported += seat => Suspects.Add(seat.Id!);
        Match.Decisions.StepLost += () =>
        {
            StepsLost++;
            // After a lost step the board is held to agree with the others again, so comparison
            // resumes.
            IsWrong = false;
        };
    }

    public void Dispose()
    {
        // The line is cut before the game goes, so the room sees a player vanish without a
        // farewell.
        _match.Rooms.Cut(Connection.UserId);
        Game.Dispose();
    }
}
