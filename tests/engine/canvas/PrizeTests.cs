/*
 * Checks how prizes are shown as tiles, alone and in rows: which amount is written, who gets a
 * click, and which prizes find room. Of builds a Thing from a name, a rank and two forms of its
 * amount, and Kit turns it into controls on the canvas of the shared _desk. The tests then look
 * through the children for texts, icons and hints.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Engine;

public sealed class PrizeTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so no two cases share a desk.
    /// </summary>
    readonly Desk _desk = new();

    public void Dispose() => _desk.Dispose();

    static Thing Of(string name, int rank, string count = "", string brief = "") =>
        new(Emoji.Panda, Glaze.Iris, 3)
        {
            Id = name,
            Rank = rank,
            Count = count,
            ShortCount = brief,
            Story = () => new ThingStory(name),
        };

    /// <summary>
    /// At 104 wide the short form stands in for the long one, at 168 the long one fits, and without
    /// a short form the long one is shown even when narrow.
    /// </summary>
    [Theory]
    [InlineData(104, "125 000", "125K", "125K")]
    [InlineData(168, "125 000", "125K", "125 000")]
    [InlineData(104, "×12", "", "×12")]
    public void An_amount_never_lies_on_the_tick(float width, string count, string brief, string shown)
    {
        var item = Kit.Item(_desk.Canvas, Of("Chips", 1, count, brief)).Sized(width, 122);
        foreach (var mark in new[] { ItemMark.Owned, ItemMark.InUse, ItemMark.Taken })
        {
            item.Mark = mark;
            _desk.Step();
            // Single also fails if a second text has content, so both forms can't show at once.
            var amount = item.Object.GetAllInChildren<Text>().Single(text => text.Content.Length > 0);
            var tick = item.Object.GetAllInChildren<Icon>().Single();
            Assert.Equal(shown, amount.Content);
            Assert.True(amount.Object.Parent!.Rect.WorldCorners[0].X >= tick.Object.Parent!.Rect.WorldCorners[3].X);
        }
    }

    [Fact]
    public void A_tile_is_a_button_only_where_somebody_listens()
    {
        int chosen = 0,
            opened = 0;
        var row = Kit.Row(_desk.Canvas, "Captain Kiko").Place(100, 100, 600, 160);
        row.Clicked.Add(() => opened++);
        var item = Kit.Item(row.Object, Of("Panda", 1));
        item.Object.Add<LayoutElement>().Ignored = true;
        item.Place(20, 10);
        // Without a listener the tile lets the click through to the row. With one it keeps the
        // click, so opened stays at 1 below.
        _desk.Click(item.Object);
        Assert.Equal((0, 1), (chosen, opened));
        Assert.False(item.TakesFocus);
        Assert.Equal(ControlState.Rest, item.State);
        item.Clicked.Add(() => chosen++);
        _desk.Click(item.Object);
        Assert.Equal((1, 1), (chosen, opened));
        Assert.True(item.TakesFocus);
    }

    [Fact]
    public void A_row_shows_the_finest_prizes_that_fit_and_counts_the_others()
    {
        var row = Kit.PrizeRow(_desk.Canvas, Of("Ticket", 1, "×3"), Of("Dragon", 5), Of("Fox", 4), Of("Crab", 2), Of("Owl", 3))
            .Sized(400, 100);
        // The finest three by rank (5, 4, 3) are shown, whatever the order they were given in. The
        // hint names the rest, also by falling rank.
        Assert.Equal(["Dragon", "Fox", "Owl"], row.Tiles.Select(tile => tile.Thing!.Id));
        string named = row.Object.GetAllInChildren<Hint>().Single(hint => hint.Bubble == null).Words();
        Assert.Equal("Crab\nTicket ×3", named);
        Assert.Contains("+2", row.Object.GetAllInChildren<Text>().Select(text => text.Content));
        // With more room everything is there, and nothing is counted.
        row.Rect.Width = 600;
        // No step lies between, so the row must answer the new width at once.
        Assert.Equal(5, row.Tiles.Count());
        Assert.DoesNotContain(row.Object.GetAllInChildren<Text>(), text => text.Content.StartsWith('+'));
        Assert.All(row.Tiles, tile => Assert.InRange(tile.Rect.AnchoredPosition.X + tile.Rect.Width, 0, 600));
    }
}
