namespace Mercavia.Services.Tests;

/// <summary>
/// Who plays with whom among strangers. A letter stands for each of them, in the order in which they have come; a small one for who has let others down.
/// </summary>
public sealed class SeatingTests
{
    readonly RoomContext _context = new(new(TimeProvider.System), new(), new(new()), static () => 1, new());

    /// <param name="tables">As they sit at present.</param>
    /// <param name="avoided">Who avoids whom.</param>
    /// <param name="expected">As they sit then.</param>
    /// <param name="residents">At the first table.</param>
    [Theory]
    [InlineData("A B C D E F", "", "ABCD EF")]
    [InlineData("A B C D E F", "AB AC AD", "AEF BCD")]
    // A count goes on for those who stay, and nobody is taken from one.
    [InlineData("AC BD", "", "AC BD")]
    [InlineData("ABD CE F", "", "ABDF CE")]
    [InlineData("AB C", "BA", "AC B")]
    // Who has waited longer comes before who has jumped the queue.
    [InlineData("AC B", "", "AB C", 2, 2)]
    [InlineData("AC BD", "", "AC BD", 2, 2)]
    // Nobody keeps four apart who'd be enough without him, whomever he avoids.
    [InlineData("ABC D", "", "ABCD", 4)]
    [InlineData("AF BG C D E", "AD AE AG BG BE CD CF", "DEFG ABC", 4)]
    // Residents give way to people, and are enough for who has waited with them.
    [InlineData("A BC", "", "ABC", 4, 4, 3)]
    [InlineData("A BCDE", "BA", "A BCDE", 4, 4, 3)]
    [InlineData("A B", "", "AB", 2, 2, 1)]
    [InlineData("A b", "", "A b", 2, 2, 1)]
    public void Whoever_waits_longest_comes_first(
        string tables,
        string avoided,
        string expected,
        int fewest = 2,
        int most = 4,
        int residents = 0
    )
    {
        var seated = Seating
            .Arrange(tables.Split(' ').SelectMany((names, table) => Seat(names, table == 0 ? residents : 0)), fewest, most)
            .Select(table => string.Concat(table.Select(ticket => ticket.Players[0].UserId).Order()));
        Assert.Equal(expected, string.Join(' ', seated));

        IEnumerable<Ticket> Seat(string names, int residents)
        {
            var table = new CreateRoom(names, "", new RoomOptions(most, new Dictionary<string, object?>(), []), []);
            var room = ServerRoom.Create("eu 1", "", table, _context);
            foreach (char name in names)
            {
                var others = avoided.Split(' ').Where(pair => pair.StartsWith(name)).Select(pair => pair[1..]);
                yield return new([new($"{name}", "", IsApart: false, [.. others])], Since: char.ToUpperInvariant(name), room, residents)
                {
                    HasLetDown = char.IsLower(name),
                };
            }
        }
    }
}
