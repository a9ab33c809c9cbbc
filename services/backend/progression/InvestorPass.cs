namespace Mercavia.Services;

/// <summary>The investor pass: cups lead through the month's tiers, and each of them has one bundle for everybody and one for investors.</summary>
static class InvestorPass
{
    static readonly string[] Tracks = ["free", "investor"];

    public static MonthlyPass Pass { get; } = new("InvestorPass", "BattlePassPoints", ReadPrizes);

    /// <summary>The running season.</summary>
    [CloudFunction("getCurrentBattlePassEvent")]
    static InvestorPassSeason GetSeason(BackendCall call)
    {
        // He may have left the table before anybody asked how his last match went.
        new MatchBook(call).CloseEnded(call.PlayerId);
        int month = call.Today(Period.Month);
        var (season, taken) = (Read(call, month), Pass.FindTaken(call, call.PlayerId, month));
        return season with
        {
            Progression = [.. Tracks.Select(track => season.Tiers.Select((_, tier) => taken.Contains(NameOf(track, tier))).ToList())],
            EndTimer = (call.Calendar.StartOf(Period.Month, month + 1) - call.Now).TotalSeconds,
            Cups = Pass.Count(call, call.PlayerId, month),
        };
    }

    [CloudFunction("claimBattlePassReward")]
    static bool Claim(BackendCall call, InvestorPassClaim claim)
    {
        if (claim.Level < 0 || claim.Level >= Tracks.Length)
            throw new FunctionException("There is no such prize");
        Pass.Take(call, NameOf(Tracks[claim.Level], claim.Index));
        return true;
    }

    /// <summary>Whether prizes of the month that has ended went into the player's mail.</summary>
    [CloudFunction("sendUnclaimedBattlePassRewards")]
    static bool SendUnclaimedRewards(BackendCall call)
    {
        new MatchBook(call).CloseEnded(call.PlayerId);
        return Pass.SendRest(call, call.PlayerId, call.Today(Period.Month) - 1);
    }

    static InvestorPassSeason Read(BackendCall call, int month) => call.GetContent<InvestorPassSeason>("BattlePass", Period.Month, month);

    static IEnumerable<PassPrize> ReadPrizes(BackendCall call, int month) =>
        Read(call, month)
            .Tiers.SelectMany(
                (tier, i) =>
                    Tracks
                        .Zip([tier.FreeItems, tier.InvestorItems])
                        .Select(track => new PassPrize(NameOf(track.First, i), tier.Requirements, track.Second))
            );

    static string NameOf(string track, int tier) => $"{track} {tier}";
}
