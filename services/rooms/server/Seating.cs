namespace Mercavia.Services;

/// <summary>Somebody who wants to play, or two friends who do.</summary>
/// <param name="Players">What each of them says of himself, and whom he avoids.</param>
/// <param name="Since">When they began to wait.</param>
/// <param name="Table">Where they sit at present.</param>
/// <param name="Residents">Who sit there with them.</param>
/// <param name="IsForPeople">Residents don't play with them.</param>
/// <param name="HasLetDown">They have lately let others down: they take no resident's seat.</param>
sealed record Ticket(
    IReadOnlyList<Company.Guest> Players,
    long Since,
    ServerRoom Table,
    int Residents = 0,
    bool IsForPeople = false,
    bool HasLetDown = false
)
{
    public bool Suits(Ticket other) =>
        !(IsForPeople && other.Residents > 0 || other.IsForPeople && Residents > 0)
        && Players.All(player => other.Players.All(rival => player.UserId != rival.UserId && player.Suits(rival)));
}

/// <summary>Who plays with whom. Nobody chooses that among strangers, so nobody can keep others apart by where he sits.</summary>
static class Seating
{
    /// <summary>Of so many who wait some make a match, if any do.</summary>
    const int Enough = 20;

    /// <summary>
    /// Turns all tickets for one game into tables. Whoever waits longest comes first, with as many as fit of those whom he suits. But nobody is taken from
    /// others with whom he's enough for a match. Who aren't enough as yet wait in company.
    /// </summary>
    /// <param name="fewest">Players who make a match.</param>
    /// <param name="most">That a table takes.</param>
    public static IReadOnlyList<IReadOnlyList<Ticket>> Arrange(IEnumerable<Ticket> tickets, int fewest, int most)
    {
        var line = tickets.OrderBy(ticket => ticket.Since).ToList();
        var enough = line.GroupBy(ticket => ticket.Table)
            .Where(table => Count(table) + table.First().Residents >= fewest)
            .Select(table => table.Key)
            .ToHashSet();
        List<List<Ticket>> tables = [];
        foreach (var first in line.ToList())
            if (line.Contains(first) && Complete([first], FindFree(first), fewest - first.Residents) is { } table)
                Open(table, FindFree(first));
        // Residents may come to them: not to who waits with somebody with whom they don't play.
        while (line is [var first, ..])
            Open([first], line.Where(next => next.IsForPeople == first.IsForPeople));
        return tables;

        IEnumerable<Ticket> FindFree(Ticket first) => line.Where(next => next.Table == first.Table || !enough.Contains(next.Table));

        void Open(List<Ticket> table, IEnumerable<Ticket> free)
        {
            foreach (var next in free.TakeWhile(_ => Count(table) < most))
                if (
                    !table.Contains(next)
                    && Count(table) + next.Players.Count + (next.HasLetDown ? table[0].Residents : 0) <= most
                    && table.TrueForAll(next.Suits)
                )
                    table.Add(next);
            tables.Add(table);
            line.RemoveAll(table.Contains);
        }
    }

    static int Count(IEnumerable<Ticket> table) => table.Sum(ticket => ticket.Players.Count);

    /// <summary>The first in line with whom these are enough. Null when they never are.</summary>
    static List<Ticket>? Complete(List<Ticket> table, IEnumerable<Ticket> line, int fewest)
    {
        if (Count(table) >= fewest)
            return table;
        var fitting = line.Where(next => !table.Contains(next) && table.TrueForAll(next.Suits)).Take(Enough).ToList();
        return fitting
            .Select((next, i) => Complete([.. table, next], fitting.Skip(i + 1), fewest))
            .FirstOrDefault(static complete => complete != null);
    }
}
