namespace Mercavia.Services.Tests;

/// <summary>
/// Who plays with whom. A letter stands for each of those who wait, in the order in which they have come; those from R on for
/// residents. At a table with a star somebody's count is over, and a small letter stands for who has come after that.
/// </summary>
public sealed class SeatingTests
{
    readonly RoomContext _context = new(new(TimeProvider.System), new(), new(new()), static () => 1, new());
    readonly RoomOptions _terms = new(4, new Dictionary<string, object?>(), []);

    /// <param name="tables">As they sit at present.</param>
    /// <param name="expected">As they sit then.</param>
    /// <param name="avoided">Who avoids whom.</param>
    /// <param name="with">Who has come by whose number.</param>
    /// <param name="size">Friends for whom each letter stands.</param>
    [Theory]
    [InlineData("A B C D E F", "ABCD EF")]
    [InlineData("A B C D E F", "BCDF AE", 2, 4, "AB AC AD")]
    [InlineData("ABC D", "ABCD", 4)]
    // Who are enough stay together, though somebody else has waited longer.
    [InlineData("AC BD", "AC BD")]
    [InlineData("BC A", "BC A", 2, 2)]
    [InlineData("ABD CE F", "ABDF CE")]
    // But not if they don't suit each other any more.
    [InlineData("AB C", "AC B", 2, 4, "BA")]
    // Nobody keeps four apart who'd be enough without him, whomever he avoids.
    [InlineData("AF BG C D E", "DEFG ABC", 4, 4, "AD AE AG BG BE CD CF")]
    // Who has come to somebody sits with him, if there's a seat.
    [InlineData("A B C", "BC A", 2, 2, "AB", "CB")]
    [InlineData("AB CD E", "AB CDE", 2, 4, "", "EC")]
    [InlineData("AB C", "AB C", 2, 2, "", "CA")]
    // Residents play with whom they have come to, on seats that people leave free.
    [InlineData("A R", "AR", 2, 4, "", "RA")]
    [InlineData("A R", "AR", 2, 4, "", "AR")]
    [InlineData("AR B", "ABR", 2, 4, "", "RA")]
    [InlineData("AR B", "AB R", 2, 2, "", "RA")]
    [InlineData("A B R", "AR B", 2, 4, "AB", "RB")]
    // They make way until the count is over. Then nobody else comes, and they take the places of those who have gone.
    [InlineData("*AR B", "AR B", 2, 2, "", "RA")]
    [InlineData("*ABR C", "ABR C", 2, 4, "", "RA")]
    [InlineData("*Ab C R", "Ab CR", 2, 4, "", "RA")]
    [InlineData("*Ab C R", "ACRb", 4, 4, "", "RA")]
    [InlineData("*AB R", "AR B", 2, 4, "AB", "RA")]
    // Nor does anybody keep them from others by avoiding them.
    [InlineData("AB R S", "ABRS", 4, 4, "BR AS", "RA SB")]
    [InlineData("A B C", "AB C", 4, 4, "", "", 2)]
    [InlineData("AB C", "AC B", 4, 4, "AB", "", 2)]
    [InlineData("ARS B", "AB R S", 4, 4, "", "RA SA", 2)]
    public void Whoever_waits_longest_comes_first(
        string tables,
        string expected,
        int fewest = 2,
        int most = 4,
        string avoided = "",
        string with = "",
        int size = 1
    )
    {
        var homes = tables.Where(char.IsLetter).ToDictionary(name => name, name => Open($"{name}"));
        var tickets = homes.Select(home =>
        {
            char name = home.Key;
            bool isResident = name is >= 'R' and <= 'Z';
            HashSet<string> others = [.. avoided.Split(' ').Where(pair => pair.StartsWith(name)).Select(pair => pair[1..])];
            var players = Enumerable
                .Range(0, isResident ? 1 : size)
                .Select(i => new SeatedPlayer(new($"{name}{(i == 0 ? "" : i)}", "", IsApart: false, others), "", isResident, Card: null));
            return new Ticket(home.Value, new("", fewest, most), _terms, [.. players], Since: char.ToUpperInvariant(name))
            {
                With = with.Split(' ').Where(pair => pair.StartsWith(name)).Select(pair => homes[pair[1]]).FirstOrDefault(),
            };
        });
        IReadOnlyList<Ticket> Find(string names, Func<char, bool> isMeant) =>
            [.. tickets.Where(ticket => names.Where(isMeant).Any(name => homes[name] == ticket.Home))];
        var seated = Seating
            .Arrange(
                tickets,
                [
                    .. tables
                        .Split(' ')
                        .Select(names => new FormerTable(Find(names, char.IsLetter), Find(names, char.IsUpper), names[0] == '*')),
                ],
                fewest,
                most
            )
            .Select(table => string.Concat(table.Select(ticket => ticket.Players[0].UserId[0]).Order()));
        Assert.Equal(expected, string.Join(' ', seated));
    }

    Room Open(string name) => new("eu 1", name, name, "", new RoomTable(name, _terms, name, new()), _context);
}
