using System.Diagnostics;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Benchmarks;

/// <summary>
/// Honest players in whole games without a window, and changed clients among them. All live through the same time, which is counted in seconds of
/// the server's rooms.
/// </summary>
sealed class TableEvening(OnlineServer server, int pace) : IDisposable
{
    /// <summary>In which whatever can be pressed at all can be pressed.</summary>
    const double Patience = 60;

    readonly HttpConnection _connection = new(server.Address);
    readonly List<HonestGame> _games = [];
    readonly List<TableCheat> _cheats = [];
    readonly Stopwatch _clock = Stopwatch.StartNew();

    public OnlineServer Server => server;

    public int Pace => pace;

    public double Time { get; private set; }

    public IReadOnlyList<HonestGame> Games => _games;

    /// <summary>Somebody starts the game and stands in the menu.</summary>
    public HonestGame Invite()
    {
        var game = new HonestGame(server.Address);
        _games.Add(game);
        Demand(() => game.HasStarted, "the menu", game);
        game.Watch();
        return game;
    }

    public HonestGame[] Invite(int count) => [.. Enumerable.Range(0, count).Select(_ => Invite())];

    /// <summary>He ends his game, and it's forgotten.</summary>
    public void Dismiss(HonestGame game)
    {
        _games.Remove(game);
        game.Dispose();
        // His seat is kept for a while.
        Wait(10);
    }

    public TableCheat Smuggle()
    {
        var cheat = new TableCheat(SignIn(1)[0]);
        _cheats.Add(cheat);
        return cheat;
    }

    /// <summary>New accounts, for whom no game runs yet.</summary>
    public OnlinePlayer[] SignIn(int count)
    {
        var players = OnlinePlayer.SignIn(count, server, _connection);
        Array.ForEach(players, player => player.Begin());
        return players;
    }

    public void Press(HonestGame game, string button) => Press(game, control => control.Object.Name == button);

    public void Press(HonestGame game, EventSource menuButton) => Press(game, control => game.Guest.IsMenuButton(control, menuButton));

    void Press(HonestGame game, Predicate<Selectable> which) => Demand(() => game.Guest.TryPress(which), "a button", game);

    void Demand(Func<bool> condition, string what, HonestGame game)
    {
        if (!WaitFor(condition, Patience))
            throw new InvalidOperationException($"Somebody honest waits for {what}:\n{string.Join('\n', game.Guest.Lines.TakeLast(20))}");
    }

    public void Wait(double seconds) => WaitFor(static () => false, seconds);

    /// <summary>False when it hasn't come about in time.</summary>
    public bool WaitFor(Func<bool> condition, double seconds)
    {
        for (double end = Time + seconds; !condition(); )
        {
            if (Time > end)
                return false;
            Thread.Sleep(5);
            double now = _clock.Elapsed.TotalSeconds * pace,
                passed = now - Time;
            Time = now;
            _games.ForEach(game => game.Guest.World.Step(passed));
            _cheats.ForEach(cheat => cheat.Step(passed));
        }
        return true;
    }

    public void Dispose()
    {
        _games.ForEach(game => game.Dispose());
        _cheats.ForEach(cheat => cheat.Dispose());
        _connection.Dispose();
    }
}
