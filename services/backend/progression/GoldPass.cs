/*
 * Reads the month's ranks and prizes from content, and leaves counting, taking and granting to
 * MonthlyPass. That calls ReadPrizes for the running month when a prize is taken, and for an ended
 * one to mail the rest.
 */
namespace Mercavia.Services;

/// <summary>The gold pass: gold spent in the month leads to three prizes.</summary>
static class GoldPass
{
    /// <summary>
    /// MonthlyPass finds it by its static backing field. The name starts scheduler keys that are
    /// split at spaces, so it must contain none.
    /// </summary>
    public static MonthlyPass Pass { get; } = new("GoldPass", "GoldSpent", ReadPrizes);

    [CloudFunction("getCurrentGoldPassContent")]
    static GoldPassContent GetContent(BackendCall call)
    {
        int month = call.Today(Period.Month);
        return Read(call, month) with { EndDate = EndOf(call, month) };
    }

    [CloudFunction("getPlayerCurrentGoldPassProgress")]
    static GoldPassProgress GetProgress(BackendCall call)
    {
        int month = call.Today(Period.Month);
        var taken = Pass.FindTaken(call, call.PlayerId, month);
        // Taken ids are keys of Rewards, so content must name its ranks exactly like these
        // members.
        return new(
            EndOf(call, month),
            Pass.Count(call, call.PlayerId, month),
            taken.Contains(nameof(GoldPassProgress.RankOne)),
            taken.Contains(nameof(GoldPassProgress.RankTwo)),
            taken.Contains(nameof(GoldPassProgress.RankThree))
        );
    }

    /// <summary>Gives a rank's prize, and tells what it was.</summary>
    [CloudFunction("grantGoldPassReward")]
    static List<Reward> Grant(BackendCall call, string rank) => [.. Pass.Take(call, rank)];

    static GoldPassContent Read(BackendCall call, int month) => call.GetContent<GoldPassContent>("GoldPass", Period.Month, month);

    static DateTime EndOf(BackendCall call, int month) => call.Calendar.StartOf(Period.Month, month + 1);

    static IEnumerable<PassPrize> ReadPrizes(BackendCall call, int month)
    {
        var content = Read(call, month);
        // Each rank in Rewards needs an entry in RanksRequirements, or the lookup throws. An item
        // without a value counts as one.
        return content.Rewards.Select(reward => new PassPrize(
            reward.Key,
            content.RanksRequirements[reward.Key],
            [.. reward.Value.Content!.Select(entry => new Reward(entry.Type!, entry.Value ?? 1))]
        ));
    }
}
