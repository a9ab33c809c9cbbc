namespace Mercavia.Services;

/// <summary>Who plays with whom. Nobody chooses that among strangers, so nobody can keep others apart by where he sits.</summary>
static class Seating
{
    /// <summary>Of so many who wait some make a match, if any do.</summary>
    const int Enough = 20;

    /// <summary>
    /// Turns all tickets for one game into tables:
    /// <list type="number">
    /// <item>Who are enough for a match stay together. Once somebody's count is over, residents take the places of those who have gone, and nobody else comes.</item>
    /// <item>Then one comes after the other, as they have waited. He makes a match with the first in line who suit him, or joins one that isn't full, best that of
    /// whom he has come to.</item>
    /// <item>Who is left waits in company.</item>
    /// <item>Residents sit with whom they have come to, or else stay with whom they have met there, if these need them for a match. Then they fill what people
    /// leave free.</item>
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
        foreach (var (homes, isOver) in former)
        {
            List<Ticket> table = [];
            foreach (var next in people.Concat(isOver ? residents : []).Where(ticket => homes.Contains(ticket.Home)))
                if (table.TrueForAll(next.Suits))
                    table.Add(next);
            if (table.TrueForAll(ticket => ticket.IsResident) || !(isOver ? Fill(table) : Count(table) >= fewest))
                continue;
            (isOver ? closed : tables).Add(table);
            people.RemoveAll(table.Contains);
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
        tables.ForEach(table => Fill(table));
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

        // False when too few residents suit them for a match.
        bool Fill(List<Ticket> table)
        {
            var full = table.ToList();
            foreach (var next in residents.Except(table).OrderByDescending(next => table.Exists(next.BelongsTo)))
                if (Count(full) + next.Players.Count <= fewest && full.TrueForAll(next.Suits))
                    full.Add(next);
            if (Count(full) < fewest)
                return false;
            table.AddRange(full.Except(table));
            residents.RemoveAll(table.Contains);
            return true;
        }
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

/// <param name="Homes">Of those who count on each other: see <see cref="SeatedTable.FindCore"/>.</param>
/// <param name="IsOver">Somebody's count is.</param>
sealed record FormerTable(IReadOnlyList<Room> Homes, bool IsOver);
