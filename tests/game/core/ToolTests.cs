/*
 * Checks small helpers for texts, collections and dictionaries that hold an object's properties.
 * Apart from the tag test, which needs a game to catch the warning it writes, they run on plain
 * values. Seat serves as the record that is turned into a table and updated from one.
 */
namespace Mercavia.Tests.Core;

public class ToolTests
{
    /// <summary>
    /// A die emoji takes two UTF-16 units, so six of them are 12 units but 6 characters: a limit of
    /// 10 leaves them whole, and a limit of 5 cuts no emoji in half.
    /// </summary>
    [Theory]
    [InlineData("short", 10, "short")]
    [InlineData("twelve chars", 10, "twelve cha")]
    [InlineData("🎲🎲🎲🎲🎲🎲", 10, "🎲🎲🎲🎲🎲🎲")]
    [InlineData("🎲🎲🎲🎲🎲🎲", 5, "🎲🎲🎲🎲🎲")]
    public void Texts_are_cut_between_characters(string text, int length, string expected) =>
        Assert.Equal(expected, text.ClampLenght(length));

    [Fact]
    public void Tags_wrap_texts_and_leave_empty_ones_alone()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            Assert.Equal("<color=red><b>ab</b></color>", "ab".Highlight("red", true));
            Assert.Equal("", "".ToItalic());
        });
        Assert.Equal(["String is not defined. Can't wrap in tags: i - i"], game.Lines);
    }

    [Fact]
    public void Collections()
    {
        // Repeated elements don't matter, nor does the order.
        Assert.True(new[] { 1, 1, 2 }.ConsistsOfSameElements([2, 1]));
        Assert.False(new[] { 1, 2 }.ConsistsOfSameElements([2, 3]));
        int[] numbers = [.. Enumerable.Range(0, 50)];
        // Shuffles in place and returns the same array.
        Assert.Same(numbers, numbers.Shuffle());
        // With 50 numbers, a shuffle that changes nothing is practically impossible.
        Assert.NotEqual(Enumerable.Range(0, 50), numbers);
        Assert.True(numbers.ConsistsOfSameElements(Enumerable.Range(0, 50)));
        Assert.Equal(7, numbers.GetRandom(n => n == 7));
        Assert.Null(Array.Empty<string>().GetRandom());
        Assert.True(((List<int>?)null).IsNullOrEmpty());
    }

    sealed class Seat
    {
        public string Id { get; set; } = "a";
        public int Place { get; set; }
    }

    [Fact]
    public void Records_travel_as_tables()
    {
        var table = new Seat { Place = 3 }.ToTable();
        var seat = new Seat { Id = "b" };
        // Other has no matching property and is passed over; Id isn't in the table and keeps its
        // b.
        seat.UpdateByTable(new Dictionary<string, object?> { ["Place"] = 4, ["Other"] = 5 });
        Assert.Equal(("b", 4), (seat.Id, seat.Place));
        Assert.True(table.IsEqualTo(new Dictionary<string, object?> { ["Place"] = 3, ["Id"] = "a" }));
        Assert.False(table.IsEqualTo(seat.ToTable()));
        Assert.False(table.IsEqualTo(null));
        Assert.Equal("seat (2):\n\t Id: \"a\"\n\t Place: 3", table.ToSortedString("seat"));
        // Source and target are the same table, which must neither throw nor add entries.
        table.UseValues(table);
        Assert.Equal(2, table.Count);
    }
}
