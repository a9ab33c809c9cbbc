using System.Diagnostics;

namespace Mercavia.Benchmarks;

/// <summary>
/// Changed clients at the tables of honest players, who play the real game without a window: one attack after the other, each with new accounts.
/// Tells what it cost the honest ones in chips, in time and in lines. Options, with what they are when left out: --pace 10 (times as fast as life),
/// --only NAME,NAME. With --postgres the accounts are there, else in a file.
/// </summary>
sealed class TablesBenchmark : ICrowdBenchmark
{
    public object Run(string[] args)
    {
        string? Text(string name) => Array.IndexOf(args, "--" + name) is var place and >= 0 ? args[place + 1] : null;
        using var store = args.Contains("--postgres") ? new PostgresServer() : null;
        string[] options = store == null ? [] : ["--store", store.Address];
        int usual = int.Parse(Text("pace") ?? "10");

        var results = new List<Result>();
        OnlineServer? server = null;
        var (pace, residents) = (0, 0);
        void End()
        {
            foreach (string line in server?.ReadComplaints() ?? [])
                Console.WriteLine(line);
            server?.Dispose();
        }
        foreach (var attack in new TableClients().All)
        {
            if (Text("only") is { } only && !only.Split(',').Contains(attack.Name))
                continue;
            var wanted = (attack.Pace > 0 ? attack.Pace : usual, attack.Residents);
            if (server == null || (pace, residents) != wanted)
            {
                End();
                (pace, residents) = wanted;
                server = new OnlineServer(pace, residents, options);
            }
            using var evening = new TableEvening(server, pace);
            var clock = Stopwatch.StartNew();
            Outcome outcome;
            try
            {
                outcome = attack.Try(evening);
            }
            catch (Exception e)
            {
                outcome = new(false, $"It couldn't be tried: {e}");
            }
            var result = new Result(
                attack.Name,
                outcome.Holds,
                outcome.Seen,
                evening.Games.Sum(game => game.ChipsLost),
                Math.Round(outcome.Seconds, 1),
                evening.Games.Sum(game => game.LinesLost)
            );
            results.Add(result);
            Console.WriteLine($"{result} [{clock.Elapsed.TotalSeconds:0} s]");
        }
        End();
        return new
        {
            attacks = results.Count,
            hold = results.Count(result => result.Holds),
            gotThrough = results.Where(result => !result.Holds).Select(result => result.Attack),
        };
    }

    /// <param name="Chips">That honest players have lost or staked.</param>
    /// <param name="Seconds">Of the rooms' time, for which they waited.</param>
    /// <param name="Lines">Of theirs that broke.</param>
    sealed record Result(string Attack, bool Holds, string Seen, int Chips, double Seconds, int Lines);
}

/// <summary>How an attack ended for those whom it was meant for.</summary>
/// <param name="Holds">It cost nobody what he hadn't agreed to.</param>
/// <param name="Seconds">For which they waited.</param>
sealed record Outcome(bool Holds, string Seen, double Seconds = 0);
