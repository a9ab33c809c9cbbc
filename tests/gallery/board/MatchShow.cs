using System.Numerics;
using Mercavia.Engine;
using Mercavia.Tests.GameView;

namespace Mercavia.Gallery;

/// <summary>A match of bots as a player would see it, in pictures.</summary>
static class MatchShow
{
    const double Frame = 1 / 60.0;

    /// <summary>Plays a match, and stops every so many seconds of its time.</summary>
    /// <param name="from">Seconds from which on to stop; infinity waits until somebody has won.</param>
    /// <param name="until">Seconds after which to stop; the match may be over before.</param>
    /// <param name="hasPerson">Somebody sits before the screen, and leaves everything to his time.</param>
    /// <param name="near">The camera goes with the pawns.</param>
    /// <param name="card">Everybody has some cities, and draws this card in his first turn.</param>
    /// <param name="tell">Hears what happened since the last stop, to find the pictures of something.</param>
    public static IEnumerable<double> Play(
        World world,
        CellSkin board,
        int seed,
        double every = 10,
        double from = 0,
        double until = 7200,
        bool near = false,
        bool hasPerson = false,
        CardType? card = null,
        Action<string>? tell = null
    )
    {
        using var match = new WatchedMatch(world, board, seed: seed);
        if (hasPerson)
            match.WithPerson();
        match.WithWindows();
        var diary = new BoardDiary(world, match.Board.Events);
        if (card is { } dealt)
            Deal(match, dealt);
        match.Start();
        double end = until;
        for (double time = 0, next = from; time <= end; time += Frame)
        {
            if (time >= next - Frame / 2)
            {
                next += every;
                foreach (var (moment, told) in diary.Entries)
                    tell?.Invoke($"{moment:0.00} {told}");
                diary.Entries.Clear();
                yield return time;
            }
            if (near && !match.View.ZoomService.IsZoomed)
                world.Input.Mouse.Turn(Vector2.UnitY);
            world.Step(Frame);
            // Some seconds to see who has won.
            if (match.Result == null)
                continue;
            next = Math.Min(next, time + every);
            end = Math.Min(end, match.View.Timeline.GetLastTweenEndTime() + 8);
        }
    }

    static void Deal(WatchedMatch match, CardType card)
    {
        var (board, view) = (match.Board, match.View);
        // Nobody shuffles.
        match.Decisions.Service = null;
        var drawn = new HashSet<Player>();
        board.Events.BeforePlayerStartsTurn += player =>
        {
            if (drawn.Count == 0)
                GiveCities();
            if (!drawn.Add(player))
                return;
            while (board.ChanceCardProvider.PeekCard(0)!.CardType != card)
                board.ChanceCardProvider.GetCardAt(0);
            // In the place of his throw.
            player.RollsAllowed = 0;
            board.BoardCommandsFacade.ExecuteOnNextTick(new CardTurnCommand(board, board.Map.GetCell(CellType.Chance)!));
        };

        void GiveCities()
        {
            // They stand there when the view comes back.
            board.Events.Forget(view);
            var players = board.PlayersHolder.Players;
            foreach (var owner in players)
                owner.IncrementLaps();
            foreach (var cell in board.Map.GetAllCells().Where(cell => cell.Building != null && cell.Id % 3 != 0))
                board.SetCellLevelAndOwner(cell.Id, cell.IsNotUpgradableBuildingCell() ? 0 : 1, players[cell.Id % players.Count]);
            view.SetBoardManagerEventsSource(board.Events);
            view.ShowCellsAfterReconnect(board.Map.GetAllCells());
        }
    }
}
