namespace Mercavia.Services;

/// <summary>
/// What people win from residents, who bring new chips to each match. Nobody gets rich by that: from a certain sum a day on, residents play with him
/// for small stakes only.
/// </summary>
static class ResidentWinnings
{
    const string Key = "WonFromResidents";

    /// <param name="residents">From how many of them somebody can win a stake there: partners share what they win, and that's one each.</param>
    /// <param name="people">Accounts of those who sit at the table.</param>
    /// <param name="hasPartners">Two play against two. For much a resident isn't the partner of somebody whose rivals may be his friends.</param>
    public static bool MayPlay(BackendCall call, int stake, int residents, IReadOnlyCollection<string> people, bool hasPartners) =>
        stake <= Residents.SmallStake
        || !(hasPartners && people.Count > MatchProtocol.MostPlayers / 2 && stake >= MatchProtocol.SoloStake)
            && people.All(player => Read(call, player) + (long)stake * residents <= call.Settings.ChipsFromResidents);

    /// <summary>Counts the part of a match that residents had in it. Who loses to them may win it back.</summary>
    public static void Settle(BackendCall call, NotedMatch match, IReadOnlyDictionary<string, int> rewards)
    {
        long Won(string player) => (long)rewards.GetValueOrDefault(player) - match.Stake;
        long lost = -match.Players.Where(player => Residents.Find(player) != null).Sum(Won);
        if (lost == 0)
            return;
        // What one person lost to another says nothing of residents.
        string[] people = [.. match.Players.Where(player => Residents.Find(player) == null && Math.Sign(Won(player)) == Math.Sign(lost))];
        foreach (var player in people.Where(player => call.Accounts.Profile(player) != null))
            call.Data.WriteState(player, Key, new Winnings(call.Today(), Read(call, player) + lost * Won(player) / people.Sum(Won)));
    }

    static long Read(BackendCall call, string player) =>
        call.Data.ReadState<Winnings>(player, Key) is { } winnings && !call.IsNew(Period.Day, winnings.Day) ? winnings.Chips : 0;

    sealed record Winnings(int Day, long Chips);
}
