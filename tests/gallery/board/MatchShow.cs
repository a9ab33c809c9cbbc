using System.Numerics;
using Mercavia.Engine;
using Mercavia.Tests.GameView;

namespace Mercavia.Gallery;

/// <summary>A match of bots as a player would see it, in pictures.</summary>
static class MatchShow
{
    const double Frame = 1 / 60.0;

    /// <summary>Plays a match, and takes a picture every so many seconds of its time.</summary>
    /// <param name="from">Seconds from which on to take them; infinity waits until somebody has won.</param>
    /// <param name="until">Seconds after which to stop; the match may be over before.</param>
    /// <param name="hasPerson">Somebody sits before the screen, and leaves everything to his time.</param>
    /// <param name="near">The camera goes with the pawns.</param>
    public static IEnumerable<string> Save(
        World world,
        CellSkin board,
        int seed,
        string folder,
        double every,
        double from,
        double until,
        bool near,
        bool hasPerson
    )
    {
        using var match = new WatchedMatch(world, board, seed: seed);
        if (hasPerson)
            match.WithPerson();
        match.WithWindows();
        var diary = new BoardDiary(world, match.Board.Events);
        match.Start();
        double end = until;
        for (double time = 0, next = from; time <= end; time += Frame)
        {
            if (time >= next - Frame / 2)
            {
                next += every;
                // To find the pictures of something.
                foreach (var (moment, told) in diary.Entries)
                    Console.WriteLine($"{moment:0.00} {told}");
                diary.Entries.Clear();
                yield return Snapshot.Save(world, Path.Combine(folder, $"match-{board}-{time:0000.00}.png".ToLowerInvariant()));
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
}
