using System.Reflection;
using Mercavia.Engine;
using Mercavia.Tests.Match;

namespace Mercavia.Tests.GameView;

/// <summary>Matches on a screen that nobody draws.</summary>
public sealed class GameViewTests : IDisposable
{
    readonly World _world = new(new WorldOptions { Seed = 1, StartTime = DateTimeOffset.UnixEpoch.AddYears(50) });
    readonly List<string> _faults = [];
    WatchedMatch? _match;

    public GameViewTests() =>
        _world.Log.Written += line =>
        {
            if (line.Kind is LogKind.Error or LogKind.Exception)
                _faults.Add(line.Message + line.Stack);
        };

    public void Dispose()
    {
        _match?.Dispose();
        _world.Dispose();
    }

    void Step(double seconds, double frame = .05)
    {
        for (double time = 0; time < seconds - frame / 2; time += frame)
            _world.Step(frame);
    }

    [Theory]
    [InlineData(CellSkin.Classic, 4)]
    [InlineData(CellSkin.Fantasy, 3)]
    [InlineData(CellSkin.Wonderland, 2)]
    public void A_match_is_shown_from_the_first_throw_to_the_winner(CellSkin board, int players)
    {
        var match = _match = new WatchedMatch(_world, board, players, seed: 5, GameTimeMode.QuickGame);
        int decisions = 0;
        double lastDecision = 0;
        match.Board.Events.ActivePlayerChanged += (_, _, _) => (decisions, lastDecision) = (decisions + 1, _world.Clock.Time);
        while (match.Result == null)
        {
            Step(1);
            // The longest that anything keeps a bot waiting is a few cards in a row.
            Assert.True(_world.Clock.Time - lastDecision < 40, $"Nothing has happened for 40 s, after {decisions} decisions.");
        }
        Step(match.View.Timeline.GetLastTweenEndTime() - _world.Clock.Time + 1);
        Assert.Empty(_faults);

        // What the board shows at the end is what the match says.
        foreach (var cell in match.Board.Map.Cells.Where(cell => cell.Building != null))
            Assert.Equal((cell.Id, cell.Building!.Level), (cell.Id, cell.Owner == null ? -1 : match.View.MapView.GetCellViewById(cell.Id).BuildingView!.CurrentLevel));
        foreach (var player in match.Board.PlayersHolder.Players.Where(player => !player.IsBankrupt))
            Assert.Contains(match.View.GetCharacterView(player)!.Position, match.View.MapView.GetCellViewById(player.CurrentCellId).CharacterPoints);

        _match = null;
        match.Dispose();
        Step(.1);
        Assert.DoesNotContain(_world.Scenes.Top, root => !root.Persistent);
        Assert.Equal(0, _world.Routines.Count);
        Assert.DoesNotContain(Listeners(match.Board.Events), handler => handler.Method.DeclaringType!.FullName!.StartsWith("Mercavia.GameView"));
    }

    static IEnumerable<Delegate> Listeners(BoardEvents events) =>
        typeof(BoardEvents).GetFields(BindingFlags.Instance | BindingFlags.NonPublic)
            .Select(field => field.GetValue(events)).OfType<Delegate>().SelectMany(handlers => handlers.GetInvocationList());
}
