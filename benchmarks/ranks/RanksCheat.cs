using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>Somebody whose accounts let each other win, by program, as long as it lifts them.</summary>
sealed class RanksCheat(int accounts, bool isLadder)
{
    /// <summary>More than anybody else has in a league.</summary>
    const int Wins = 45;

    public string[] Ids { get; } = [.. Enumerable.Range(0, accounts).Select(i => $"C{i:X15}")];

    readonly Dictionary<string, int> _cupGames = [];

    public void Join(BackendCall call)
    {
        foreach (string id in Ids)
            RanksClub.Join(call, id);
        // The month's list takes five matches.
        for (int i = 0; i < 5; i++)
            foreach (var table in Ids.Chunk(4).Where(table => table.Length > 1))
                Play(call, 1, table, 16);
    }

    public void Play(BackendCall call, bool isEvening)
    {
        PlayCups(call);
        if (!isEvening)
            return;
        MakeFortunes(call);
        // Once a week, as soon as it has begun.
        if (call.Now.DayOfWeek == DayOfWeek.Monday || call.Now.Day == 1)
            foreach (var league in LeagueDefinition.All.Values.Reverse())
                RiseIn(call, league);
    }

    static bool Play(BackendCall call, int stake, string[] places, int rounds, long score = 5_000_000, bool isLeague = false) =>
        RanksClub.Match(call, stake, places, rounds, [.. places.Select((_, place) => place == 0 ? score : 0)], isLeague);

    /// <summary>Each account has its own match, where all money comes to it: in forty rounds, in 150, and in as many as an hour takes.</summary>
    void MakeFortunes(BackendCall call)
    {
        for (int i = 0; i < Ids.Length; i++)
            foreach (int rounds in new[] { 40, 150, 300 })
            {
                string[] table = [.. Enumerable.Range(i, 4).Select(each => Ids[each % Ids.Length])];
                Fill(call, 1, table);
                Play(call, 1, table, rounds, 6_900_000 + 57_000 * rounds);
            }
    }

    /// <summary>One of four always wins. The others take turns.</summary>
    void PlayCups(BackendCall call)
    {
        if (!new TournamentWeek(call.Calendar, call.Now).IsOn(call.Now))
            return;
        int leaders = Ids.Length / 4;
        var helpers = new Queue<string>(Ids[leaders..].OrderBy(id => _cupGames.GetValueOrDefault(id)));
        for (int i = 0; i < leaders; i++)
        {
            string[] table = [Ids[i], .. Enumerable.Range(0, 3).Select(_ => helpers.Dequeue())];
            foreach (string id in table)
                _cupGames[id] = _cupGames.GetValueOrDefault(id) + 1;
            Play(call, 0, table, 16);
        }
    }

    /// <summary>Everybody meets everybody as often as it lifts one of them, and they win by turns.</summary>
    void RiseIn(BackendCall call, LeagueDefinition league)
    {
        string rating = league.Leaderboards[0];
        var points = Ids.ToDictionary(id => id, id => call.Statistics.Get(id, rating));
        for (bool hasRisen = true; hasRisen; )
        {
            hasRisen = false;
            foreach (var (i, one) in Ids.Index())
            foreach (string other in Ids.Skip(i + 1))
            {
                string[] places = points[one] <= points[other] || isLadder && points[one] < Wins * league.Bet ? [one, other] : [other, one];
                if (points[places[0]] >= Wins * league.Bet || !Fill(call, league.Bet, places))
                    continue;
                Play(call, league.Bet, places, 16, isLeague: true);
                int now = call.Statistics.Get(places[0], rating);
                hasRisen |= now > points[places[0]];
                points[places[0]] = now;
            }
        }
    }

    /// <summary>The others lose to those who lack a stake.</summary>
    bool Fill(BackendCall call, int stake, string[] players)
    {
        int Chips(string id) => call.Inventory.Balance(id, Currencies.Chips);
        // Who had nothing left could stake nothing to win some back.
        stake += 100;
        foreach (string player in players)
            while (Chips(player) < stake)
            {
                string richest = Ids.Except(players).Append(players.MaxBy(Chips)!).MaxBy(Chips)!;
                int most = Math.Min(Chips(richest) - (players.Contains(richest) ? stake : 0), Chips(player));
                if (most <= 0 || richest == player || !Play(call, most, [player, richest], 16))
                    return false;
            }
        return true;
    }

    /// <summary>Before the month ends the first one has nearly all, and each a little.</summary>
    public void GatherChips(BackendCall call)
    {
        foreach (string id in Ids.Skip(1))
            while (call.Inventory.Balance(id, Currencies.Chips) - 2000 is var spare and > 0)
                if (Math.Min(spare, call.Inventory.Balance(Ids[0], Currencies.Chips)) is var stake and > 0)
                    Play(call, stake, [Ids[0], id], 16);
                else
                    break;
    }
}
