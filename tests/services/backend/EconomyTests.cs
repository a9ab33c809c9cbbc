using System.Globalization;
using Mercavia.Generator;

namespace Mercavia.Services.Tests;

public sealed class EconomyTests
{
    /// <summary>
    /// The expected ids stand in the order of the names below, so a new name has to be added at the
    /// same place in both.
    /// </summary>
    [Theory]
    [InlineData("2025-01-06", "101 1701 3301 background_01_02 character_17_01 character_33_01 101 201 301 401 301 emoji_01_11 dice_03_05")]
    [InlineData("2026-12-24", "1401 3001 4601 dice_14_01 dice_30_03 dice_46_01 4501 4601 4701 4801 1801 character_45_08 character_18_05")]
    [InlineData("2030-07-31", "101 1701 3301 background_01_03 dice_17_08 dice_33_02 2501 2601 2701 2801 3001 character_28_06 dice_30_06")]
    public void Prizes_are_what_the_calendar_has_that_day(string date, string expected)
    {
        var calendar = new GameCalendar();
        var day = new CalendarPrizes(calendar, Period.Day, calendar.Find(Period.Day, DateTime.Parse(date, CultureInfo.InvariantCulture)));
        string[] names = ["@chest1", "@chest2", "@chest3", "@piece1", "@piece2", "@piece3"];
        names = [.. names, "@season1", "@season2", "@season3", "@season4", "@cup", "@finest", "@finestOfCup"];
        Assert.Equal(expected, string.Join(' ', names.Select(day.Find)));
    }

    [Fact]
    public void All_that_is_planned_can_be_read_and_given_on_each_day()
    {
        var calendar = new GameCalendar();
        // Takes in numbers below zero too, so periods before the calendar's number 0 must also
        // give valid prizes.
        for (int number = -3; number < 100; number++)
        {
            var (day, week, month) = (Of(Period.Day), Of(Period.Week), Of(Period.Month));
            IEnumerable<string> prizes =
            [
                .. day.Read<Dictionary<string, Roulette>>("Roulettes").Values.SelectMany(wheel => wheel.Content).Select(pie => pie.Type),
                .. day.Read<DailyRewardsPreset>("DailyRewardsPreset").DailyRewardFive.Content.Select(prize => prize.Type),
                .. day.Read<Dictionary<string, LeagueDefinition>>("Leagues")
                    .Values.SelectMany(league => league.Rewards.SelectMany(reward => reward.Items).Concat(league.QuestReward.Items))
                    .Select(prize => prize.ItemID),
                .. week.Read<TournamentRules>("Tournament")
                    .PrizeTable.SelectMany(places => places.Content.Options)
                    .SelectMany(prize => prize.OptionsInt ?? [prize.Type]),
                .. month.Read<GoldPassContent>("GoldPass").Rewards.Values.SelectMany(rank => rank.Content!).Select(prize => prize.Type!),
                .. month
                    .Read<InvestorPassSeason>("BattlePass")
                    .Tiers.SelectMany(tier => tier.FreeItems.Concat(tier.InvestorItems))
                    .Select(prize => prize.Type),
            ];
            // A prize must be an item of the catalogue or a currency. The id is passed along as
            // the message, so a failure names what is unknown.
            Assert.All(prizes.Distinct(), prize => Assert.True(Catalogue.Find(prize) != null || Currencies.Find(prize) != null, prize));

            CalendarPrizes Of(Period period) => new(calendar, period, number);
        }
        // Single values from files that the loop doesn't read, which show that each is read into
        // its type with its content.
        Assert.Equal(9, Content.Get<DailyTasksPreset>("DailyTasks").Needs.Count);
        Assert.Equal(8, Content.Get<Cups>("Cups").Two[1]);
        Assert.Equal(22, Content.Get<TournamentTimes>("TournamentTimes").EndHour);
        Assert.Equal(120, Content.Get<Rivals>("Rivals").Count);
        Assert.Equal(2000, Content.Get<Dictionary<string, LeaderboardAward[]>>("RatingAwards")["Daily"][0].Awards[0].Value);
    }

    /// <summary>
    /// Each case is some content and the text at which its one fault must be reported. In the last,
    /// 10 gg cost 900 ch, and five sales of 2 gg for 180 ch bring the 900 back, so a player could
    /// trade in a circle at no loss.
    /// </summary>
    [Theory]
    [InlineData("""{ "Prizes": [{ "type": "chips" }, { "type": "pearl" }] }""", "pearl")]
    [InlineData("""{ "Prize": { "optionsInt": ["@finest", "@chest4"] } }""", "@chest4")]
    [InlineData("""{ "StartSet": { "chips": 5, "chits": 5 } }""", "chits")]
    [InlineData("""{ "Catalogue": [{ "ItemId": "pawn", "Prices": { "pawn": 1 } }] }""", "pawn\": 1")]
    [InlineData("""{ "Catalogue": [{ "CustomData": "{\"header\": \"shop_txt_pawn\"}" }] }""", "{\\\"header")]
    [InlineData("""{ "Pies": [{ "weight": 60 }, { "weight": 41 }] }""", "[{ \"weight\"")]
    [InlineData(
        """{ "Catalogue": [{ "Prices": { "ch": 900 }, "Contents": { "gg": 10 } }, { "Prices": { "gg": 2 }, "Contents": { "ch": 180 } }] }""",
        "{ \"Prices\": { \"gg\""
    )]
    public void The_build_shows_what_cant_be_right(string content, string place)
    {
        var currencies = JsonValue.Read("""{ "Currencies": { "chips": "ch", "gold": "gg" } }""");
        // Exactly one fault is expected, so the valid neighbours, such as "chips" beside "pearl",
        // must not be reported.
        var fault = Assert.Single(
            EconomyCheck.Run(
                [("currencies", currencies), ("content", JsonValue.Read(content))],
                [],
                [JsonValue.Read("""{ "shop_txt": "" }""")]
            )
        );
        // For a string the fault is at its opening quote, while the place begins after it, hence
        // the 1. For an object or a list both begin at the bracket. The last occurrence is taken
        // because the same text can stand earlier in the content.
        Assert.Equal(content.LastIndexOf(place, StringComparison.Ordinal), fault.At + (content[fault.At] == '"' ? 1 : 0));
    }
}
