/*
 * Turns the counts of a player's achievements into lines to draw: a caption, a value, pictures
 * and, for a ratio, a percentage. Showcase settles which types are shown, and its Describe methods
 * map a type to a ShowcaseLine or to null. The line keeps a text key with its argument and
 * translates whenever Words, Name or Value is read. Name translates the same text as Words with
 * Hole as the argument, then strips Hole, percent signs and the spaces and colons at the ends.
 * Value prefers the share, then a word; any other argument must be a boxed int, or the cast
 * throws.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>A number in a player's showcase.</summary>
/// <param name="Argument">Of the text: a number, or the key of a word.</param>
/// <param name="Share">In percent; null for what is no share of anything.</param>
public sealed record ShowcaseLine(LocaleKey Key, object Argument, Picture Sign, Picture Art, int? Share = null)
{
    /// <summary>Stands for the argument in a text that is taken apart.</summary>
    const string Hole = "\u0001";

    /// <summary>"Share of wins: 46 %"</summary>
    public string Words => Localization.GetTranslation(Key, Argument);

    /// <summary>"Share of wins"</summary>
    public string Name => Localization.GetTranslation(Key, Hole).Replace(Hole, "").Replace("%", "").Trim(' ', '\u00A0', ':', '：');

    /// <summary>"46 %"</summary>
    public string Value =>
        Share is { } share ? Formatter.FormatPercent(share)
        : Argument is LocaleKey word ? Localization.GetTranslation(word)
        : Formatter.FormatInt((int)Argument);
}

/// <summary>What players can show of their matches.</summary>
public static class Showcase
{
    /// <summary>How many lines there are of each kind.</summary>
    public const int Achievements = 3,
        Analytics = 2;

    /// <summary>
    /// LastGameResult is compared with these exactly, case included. Any other string, and null
    /// too, gets the text for an undefined result.
    /// </summary>
    const string VictoryId = "victory",
        DefeatId = "defeat";

    /// <inheritdoc cref="ShowcaseSettings.FirstAchievements"/>
    static readonly int[] FirstAnalytics = [(int)PublicProfileAnalyticsType.WinRate, (int)PublicProfileAnalyticsType.ResortWinPortion];

    /// <summary>
    /// The selected lists have a fixed length, with None for an empty place, and Describe answers
    /// None with null, so callers must be ready to hide a line. The win rate is measured against
    /// all games, but the portions against wins only: 3 resort wins among 12 wins in 40 games make
    /// a resort portion of 25 and a win rate of 30. The last result has a LocaleKey for its
    /// argument and no share, so its value is a translated word.
    /// </summary>
    extension(PublicProfileAchievements all)
    {
        /// <summary>What each of the lines shows. His choice may come from another version of the game.</summary>
        public PublicProfileAchievementType[] SelectedAchievements =>
            Fit<PublicProfileAchievementType>(all.Settings?.SelectedAchievements ?? ShowcaseSettings.FirstAchievements, Achievements);

        /// <inheritdoc cref="get_SelectedAchievements"/>
        public PublicProfileAnalyticsType[] SelectedAnalytics =>
            Fit<PublicProfileAnalyticsType>(all.Settings?.SelectedAnalytics ?? FirstAnalytics, Analytics);

        /// <summary>Null for none.</summary>
        public ShowcaseLine? Describe(PublicProfileAchievementType type) =>
            type switch
            {
                PublicProfileAchievementType.WinCount => new(
                    "virality_public_achievements_win_count_txt",
                    all.WinCount,
                    Symbol.TrophyFill,
                    Emoji.Trophy
                ),
                PublicProfileAchievementType.ChipsAmount => new(
                    "virality_public_achievements_chips_amount_txt",
                    all.ChipsAmount,
                    Symbol.CoinsFill,
                    Coins.Chip
                ),
                PublicProfileAchievementType.GoldAmount => new(
                    "virality_public_achievements_gold_amount_txt",
                    all.GoldAmount,
                    Symbol.CoinVerticalFill,
                    Coins.Gold
                ),
                PublicProfileAchievementType.TotalTurnsCount => new(
                    "virality_public_achievements_total_turns_count_txt",
                    all.TotalTurnsCount,
                    Symbol.DiceFiveFill,
                    Emoji.GameDie
                ),
                PublicProfileAchievementType.BuiltHotelsCount => new(
                    "virality_public_achievements_built_hotels_count_txt",
                    all.BuiltHotelsCount,
                    Symbol.HouseFill,
                    Emoji.Hotel
                ),
                PublicProfileAchievementType.ThreeMonopolyWinCount => new(
                    "virality_public_achievements_three_monopoly_win_count_txt",
                    all.ThreeMonopolyWinCount,
                    Symbol.NumberCircleThreeFill,
                    Emoji.Crown
                ),
                PublicProfileAchievementType.LineMonopolyWinCount => new(
                    "virality_public_achievements_line_monopoly_win_count_txt",
                    all.LineMonopolyWinCount,
                    Symbol.ArrowsHorizontalBold,
                    Emoji.ChequeredFlag
                ),
                PublicProfileAchievementType.ResortWinCount => new(
                    "virality_public_achievements_resort_win_count_txt",
                    all.ResortWinCount,
                    Symbol.UmbrellaFill,
                    Emoji.BeachWithUmbrella
                ),
                _ => null,
            };

        /// <summary>Null for none.</summary>
        public ShowcaseLine? Describe(PublicProfileAnalyticsType type) =>
            type switch
            {
                PublicProfileAnalyticsType.LastGameResult => new(
                    "virality_public_analytics_last_game_result_txt",
                    new LocaleKey(
                        all.LastGameResult switch
                        {
                            VictoryId => "virality_public_analytics_last_game_victory_txt",
                            DefeatId => "virality_public_analytics_last_game_defeat_txt",
                            _ => "virality_public_analytics_last_game_undefined_txt",
                        }
                    ),
                    Symbol.HourglassMediumFill,
                    Emoji.GameDie
                ),
                PublicProfileAnalyticsType.WinRate => OfShare(
                    "virality_public_analytics_win_rate_txt",
                    all.WinCount,
                    all.GameCount,
                    Emoji.PartyPopper
                ),
                PublicProfileAnalyticsType.ThreeMonopolyWinPortion => OfShare(
                    "virality_public_analytics_three_monopoly_win_portion_txt",
                    all.ThreeMonopolyWinCount,
                    all.WinCount,
                    Emoji.Crown
                ),
                PublicProfileAnalyticsType.LineMonopolyWinPortion => OfShare(
                    "virality_public_analytics_line_monopoly_win_portion_txt",
                    all.LineMonopolyWinCount,
                    all.WinCount,
                    Emoji.ChequeredFlag
                ),
                PublicProfileAnalyticsType.ResortWinPortion => OfShare(
                    "virality_public_analytics_resort_win_portion_txt",
                    all.ResortWinCount,
                    all.WinCount,
                    Emoji.BeachWithUmbrella
                ),
                PublicProfileAnalyticsType.TimeoutWinPortion => OfShare(
                    "virality_public_analytics_timeout_win_portion_txt",
                    all.TimeoutWinCount,
                    all.WinCount,
                    Emoji.AlarmClock
                ),
                _ => null,
            };
    }

    /// <summary>
    /// Makes the list exactly count long: surplus choices are dropped, while missing or undefined
    /// ones become the enum's zero value, None. With count 3, the choice [1, 99] gives WinCount,
    /// None, None for achievements. Places are kept and duplicates stay. Enum.IsDefined throws when
    /// the number's type differs from the enum's underlying type, so T has to be an enum based on
    /// int, as both kinds here are.
    /// </summary>
    static T[] Fit<T>(IReadOnlyList<int> chosen, int count)
        where T : struct, Enum =>
        [
            .. Enumerable
                .Range(0, count)
                .Select(i => i < chosen.Count && Enum.IsDefined(typeof(T), chosen[i]) ? (T)Enum.ToObject(typeof(T), chosen[i]) : default),
        ];

    /// <summary>
    /// The percentage goes in twice: as the argument it fills the whole sentence in Words, and as
    /// Share it feeds Value and the bar. Every share gets the same trophy sign; only the art
    /// differs.
    /// </summary>
    static ShowcaseLine OfShare(LocaleKey key, int part, int whole, Picture art)
    {
        // Worked out once, so that the sentence and the bar can't round differently.
        int share = GetPercentage(part, whole);
        return new(key, share, Symbol.TrophyFill, art, share);
    }

    /// <summary>
    /// A whole below 1 gives 0, so a player without games or wins doesn't cause a division by zero.
    /// The 100.0 makes the division a floating-point one. Halves go up: 1 of 8 is 12.5 and gives
    /// 13, where the default rounding to even would give 12. Nothing is clamped, so the result lies
    /// within 0 to 100 only if part lies between 0 and whole.
    /// </summary>
    public static int GetPercentage(int part, int whole) =>
        whole < 1 ? 0 : (int)Math.Round(100.0 * part / whole, MidpointRounding.AwayFromZero);
}
