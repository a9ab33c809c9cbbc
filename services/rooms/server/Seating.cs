namespace Mercavia.Services;

/// <summary>Who plays with whom. Nobody chooses that among strangers, so nobody can keep others apart by where he sits.</summary>
static class Seating
{
    /// <summary>Of so many who wait some make a match, if any do.</summary>
    const int Enough = 20;

    /// <summary>
    /// Turns all tickets for one game into tables:
    /// <list type="number">
    /// <item>Who are enough for a match stay together. When somebody should play by now, residents take the places of those who have gone, and nobody else comes. If
    /// there are too few of them, he stands in line again, and others help out.</item>
    /// <item>Then one comes after the other, as they have waited. He makes a match with the first in line who suit him, or joins one that isn't full, best that of
    /// whom he has come to.</item>
    /// <item>Who is left waits in company.</item>
    /// <item>Residents complete the tables that lack players, best those of whom they have come to. Then they fill what people leave free.</item>
    /// </list>
    /// </summary>
    /// <param name="former">Who sat together before.</param>
    /// <param name="fewest">Players who make a match.</param>
    /// <param name="most">That a table takes.</param>
    public static IReadOnlyList<IReadOnlyList<Ticket>> Arrange(
        IEnumerable<Ticket> tickets,
        IReadOnlyList<FormerTable> former,
        int fewest,
        int most
    )
    {
        var line = tickets.OrderBy(ticket => ticket.Since).ToList();
        var residents = line.FindAll(ticket => ticket.IsResident);
        var people = line.FindAll(ticket => !ticket.IsResident);
        List<List<Ticket>> closed = [],
            tables = [];
        foreach (var table in former)
        {
            var stayed = Gather(table.IsOver ? people.Concat(residents) : people, table.Tickets);
            if (stayed.TrueForAll(ticket => ticket.IsResident))
                continue;
            if (table.IsOver && Fill(Gather(stayed, table.Core)) != null)
                closed.Add(Take(Fill(stayed)!));
            else if (!table.IsOver && Count(stayed) >= fewest)
                tables.Add(Take(stayed));
        }
        List<Ticket> waiting = [];
        foreach (var next in people)
            if (Complete([next], waiting, fewest) is { } table)
            {
                tables.Add([.. table.OrderBy(ticket => ticket.Since)]);
                waiting.RemoveAll(table.Contains);
            }
            else if (!Join(next, tables))
                waiting.Add(next);
        foreach (var next in waiting)
            if (!Join(next, tables))
                tables.Add([next]);
        tables = [.. tables.Select(table => Take(Fill(table) ?? table))];
        var free = residents.FindAll(next => !Join(next, tables));
        return [.. closed, .. tables, .. free.Select(next => new[] { next })];

        bool Join(Ticket next, List<List<Ticket>> tables)
        {
            var table = tables
                .OrderByDescending(table => table.Exists(next.BelongsTo))
                .FirstOrDefault(table => Count(table) + next.Players.Count <= most && table.TrueForAll(next.Suits));
            table?.Add(next);
            return table != null;
        }

        // With as many residents as they need for a match; null when too few suit them.
        List<Ticket>? Fill(List<Ticket> table)
        {
            var full = table.ToList();
            foreach (var next in residents.Except(table).OrderByDescending(next => table.Exists(next.BelongsTo)))
                if (Count(full) + next.Players.Count <= fewest && full.TrueForAll(next.Suits))
                    full.Add(next);
            return Count(full) >= fewest ? full : null;
        }

        List<Ticket> Take(List<Ticket> table)
        {
            people.RemoveAll(table.Contains);
            residents.RemoveAll(table.Contains);
            return table;
        }
    }

    /// <summary>Those of them who are still in line, and suit each other.</summary>
    static List<Ticket> Gather(IEnumerable<Ticket> line, IReadOnlyList<Ticket> former)
    {
        List<Ticket> table = [];
        foreach (var next in line.Where(ticket => former.Any(ticket.Continues)))
            if (table.TrueForAll(next.Suits))
                table.Add(next);
        return table;
    }

    public static int Count(IEnumerable<Ticket> table) => table.Sum(ticket => ticket.Players.Count);

    /// <summary>The first in line with whom these are enough, best those who have come to each other. Null when they never are.</summary>
    static List<Ticket>? Complete(List<Ticket> table, IEnumerable<Ticket> line, int fewest)
    {
        if (Count(table) >= fewest)
            return table;
        var fitting = line.Where(next => !table.Contains(next) && table.TrueForAll(next.Suits))
            .OrderByDescending(next => table.Exists(next.BelongsTo))
            .Take(Enough)
            .ToList();
        return fitting
            .Select((next, i) => Complete([.. table, next], fitting.Skip(i + 1), fewest))
            .FirstOrDefault(static complete => complete != null);
    }
}

/// <param name="Tickets">Of all who sat there.</param>
/// <param name="Core">Of those who count on each other: see <see cref="SeatedTable.FindCore"/>.</param>
/// <param name="IsOver">Somebody should play by now.</param>
sealed record FormerTable(IReadOnlyList<Ticket> Tickets, IReadOnlyList<Ticket> Core, bool IsOver);
