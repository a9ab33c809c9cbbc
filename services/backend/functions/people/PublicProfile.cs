namespace Mercavia.Services;

/// <summary>What a player shows to everybody who looks him up.</summary>
static class PublicProfile
{
    [CloudFunction("getPlayerPublicProfile")]
    static PublicProfileData Get(BackendCall call, string player)
    {
        if (call.Database.First<DateTime?>($"select created from account where id = {player}") is not { } created)
            throw new FunctionException("There is no such player");
        var worn = Wardrobe.Find(call, player);
        var resident = Residents.Find(player);
        var shown = ProfileFunctions.Settings(call, player);
        // His purse is nobody else's business, unless he shows it.
        bool Tells(PublicProfileAchievementType sum) =>
            player == call.PlayerId || (shown?.SelectedAchievements ?? ShowcaseSettings.FirstAchievements).Contains((int)sum);
        var (start, tally) = resident == null ? (created, MatchTally.Of(call, player)) : ResidentPast.Of(resident, created, call.Now);
        return new(
            resident == null ? worn[Wardrobe.Party] : [resident.Pawn],
            worn[Wardrobe.Dice],
            worn[Wardrobe.Emoji],
            worn[Wardrobe.Background],
            new()
            {
                Settings = shown,
                StartDate = start,
                WinCount = tally.Wins,
                GameCount = tally.Games,
                TotalTurnsCount = tally.Turns,
                BuiltHotelsCount = tally.Hotels,
                LastGameResult = tally.LastResult,
                ResortWinCount = tally.WinsByType.GetValueOrDefault("Resort"),
                ThreeMonopolyWinCount = tally.WinsByType.GetValueOrDefault("Tripple"),
                LineMonopolyWinCount = tally.WinsByType.GetValueOrDefault("Line"),
                TimeoutWinCount = tally.TimeWins,
                GoldAmount = Tells(PublicProfileAchievementType.GoldAmount) ? call.Inventory.Balance(player, Currencies.Gold) : 0,
                ChipsAmount = Tells(PublicProfileAchievementType.ChipsAmount) ? CountChips(call, player) : 0,
            },
            FriendFunctions.GetSettings(call, player),
            Achievements.FindShown(call, player)
        );
    }

    /// <summary>A resident's purse is filled anew for each match: he has what the leaderboard says.</summary>
    static int CountChips(BackendCall call, string player) =>
        Residents.Find(player) == null
            ? call.Inventory.Balance(player, Currencies.Chips)
            : Content
                .Get<Rivals>("Rivals")
                .Find(call, MonthlyChips.Statistic, call.Statistics.VersionOf(MonthlyChips.Statistic))
                .FirstOrDefault(rival => rival.Player.PlayerId == player)
                ?.Value
                ?? 0;
}

/// <summary>What a player shows to everybody who looks him up. The lists hold ids of items, by their places.</summary>
/// <param name="Trophy">The achievement that he is proudest of; null when he hasn't chosen any.</param>
public sealed record PublicProfileData(
    IReadOnlyList<string> SelectedCharacters,
    IReadOnlyList<string> SelectedDice,
    IReadOnlyList<string> SelectedSmile,
    IReadOnlyList<string> SelectedBackground,
    PublicProfileAchievements ProfileAchievements,
    FriendsSettings FriendsSettings,
    AchievementDefinition? Trophy = null
);

/// <summary>What he has done so far.</summary>
public sealed record PublicProfileAchievements
{
    /// <summary>Which of it he wants to show; null until he has chosen.</summary>
    public ShowcaseSettings? Settings { get; init; }

    public DateTime StartDate { get; init; }

    public int WinCount { get; init; }

    public int GameCount { get; init; }

    /// <summary>Rounds of all his matches.</summary>
    public int TotalTurnsCount { get; init; }

    public int BuiltHotelsCount { get; init; }

    /// <summary>"victory", "defeat", or nothing before the first match.</summary>
    public string LastGameResult { get; init; } = "";

    public int ResortWinCount { get; init; }

    public int ThreeMonopolyWinCount { get; init; }

    public int LineMonopolyWinCount { get; init; }

    /// <summary>As the richest when time was over.</summary>
    public int TimeoutWinCount { get; init; }

    /// <summary>Others hear of it only from who shows it, like the next.</summary>
    public int GoldAmount { get; init; }

    public int ChipsAmount { get; init; }
}
