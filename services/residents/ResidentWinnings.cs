namespace Mercavia.Services;

/// <summary>
/// What people win from residents, who bring new chips to each match. Nobody gets rich by that: from a certain sum a day on, residents play with him
/// for small stakes only.
/// </summary>
static class ResidentWinnings
{
    const string Key = "WonFromResidents";

    /// <summary>Chips a day. An evening of matches for 2500 hardly brings more.</summary>
    const int Limit = 50_000;

    /// <summary>For so little they always play, so that nobody waits alone.</summary>
    const int SmallStake = 500;

    /// <param name="people">Accounts of those who sit at the table.</param>
    /// <param name="seats">How many will play.</param>
    public static bool MayPlay(BackendCall call, int stake, int seats, IEnumerable<string> people) =>
        stake <= SmallStake || people.All(player => Read(call, player) + (long)stake * (seats - 1) <= Limit);

    /// <summary>Counts the part of a match that residents had in it. Who loses to them may win it back.</summary>
    public static void Settle(BackendCall call, NotedMatch match, IReadOnlyDictionary<string, int> rewards)
    {
        int residents = match.Players.Count(player => Residents.Find(player) != null);
        if (match.Stake == 0 || residents == 0)
            return;
        foreach (var player in match.Players.Where(player => Residents.Find(player) == null && call.Accounts.Profile(player) != null))
        {
            long won = ((long)rewards.GetValueOrDefault(player) - match.Stake) * residents / (match.Players.Count - 1);
            call.Data.WriteState(player, Key, new Winnings(call.Today(), Read(call, player) + won));
        }
    }

    static long Read(BackendCall call, string player) =>
        call.Data.ReadState<Winnings>(player, Key) is { } winnings && !call.IsNew(Period.Day, winnings.Day) ? winnings.Chips : 0;

    sealed record Winnings(int Day, long Chips);
}
