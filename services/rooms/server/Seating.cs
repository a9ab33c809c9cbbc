namespace Mercavia.Services;

/// <summary>Who plays with whom. Nobody chooses that among strangers, so nobody can keep others apart by where he sits.</summary>
static class Seating
{
    /// <summary>Of so many who wait some make a match, if any do.</summary>
    const int Enough = 20;

    /// <summary>
    /// Turns all tickets for one game into tables:
    /// <list type="number">
    /// <item>Who are enough for a match stay together.</item>
    /// <item>Then whoever waits longest comes first. He joins a match that isn't full, best that of whom he has come to, or makes one with the first in line who
    /// suit him.</item>
    /// <item>Who is left waits in company.</item>
    /// <item>Residents sit with whom they have come to, or else stay with whom they have met there, if these need them for a match.</item>
    /// <item>Then comes whoever has broken counts off lately, and residents fill what people leave free.</item>
    /// </list>
    /// </summary>
    /// <param name="former">Who sat together before.</param>
    /// <param name="fewest">Players who make a match.</param>
    /// <param name="most">That a table takes.</param>
    public static IReadOnlyList<IReadOnlyList<Ticket>> Arrange(
        IEnumerable<Ticket> tickets,
        IEnumerable<IEnumerable<Room>> former,
        int fewest,
        int most
    )
    {
        var line = tickets.OrderBy(ticket => ticket.Broken).ThenBy(ticket => ticket.Since).ToList();
        var people = line.FindAll(ticket => ticket is { IsResident: false, Broken: 0 });
        List<List<Ticket>> tables =
        [
            .. former
                .Select(homes => people.FindAll(ticket => homes.Contains(ticket.Home)))
                .Where(table =>
                    Count(table) >= fewest && table.TrueForAll(one => table.TrueForAll(other => one == other || one.Suits(other)))
                ),
        ];
        people.RemoveAll(ticket => tables.Exists(table => table.Contains(ticket)));
        foreach (var first in people.ToList())
            if (people.Contains(first) && !Join(first, tables) && Complete([first], people, fewest) is { } table)
            {
                tables.Add(table);
                people.RemoveAll(table.Contains);
            }
        foreach (var next in people.ToArray())
            if (!Join(next, tables))
                tables.Add([next]);
        var residents = line.FindAll(ticket => ticket.IsResident);
        residents.RemoveAll(next => Join(next, tables, fewest));
        foreach (var next in line.Where(ticket => ticket.Broken > 0))
        {
            if (!Join(next, tables))
                tables.Add([next]);
            residents.RemoveAll(next => Join(next, tables, fewest));
        }
        foreach (var next in residents)
            if (!Join(next, tables))
                tables.Add([next]);
        return tables;

        bool Join(Ticket next, List<List<Ticket>> tables, int? seats = null)
        {
            bool IsHost(List<Ticket> table) => table.Exists(next.BelongsTo);
            var met = next.IsResident ? former.FirstOrDefault(homes => homes.Contains(next.Home)) : null;
            var table = tables
                .OrderByDescending(IsHost)
                .FirstOrDefault(table =>
                    Count(table) + next.Players.Count <= (seats ?? most)
                    && table.TrueForAll(next.Suits)
                    && (!next.IsResident || IsHost(table) || table.Exists(other => !other.IsResident && met?.Contains(other.Home) == true))
                );
            if (table == null)
                return false;
            table.Add(next);
            people.Remove(next);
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
