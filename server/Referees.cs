using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>Read the logs of rooms, one match each at a time. There are as many as are asked at once.</summary>
/// <param name="isTimeReal">Rooms go by the store's clock.</param>
sealed class Referees(Action<string> log, bool isTimeReal = true)
{
    /// <summary>No referee reads for so long. One whose match never ends would keep the server from ending, too.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    /// <summary>So many hear at once of matches that go on. A board of the players' own may take long, and others need the threads.</summary>
    const int MostAsking = 4;

    /// <summary>So many times as long as it took to read a match that goes on, everybody hears the same of it.</summary>
    const int Rest = 10;

    /// <summary>Players for whom a match is read that goes on.</summary>
    readonly HashSet<string> _asking = [];

    readonly Troubles _troubles = new(log);
    readonly ConcurrentBag<Referee> _free = [];

    /// <summary>By the very text that is the match's id: what was found goes when the match does.</summary>
    readonly ConditionalWeakTable<string, Finding> _found = [];

    /// <summary>Loads what every match is made from, so that a server that lacks it doesn't take over from one that has it.</summary>
    /// <exception cref="IOException">Some of it isn't there.</exception>
    public void GetReady()
    {
        var referee = new Referee();
        referee.GetReady();
        _free.Add(referee);
    }

    /// <inheritdoc cref="Referee.FindPlayers"/>
    public IReadOnlyCollection<string>? FindPlayers(MatchLog lobby) => Ask(referee => referee.FindPlayers(lobby));

    /// <summary>
    /// How many decisions a match has taken so far; null when nobody can tell. Where it would take too long it's none: then its table takes no more of them.
    /// </summary>
    public int? CountDecisions(MatchLog played) =>
        Ask(referee => referee.Judge(played)) is { Fault: null } verdict
            ? verdict.IsEndless
                ? 0
                : verdict.Decisions
            : null;

    /// <summary>Tells the board to which a match has come from all others.</summary>
    public int Look(MatchLog played) => Ask(referee => referee.Judge(played))?.Board ?? 0;

    /// <summary>What became of a match. However many ask, each state of its log is played once, and one at a time.</summary>
    public MatchResult Judge(NotedMatch match, MatchLog played)
    {
        var finding = _found.GetOrCreateValue(match.Id);
        lock (finding)
        {
            if (finding.State == played.State)
                return finding.Result!;
            (finding.Result, finding.State) = (Judge(played), played.State);
            return finding.Result;
        }
    }

    /// <summary>
    /// The same for one that may go on, which somebody wants to know. Null when others ask just now, or he himself about another match: games try again.
    /// </summary>
    public MatchResult? Follow(NotedMatch match, MatchLog played, string player)
    {
        var finding = _found.GetOrCreateValue(match.Id);
        // Whoever else asks about it has the same answer in a moment, and takes nobody's turn.
        lock (finding)
        {
            if (finding.State == played.State || Environment.TickCount64 < finding.RestsUntil)
                return finding.Result;
            lock (_asking)
                if (_asking.Count == MostAsking || !_asking.Add(player))
                    return null;
            long begin = Environment.TickCount64;
            try
            {
                return Judge(match, played);
            }
            finally
            {
                finding.RestsUntil = Environment.TickCount64 + Rest * (Environment.TickCount64 - begin);
                lock (_asking)
                    _asking.Remove(player);
            }
        }
    }

    MatchResult Judge(MatchLog played)
    {
        var verdict = Ask(referee => referee.Judge(played)) ?? new MatchVerdict(WinType.None, [], 0, 0, null, "It can't be read.");
        if (verdict.Fault != null)
        {
            string line = $"The match in {played.Room} can't be judged: {verdict.Fault}";
            _troubles.Tell(line, line);
        }
        return new MatchResult(
            verdict.WinType == WinType.None ? null : verdict.WinType.ToString(),
            [.. verdict.Players.Select(Describe)],
            verdict.Mode is { } mode
                ? new GameSettings(mode.TimeMode.ToString(), mode.ModeTwoWithTwo, null, mode.Tournament, mode.League)
                : null,
            (int)verdict.Turns,
            verdict.IsTimeOver,
            verdict.IsDeserted
        )
        {
            Ended = isTimeReal ? verdict.Ended.UtcDateTime : null,
            IsEndless = verdict.IsEndless,
        };
    }

    /// <summary>Null when the question can't be answered: what players wrote into one room mustn't cost anything in the others.</summary>
    T? Ask<T>(Func<Referee, T?> question)
        where T : class
    {
        _free.TryTake(out var referee);
        try
        {
            var answer = Task.Factory.StartNew(
                () => question(referee ??= new Referee()),
                CancellationToken.None,
                TaskCreationOptions.LongRunning,
                TaskScheduler.Default
            );
            if (!answer.Wait(Patience))
            {
                _troubles.Tell("A match can't be read", "A match can't be read: it never ends");
                return null;
            }
            _free.Add(referee!);
            return answer.Result;
        }
        catch (AggregateException e)
        {
            // Half of a match may be left on its table.
            _troubles.Tell("A match can't be read", e.InnerException!);
            referee?.Dispose();
            return null;
        }
    }

    sealed class Finding
    {
        public string? State { get; set; }

        public MatchResult? Result { get; set; }

        /// <summary>As in <see cref="Environment.TickCount64"/>.</summary>
        public long RestsUntil { get; set; }
    }

    MatchPlayer Describe(JudgedPlayer player) =>
        new(
            player.UserId,
            player.Result.PlayerSlot ?? "",
            player.Result.WinType != WinType.None,
            player.Result.Disconnected,
            player.HasLeft,
            player.Result.Wealth,
            player.Result.HotelsBuilt,
            player.Boosters.ToDictionary(pair => pair.Key.ToString(), pair => pair.Value),
            player.Deeds,
            player.Feats,
            player.HasPlayed
        )
        {
            IsOut = player.Result.IsBankrupt,
            HasSeenRuin = player.HasSeenRuin,
            WasThere = player.WasThere,
            OutAt = isTimeReal ? player.OutAt?.UtcDateTime : null,
        };
}
