/*
 * Checks how prizes are shown: coins that fly to the purse, a long track of steps, and tiles for
 * gifts. The tests share a world and a canvas, and time passes only through Live. They read the
 * result from the scene, by texts, names and which objects are active.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.UI;

public sealed class PrizeTests : IDisposable
{
    readonly World _world = new();
    readonly SceneObject _canvas;

    public PrizeTests() => _canvas = new Template("Canvas", static root => root.Add<Canvas>()).Instantiate(_world);

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Goes in steps of .02 seconds, so Live(.5) is some 25 frames.
    /// </summary>
    void Live(double seconds)
    {
        for (double time = 0; time < seconds; time += .02)
            _world.Step(.02);
    }

    static Thing Of(string id, ulong amount) => new(Emoji.Panda, Glaze.Iris) { Id = id, Amount = amount };

    [Fact]
    public void Sums_wait_for_the_coins_and_are_true_however_a_flight_ends()
    {
        var purse = Purse.Add(_canvas, ("ch", Emoji.Panda), ("gg", Emoji.Panda));
        // Reads the sums as the player sees them, which may lag behind what Show was told.
        string Shown() => string.Join(", ", purse.Object.GetAllInChildren<Engine.Text>().Select(text => text.Content));
        purse.Show("ch", "1 000");
        purse.Show("gg", "10");
        var tiles = new[] { Of("chips", 125_000), Of("gold", 60), Of("pawn", 1) }.Select(thing => Kit.Item(_canvas, thing)).ToArray();
        PrizeFlight? Fly() => PrizeFlight.Begin(_world, tiles.Select(tile => (tile.Thing!, tile.Rect)));

        var flight = Fly()!;
        purse.Show("ch", "126 000");
        // The number of flying pieces doesn't follow the amounts: 125,061 things give twelve at
        // most.
        Assert.InRange(flight.Object.Children.Count, 3, 12);
        Live(.5);
        // Half a second in, the coins are still on their way and the new sum is held back. It
        // appears by the time the flight is over.
        Assert.Equal("1 000, 10", Shown());
        Live(2);
        Assert.Equal("126 000, 10", Shown());
        Assert.True(flight.Destroyed);

        // The screen goes away under the second one.
        flight = Fly()!;
        purse.Show("gg", "70");
        Live(.2);
        // Hiding the purse ends the flight early. The sum that waited must not be lost with it.
        purse.Object.Active = false;
        Live(.1);
        Assert.True(flight.Destroyed);
        purse.Object.Active = true;
        Assert.Equal("126 000, 70", Shown());
        // With no flight under way a sum shows at once.
        purse.Show("gg", "71");
        Assert.Equal("126 000, 71", Shown());
    }

    [Fact]
    public void A_track_of_hundreds_has_only_the_steps_in_view_and_begins_where_the_player_stands()
    {
        _world.Do(TrackOfHundreds);
    }

    void TrackOfHundreds()
    {
        var track = StepTrack.Add(_canvas, 1200, 300, null, new TrackRow(Emoji.Panda, "Days"));
        // Everything before step 250 is taken, 250 itself is ready, and all after it is locked.
        TrackStep[] steps =
        [
            .. Enumerable
                .Range(0, 500)
                .Select(i => new TrackStep(
                    null,
                    new TrackPrize(
                        Of($"{i}", 1),
                        i < 250 ? PrizeStage.Taken
                            : i == 250 ? PrizeStage.Ready
                            : PrizeStage.Locked
                    )
                )),
        ];
        var taken = new List<string>();
        track.Taken.Add(prize => taken.Add(prize.Thing.Id));
        track.Show(steps, 250);
        Live(.1);
        // Hidden items count too, so a track that built all 500 and only hid them would fail here.
        Assert.InRange(track.Object.GetAllInChildren<Item>(alsoHidden: true).Count(), 1, 20);
        Assert.NotNull(track.Find(steps[250].Below!));
        // Find gives null for a prize whose step is out of view.
        Assert.Null(track.Find(steps[0].Below!));
        // Only what is ready has a button.
        track.Object.GetAllInChildren<TileButton>().Single(button => button.Object.Name == "notifications_btn_take").Click();
        // Single has already made sure that there is just one such button among all steps in view.
        Assert.Equal(["250"], taken);
    }

    sealed class Indicator(string key) : ChestContentIndicatorBase
    {
        protected override bool IsCorrectKey(string other) => other == key;
    }

    /// <summary>
    /// Two tiles stand for chips, but one gift fills only one of them. A count of 1 is shown
    /// without a number, a count of 0 hides the tile, and a gift without a tile, such as dust, is
    /// left out. The order is that of the tiles, not of the gifts.
    /// </summary>
    [Theory]
    [InlineData("gold:2 chips:1", "chips gold2")]
    [InlineData("dust:5 chips:0", "")]
    [InlineData("chips:3", "chips3")]
    public void Gifts_are_shown_by_the_tiles_that_stand_for_them(string counts, string shown)
    {
        var gifts = GiftsCollectionPreview.Add(_canvas, parent => new[] { "chips", "gold", "chips" }.Select(key =>
            {
                var tile = Kit.Item(parent, Glaze.Iris, Emoji.Panda);
                // The name carries the key, so that the test can tell which tiles are shown.
                tile.Object.Name = key;
                return (ChestContentIndicatorBase)tile.Object.Add(new Indicator(key));
            }));
        gifts.Show(counts.Split(' ').Select(count => count.Split(':')).ToDictionary(count => count[0], count => ulong.Parse(count[1])));
        var tiles = gifts.Container.Children.ToArray();
        Assert.Equal(shown, string.Join(" ", tiles.Where(tile => tile.Active).Select(tile => tile.Name + tile.Get<Item>()!.Count)));
        // Hidden ones gather at the end.
        Assert.Equal(tiles.OrderByDescending(tile => tile.Active), tiles);
    }
}
