namespace Mercavia.Services;

/// <summary>
/// What people win from residents, who bring new chips to each match. Nobody gets rich by that: who has won a certain sum in a day plays with them for
/// honour, and no chips pass between him and them.
/// </summary>
static class ResidentWinnings
{
    const string Key = "WonFromResidents";

    /// <summary>
    /// Whether somebody plays with residents for honour, as this match could bring him more than the day's sum. He reads it before anybody has come, so
    /// it doesn't depend on who does.
    /// </summary>
    public static bool IsForHonour(BackendCall call, string player, long stake, bool hasPartners, bool isLeague)
    {
        int rivals = hasPartners || isLeague || MatchProtocol.IsDuel(stake) ? 1 : MatchProtocol.MostPlayers - 1;
        return Read(call, player) + stake * rivals > call.Settings.ChipsFromResidents;
    }

    /// <summary>
    /// Counts what has passed between people and residents. Who loses to them may win it back. From and to whoever plays for honour it goes back at once.
    /// </summary>
    /// <param name="rewards">What everybody would get if all were people.</param>
    /// <returns>What they get.</returns>
    public static IReadOnlyDictionary<string, int> Settle(BackendCall call, MatchBook.Entry entry, IReadOnlyDictionary<string, int> rewards)
    {
        var match = entry.Match;
        long GainOf(string player) => (long)rewards.GetValueOrDefault(player) - match.Stake;
        long all = match.Players.Sum(player => Math.Max(0, GainOf(player)));
        if (all == 0)
            return rewards;
        // Each who has lost has paid his part to each who has won.
        int Win(string player, string from) => GainOf(player) * GainOf(from) < 0 ? (int)(GainOf(player) * Math.Abs(GainOf(from)) / all) : 0;
        var paid = match.Players.ToDictionary(player => player, player => rewards.GetValueOrDefault(player));
        var residents = match.Players.Where(player => Residents.Find(player) != null).ToList();
        foreach (string person in match.Players.Except(residents))
            if (entry.ForHonour.Contains(person))
                foreach (string resident in residents)
                {
                    paid[person] -= Win(person, resident);
                    paid[resident] += Win(person, resident);
                }
            else if (residents.Sum(resident => (long)Win(person, resident)) is not 0 and var won && call.Accounts.Profile(person) != null)
                call.Data.WriteState(person, Key, new Winnings(call.Today(), Read(call, person) + won));
        return paid.Where(reward => reward.Value > 0).ToDictionary();
    }

    static long Read(BackendCall call, string player) =>
        call.Data.ReadState<Winnings>(player, Key) is { } winnings && !call.IsNew(Period.Day, winnings.Day) ? winnings.Chips : 0;

    sealed record Winnings(int Day, long Chips);
}
