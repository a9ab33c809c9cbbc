/*
 * Reports chip changes to the backend for players with enough matches, and claims the awards of
 * the previous leaderboard version. Start connects the match statistic and the currency updates to
 * UpdateRating. Separately, AskForLastMonth requests the current version, ClaimLastMonth compares
 * the one before it with the last rewarded one, and Claim calls the cloud function and then
 * requests the mail.
 */
using System.Globalization;

namespace Mercavia;

/// <summary>The monthly rating of chips. Whoever has played enough matches in a month takes part.</summary>
public interface IChipStatisticManager
{
    /// <summary>Matches that are enough.</summary>
    int MonthlyPlaysToBeatRating { get; }

    int MonthlyPlaysCount { get; }

    /// <summary>A match with a bet is over.</summary>
    void IncreasePlayedGamesCount();
}

/// <summary>Tells the backend when the player's chips have changed, and fetches the awards of the last month after the sign-in.</summary>
public sealed class ChipStatisticManager : Entity, IChipStatisticManager
{
    const int TIMES_TO_PLAY_TO_BEAT_RATING = 5;

    /// <summary>
    /// Null until Start has run. Until then the count is 0, the player doesn't take part, and
    /// IncreasePlayedGamesCount does nothing.
    /// </summary>
    IGamesPlayedStatistic? _gamesPlayedStatistic;
    /// <summary>
    /// Null at first, so the first currency update counts as a change whatever the amount, even 0.
    /// </summary>
    int? _cachedChipsValue;

    public ChipStatisticManager(IContext context)
        : base(context)
    {
        // Start adds handlers that aren't removed here, so running it at each sign-in would
        // multiply the reports. AskForLastMonth may repeat because it removes its handler first.
        GameService.ExecuteAfterLogin(Start);
        GameService.ExecuteAfterEachLogin(AskForLastMonth);
    }

    public int MonthlyPlaysToBeatRating => TIMES_TO_PLAY_TO_BEAT_RATING;

    public int MonthlyPlaysCount => _gamesPlayedStatistic?.Count ?? 0;

    bool TakesPart => MonthlyPlaysCount >= TIMES_TO_PLAY_TO_BEAT_RATING;

    public void IncreasePlayedGamesCount() => _gamesPlayedStatistic?.Increase();

    void Start()
    {
        _gamesPlayedStatistic = new GamesPlayedStatistic(Context);
        _gamesPlayedStatistic.Updated += (_, _) => UpdateRating();
        CurrencyDataProvider.CurrencyDataUpdated += (_, _) =>
        {
            int chips = CurrencyDataProvider.GetCurrencyValue(VirtualCurrency.Chips.ID);
            // Currency updates that leave the chips as they were stop here, which spares a cloud
            // call.
            if (chips == _cachedChipsValue)
                return;
            _cachedChipsValue = chips;
            UpdateRating();
        };
    }

    void AskForLastMonth()
    {
        // Removing before adding keeps a single subscription when an earlier request is still
        // unanswered; otherwise one answer would be handled twice.
        LeaderboardService.LeaderboardCurrentVersionLoaded -= ClaimLastMonth;
        LeaderboardService.LeaderboardCurrentVersionLoaded += ClaimLastMonth;
        LeaderboardService.GetLeaderboardCurrentVersion(MercaviaStatistics.MonthlyChips);
    }

    void UpdateRating()
    {
        // With 4 matches nothing is sent, with 5 it is. The match statistic's Updated event leads
        // here too, so a report needn't wait for the chips to change.
        if (TakesPart)
            GameService.ExecuteCloudScript(CloudScripts.UpdateChipsStatistic.MakeSeveralAttempts());
    }

    void ClaimLastMonth(object? sender, (string StatisticName, int Version) current)
    {
        // The event also carries other statistics; for those the handler stays subscribed and
        // waits on.
        if (current.StatisticName != MercaviaStatistics.MonthlyChips)
            return;
        LeaderboardService.LeaderboardCurrentVersionLoaded -= ClaimLastMonth;
        Log.Info($"Current leaderboard version: {current.Version}");
        string key = UserDataKeys.Config.LastRewardChipsRating;
        new RequestManyUserDataCommand(Context)
            .WithKeys(key)
            .OnSuccess(data =>
            {
                // The result of TryParse isn't needed: a missing or unreadable text leaves 0. With
                // current version 7 the finished one is 6, so a stored 6 ends here, while a stored
                // 5 leads to a check of version 6.
                uint.TryParse(data.GetValueOrDefault(key), NumberStyles.None, CultureInfo.InvariantCulture, out uint rewarded);
                if (current.Version == 0 || rewarded >= current.Version - 1)
                    return;
                uint last = (uint)current.Version - 1;
                LeaderboardService.CheckStatisticCertainVersion(current.StatisticName, last, () => Claim(last), () => { });
            })
            .Execute();
    }

    /// <summary>The awards come by letter.</summary>
    void Claim(uint version)
    {
        Log.Info($"Requesting the rewards of leaderboard version {version}");
        GameService.ExecuteCloudScript(
            CloudScripts.GrantAwardsForMonthlyChips.WithPayload((int)version).OnSuccess(MailboxManager.RequestMail)
        );
    }
}
