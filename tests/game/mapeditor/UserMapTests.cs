/*
 * Checks how boards made by players are stored as text, refused when they make no sense, and
 * played on. The first tests take a sample board, change it and send it through
 * UserGeneratedContentMap, whose DeserializeJson gives either a map or null with a reason. The
 * later ones put a map into a game mode with SampleMaps.Lay before a match loads its content from
 * that mode. Work on a world is done inside Do, while whole matches are run from outside it.
 */
using Mercavia.Tests.Match;
using Newtonsoft.Json.Linq;

namespace Mercavia.Tests.MapEditor;

/// <summary>Boards that players make, as texts and as places to play on.</summary>
public sealed class UserMapTests
{
    /// <summary>Of 101 letters.</summary>
    const string LongName = "A name that goes on and on and on, from one end of the board to the other and round the corner, twice";

    [Theory, InlineData("Classic"), InlineData("Fantasy"), InlineData("Wonderland")]
    public void A_board_is_the_same_after_it_was_stored(string board)
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var map = SampleMaps.Load(game.World, board);
            // Quotes, a backslash, a line break, U+2028, angle brackets and a control character
            // are what a JSON writer has to escape or could spoil on the way.
            map.MapConfig.GetCellData(1)!.OverridenCellName = "\"Ça\\va\"\n\u2028<b>\u0001";
            string text = UserGeneratedContentMap.SerializeJson(game.World, map);
            var read = UserGeneratedContentMap.DeserializeJson(game.World, text, "id", out string? fault);
            Assert.Null(fault);
            // Comparing the two texts covers whatever is written at all. Something that the writer
            // leaves out would be missing from both, so the name and the id are also compared by
            // themselves below.
            Assert.Equal(text, UserGeneratedContentMap.SerializeJson(game.World, read!));
            Assert.Equal(
                ("id", map.MapConfig.GetCellData(1)!.OverridenCellName),
                (read!.Id, read.MapConfig.GetCellData(1)!.OverridenCellName)
            );
            // The packed form must lead back to the same JSON text as the plain one.
            string packed = UserGeneratedContentMap.Pack(game.World, map);
            Assert.Equal(text, UserGeneratedContentMap.SerializeJson(game.World, UserGeneratedContentMap.Unpack(game.World, packed)!));
        });
    }

    [Fact]
    public void A_city_s_higher_levels_keep_what_they_add_to_the_rent()
    {
        var cell = new CellData { LevelSettingsArray = [new(1, 10), new(2, 30), new(3, 60)] };
        var city = new CityLevels(cell);
        // The second argument is what the level adds to the one below, not its whole rent. Level 1
        // gets 10 + 50 = 60, and level 2 still adds its 30 and comes to 90.
        city.SetRent(1, 50);
        Assert.Equal([10, 60, 90], cell.LevelSettingsArray.Select(level => level.Rent));
        // Also after more was wanted than a board may ask for.
        city.SetRent(0, RulesText.MaxMoney);
        // The sum is held at MaxMoney, so the rents in the cell no longer show what the levels
        // add.
        Assert.Equal(RulesText.MaxMoney, cell.LevelSettingsArray[2].Rent);
        // The steps of 50 and 30 must therefore be remembered by CityLevels: 20, 20 + 50 = 70, 70
        // + 30 = 100. Steps worked out anew from the capped rents would be lost.
        city.SetRent(0, 20);
        Assert.Equal([20, 70, 100], cell.LevelSettingsArray.Select(level => level.Rent));
        Assert.Equal([1, 2, 3], cell.LevelSettingsArray.Select(level => level.Price));
    }

    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("{}")]
    [InlineData("""{"MapConfig":"{}","CardsConfig":"{}","RulesConfig":"{}"}""")]
    [InlineData("""{"MapConfig":"[]","CardsConfig":"{}","RulesConfig":"{}"}""")]
    [InlineData("""{"MapConfig":{},"CardsConfig":"{}","RulesConfig":"{}"}""")]
    [InlineData("""{"MapConfig":"{\"_cellsArray\":[null]}","CardsConfig":"{}","RulesConfig":"{}"}""")]
    [InlineData("""{"MapConfig":"{\"_cellsArray\":[{}]}","CardsConfig":"{}","RulesConfig":"{}"}""", 2000, "There are too many records.")]
    public void What_is_no_board_is_refused(string text, int cells = 1, string? reason = null)
    {
        // Only the last case contains this piece. Its single empty record becomes 2000 of them,
        // which keeps the case short.
        text = text.Replace("[{}]", $"[{string.Join(',', Enumerable.Repeat("{}", cells))}]");
        using var game = new TestGame();
        game.Do(() =>
        {
            Assert.Null(UserGeneratedContentMap.DeserializeJson(game.World, text, null, out string? fault));
            // Without an expected reason the fault is compared with itself, so what counts then is
            // that there is one and not null.
            Assert.Equal(reason ?? fault, Assert.IsType<string>(fault));
        });
    }

    [Theory]
    [InlineData("MapConfig", "_cellsArray[5]", null)]
    [InlineData("MapConfig", "_cellsArray[5]._cellData._cellType", 11)]
    [InlineData("MapConfig", "_cellsArray[5]._cellData._cellType", (int)CellType.Island)]
    [InlineData("MapConfig", "_cellsArray[5]._cellData._cellSkin", 7)]
    [InlineData("MapConfig", "_cellsArray[5]._cellData._suitId", 11)]
    [InlineData("MapConfig", "_cellsArray[5]._cellData._cellNameLocalizationKey", LongName)]
    [InlineData("MapConfig", "_cellsArray[5]._cellData._nextCellsArray[0]", 5)]
    [InlineData("MapConfig", "_cellsArray[5]._cellData._levelSettingsArray[0]._price", -1)]
    [InlineData("MapConfig", "_cellsArray[5]._cellData._levelSettingsArray[4]._rent", 1e300)]
    [InlineData("MapConfig", "_cellsArray[5]._cellData._levelSettingsArray[4]._rent", "NaN")]
    [InlineData("MapConfig", "_cellsArray[0]._cellData._passRewardsArray[0]._rewardQuantity", int.MaxValue)]
    [InlineData("RulesConfig", "_winConditions[3]", 99)]
    [InlineData("RulesConfig", "_generalSettings._festivalCount", int.MaxValue)]
    [InlineData("RulesConfig", "_generalSettings._playerStartingMoney", 0)]
    [InlineData("CardsConfig", "_cardsInfo[0]._cardType", 999)]
    [InlineData("CardsConfig", "_cardsInfo[0]._count", 4_000_000_000)]
    public void What_makes_no_sense_on_a_board_is_refused(string part, string path, object? value)
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            // Each config is a JSON text inside the outer JSON, so it has to be parsed a second
            // time before a path can be followed into it.
            var text = JObject.Parse(UserGeneratedContentMap.SerializeJson(game.World, SampleMaps.Load(game.World)));
            var config = JObject.Parse((string)text[part]!);
            // One value is replaced and the rest of the sample stays as it was. A path that
            // matches nothing throws, so a renamed field fails the test and does not pass as a
            // refusal. FromObject takes no null, hence the JSON null in its place.
            config.SelectToken(path, errorWhenNoMatch: true)!.Replace(JToken.FromObject(value ?? JValue.CreateNull()));
            // It goes back as a text, because a config given as an object is refused for that
            // alone.
            text[part] = config.ToString();
            Assert.Null(UserGeneratedContentMap.DeserializeJson(game.World, text.ToString(), null, out _));
        });
    }

    [Fact]
    public void A_text_that_unpacks_without_end_or_not_at_all_is_refused()
    {
        using var game = new TestGame();
        using var packed = new MemoryStream();
        // The inner using closes the Brotli stream before the bytes are read, for the end of the
        // packed data is written only then. ToArray still works on the closed MemoryStream.
        using (var pack = new System.IO.Compression.BrotliStream(packed, System.IO.Compression.CompressionLevel.Fastest))
            for (int i = 0; i < 200; i++)
                pack.Write(new byte[1 << 20]);
        // 200 blocks of 1 MiB of zeros pack into very little, so the size of the packed text says
        // nothing about what comes out of it.
        game.Do(() => Assert.Null(UserGeneratedContentMap.Unpack(game.World, Convert.ToBase64String(packed.ToArray()))));
        // What cannot be unpacked must give null too, and not an exception.
        game.Do(() => Assert.Null(UserGeneratedContentMap.Unpack(game.World, "/////w==")));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Nobody_plays_for_chips_on_a_board_that_a_stranger_made(bool isForChips)
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var map = SampleMaps.Load(game.World);
            // The obelisk is a mark: whether cell 5 is still one after loading tells if the laid
            // board was used.
            CellKinds.Change(game.World, map.MapConfig.GetCellData(5)!, new CellKind(CellType.Obelisk, CellSkin.Fantasy));
            var mode = new GameModeSettings { ModeWithBet = isForChips };
            SampleMaps.Lay(game.World, mode, map);
            var cell = MatchContentLoader.Load(game.World, mode).Map.GetCellData(5)!;
            // With a bet the content must come without the mark, and without a bet it must have
            // it.
            Assert.Equal(!isForChips, cell.CellType == CellType.Obelisk);
        });
    }

    /// <summary>Whatever somebody lays, or writes by hand, is refused, or a match on it goes on and ends.</summary>
    [Fact]
    public void Matches_end_on_every_board_that_is_let_in()
    {
        using var table = new BotTable();
        var (faults, ends) = (new List<string>(), new List<string>());
        // BOARDS sets how many boards are tried, 30 if it is not set. Each number is also the seed
        // of its board, so a reported one can be made again.
        for (int seed = 1; seed <= int.Parse(Environment.GetEnvironmentVariable("BOARDS") ?? "30"); seed++)
        {
            var random = new Random(seed);
            var mode = new GameModeSettings();
            bool isLetIn = false;
            table.World.Do(() =>
            {
                string board = SampleMaps.Invent(table.World, random);
                if (UserGeneratedContentMap.DeserializeJson(table.World, board, null, out string? reason) is not { } map)
                {
                    // A refusal is a good outcome here, but only with a reason to show.
                    Assert.NotEmpty(reason ?? "");
                    return;
                }
                isLetIn = true;
                SampleMaps.Lay(table.World, mode, map);
            });
            if (!isLetIn)
                continue;
            var played = table.Play(mode, 2 + seed % 3, seed, carelessness: .1);
            ends.Add(played.Kind ?? "none");
            if (played.Fault != null)
                faults.Add($"board {seed}: {string.Join('\n', played.Fault.Split('\n').Take(12))}");
        }
        string summary = string.Join(", ", ends.CountBy(end => end));
        TestContext.Current.TestOutputHelper?.WriteLine(summary);
        // If nearly all boards were refused, hardly anything would have been played and the test
        // would prove little. It needs at least 11 matches.
        Assert.True(ends.Count > 10, summary);
        // Faults are gathered over all boards and reported together, the first eight of them, so
        // one bad board does not hide the others.
        Assert.True(faults.Count == 0, $"{faults.Count} faults, {summary}\n" + string.Join("\n\n", faults.Take(8)));
    }

    [Fact]
    public void All_who_come_to_the_table_play_on_the_board_that_its_host_made()
    {
        using var match = new RoomMatch(3) { IsAsModeSays = true };
        var host = match.Clients[0];
        host.Do(() =>
        {
            var map = SampleMaps.Load(host.World);
            CellKinds.Change(host.World, map.MapConfig.GetCellData(5)!, new CellKind(CellType.Obelisk, CellSkin.Fantasy));
            // Only the first level is replaced, with a price of 1,000 and a rent of 77; the higher
            // ones are kept.
            map.MapConfig.GetCellData(6)!.LevelSettingsArray =
            [
                new(1_000, 77),
                .. map.MapConfig.GetCellData(6)!.LevelSettingsArray.Skip(1),
            ];
            // The map has to be in the room's settings before Start.
            SampleMaps.Lay(host.World, host.Room.GameModeSettings, map);
        });
        match.Start().RunUntil(() => match.Length > 40);
        // One client drops out after 40 and comes back in the middle of the match, so he too has
        // to get hold of the host's board. The match then goes on to 80 with him.
        match.Kill(match.Clients[2]);
        var returned = match.Return("user2");
        match.RunUntil(() => !returned.IsReturning);
        match.RunUntil(() => match.Length > 80);
        Assert.All(match.Clients, client => Assert.Equal(CellType.Obelisk, client.Board!.Map.GetCellById(5)!.CellData.CellType));
        Assert.True(match.Judge().Decisions >= match.Length);
    }
}
