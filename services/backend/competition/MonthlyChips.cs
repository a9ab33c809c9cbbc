namespace Mercavia.Services;

/// <summary>The chips rating: who has most at the end of the month. It takes a few matches for chips to be on it.</summary>
static class MonthlyChips
{
    public const string Statistic = "MonthlyChips";

    const int GamesToBeRated = 5;

    /// <summary>Rounds that he has played in his life, lest accounts are rated that only ever sat down: those of a whole match.</summary>
    const int Practice = 15;

    /// <summary>Chips that newcomers may lose to a player in a month before more of them lift him no further: what one of them starts with.</summary>
    const int MostFromNewcomers = 5000;

    /// <summary>Key of the player's data under which the game finds the last month that is settled with him.</summary>
    const string LastRewarded = "LastRewardChipsRating";

    /// <summary>
    /// Key of the chips that he got from rivals who gave their matches away. They are his to spend, but lift nobody on the list: else it would be led by
    /// whoever has the most accounts to lose to him.
    /// </summary>
    const string Presents = "ChipsGivenAway";

    /// <summary>Puts a player on the list who has played enough. His stake was just taken.</summary>
    public static void Enter(BackendCall call, string player)
    {
        if (IsRated(call, player, call.Now))
            call.Statistics.Set(
                player,
                Statistic,
                (int)Rate(call, player, call.Inventory.Balance(player, Currencies.Chips), isStake: true)
            );
    }

    /// <summary>A purse has changed. Whoever is on the list stands there with what he has earned of it.</summary>
    /// <param name="isStake">It was put on a table, from where it may come back.</param>
    public static void Follow(BackendCall call, string player, long chips, bool isStake = false) =>
        call.Statistics.Update(player, Statistic, Rate(call, player, chips, isStake));

    /// <summary>Presents are spent last. What lies on a table isn't spent.</summary>
    static long Rate(BackendCall call, string player, long chips, bool isStake = false)
    {
        var presents = ReadPresents(call, player);
        long missing = Math.Max(0, presents.Chips - chips);
        if (isStake && presents.OnTable != missing)
            call.Data.WriteState(player, Presents, presents with { OnTable = missing });
        else if (!isStake && missing > 0)
            ForgetLost(call, player, chips);
        return Math.Max(0, chips - presents.Chips);
    }

    /// <summary>There is nothing to update: the list follows the purses by itself.</summary>
    [CloudFunction("UpdateChipsStatistic")]
    static void Update(BackendCall call) { }

    /// <summary>What comes from a match whose month ended with the stake on the table counts there, too.</summary>
    [AfterMatch]
    static void Count(BackendCall call, PlayedMatch match)
    {
        // Rivals who never played have given away all of it, however long the rules have played for them.
        bool isGift = match.Result.IsDeserted || match.Result.Players.All(static player => player.IsWinner || !player.HasPlayed);
        long given = 0;
        // By the chips: a winner who can't pay for his boosters loses, too.
        int GainOf(MatchPlayer player) => match.Rewards.GetValueOrDefault(player.PlayerId ?? "") - match.Match.Stake;
        long tooMany = CountNewcomers(call, match, match.Result.Players.Where(player => GainOf(player) > 0 != match.Won > 0));
        if (match.Won > 0)
        {
            string[] losers =
            [
                .. match.Result.Players.Where(player => GainOf(player) < 0).Select(player => player.PlayerId).OfType<string>(),
            ];
            given = Math.Max(tooMany, (long)(match.Won * (isGift ? 1 : 1 - match.Share)));
            // Partners are told of their victory one after the other.
            int heirs = match.Result.Players.Skip(match.Place).Count(player => GainOf(player) > 0);
            given = Math.Min(
                match.Won,
                given + losers.Sum(id => ForgetLost(call, id, call.Inventory.Balance(id, Currencies.Chips), heirs))
            );
            var presents = ReadPresents(call, match.Id);
            call.Data.WriteState(match.Id, Presents, presents with { Chips = presents.Chips + given });
        }
        if (given > 0)
            Follow(call, match.Id, call.Inventory.Balance(match.Id, Currencies.Chips));
        if (
            match.Match.Stake > 0
            && call.Statistics.VersionOf(Statistic, match.Rated) != call.Statistics.VersionOf(Statistic)
            && IsRated(call, match.Id, match.Rated)
        )
        {
            // The list has lost only what he had earned of his stake.
            var presents = ReadPresents(call, match.Id);
            int staked = (int)Math.Min(presents.OnTable, match.Match.Stake);
            if (staked > 0)
                call.Data.WriteState(match.Id, Presents, presents with { OnTable = presents.OnTable - staked });
            call.Statistics.Add(match.Id, Statistic, match.Won - (int)given + match.Match.Stake - staked, match.Rated);
        }
    }

    /// <summary>Counts what he has won in the month from newcomers, and from crowds in one place, less what they have won from him.</summary>
    /// <returns>How much of it lifts him no further. What he loses to them and wins back does so once.</returns>
    static long CountNewcomers(BackendCall call, PlayedMatch match, IEnumerable<MatchPlayer> others)
    {
        long most =
                (long)match.Match.Stake
                * others.Count(other =>
                    other.PlayerId is { } id && (MatchTally.IsNewcomer(call, id) || LeagueRivals.IsOfCrowd(call, match.Id, id))
                ),
            won = Math.Clamp(match.Won, -most, most);
        // What he gives away himself makes room for no more.
        if (won == 0 || won < 0 && (match.Result.IsDeserted || !match.Player.HasPlayed))
            return 0;
        int month = call.Statistics.VersionOf(Statistic);
        var presents = ReadPresents(call, match.Id);
        if (presents.Month != month)
            presents = presents with { Month = month, FromNewcomers = 0, MostFromNewcomers = MostFromNewcomers };
        long all = presents.FromNewcomers + won,
            before = Math.Max(presents.MostFromNewcomers, MostFromNewcomers);
        call.Data.WriteState(match.Id, Presents, presents with { FromNewcomers = all, MostFromNewcomers = Math.Max(all, before) });
        return Math.Max(0, all - before);
    }

    /// <summary>
    /// Presents that a player has no more are none of his. What he has lost of them stays one for whoever has it now: nobody lifts another by way of a
    /// third.
    /// </summary>
    /// <param name="heirs">Who share them. One after the other, each takes over his part.</param>
    /// <returns>What the next of them takes over.</returns>
    static long ForgetLost(BackendCall call, string player, long chips, int heirs = 1)
    {
        var presents = ReadPresents(call, player);
        if (presents.Chips <= chips)
            return 0;
        long left = chips + new MatchBook(call).CountStakes(player),
            lost = (Math.Max(0, presents.Chips - left) + heirs - 1) / heirs;
        if (lost > 0)
            call.Data.WriteState(player, Presents, presents with { Chips = presents.Chips - lost });
        return lost;
    }

    /// <summary>Changes a player's chips into gold, or back. What presents have bought is one again.</summary>
    public static void Exchange(BackendCall call, string player, Action trade)
    {
        long Chips() => call.Inventory.Balance(player, Currencies.Chips);
        long Gold() => call.Inventory.Balance(player, Currencies.Gold);
        var (chips, gold, before) = (Chips(), Gold(), ReadPresents(call, player));
        trade();
        var (gotChips, gotGold, after) = (Chips() - chips, Gold() - gold, ReadPresents(call, player));
        long kept = Math.Min(before.Gold, gold);
        if (gotGold > 0 && after.Chips < before.Chips)
            call.Data.WriteState(player, Presents, after with { Gold = kept + gotGold * (before.Chips - after.Chips) / -gotChips });
        else if (gotChips > 0 && Math.Min(kept, -gotGold) is var back and > 0)
        {
            call.Data.WriteState(player, Presents, after with { Chips = after.Chips + gotChips * back / -gotGold, Gold = kept - back });
            Follow(call, player, Chips());
        }
    }

    static Gifts ReadPresents(BackendCall call, string player) => call.Data.ReadState<Gifts>(player, Presents) ?? new();

    static bool IsRated(BackendCall call, string player, DateTime time) =>
        MatchTally.Of(call, player).Practice >= Practice
        && call.Statistics.Get(player, "MonthlyGamesPlayed", call.Statistics.VersionOf("MonthlyGamesPlayed", time)) >= GamesToBeRated;

    /// <summary>The prize comes by letter, to everybody by himself. A game that knows of a month which has ended asks for it, once.</summary>
    [CloudFunction("GrantAwardsForMonthlyChips")]
    static void GrantAwards(BackendCall call, int version)
    {
        var last = call.Data.Read(call.PlayerId, UserDataStore.ReadOnly, [LastRewarded], false).GetValueOrDefault(LastRewarded);
        if (version >= call.Statistics.VersionOf(Statistic) || int.TryParse(last, out var rewarded) && rewarded >= version)
            throw new FunctionException("There is nothing to reward");
        call.Data.Write(call.PlayerId, UserDataStore.ReadOnly, LastRewarded, version.ToString());
    }

    /// <param name="FromNewcomers">What they have lost to him in a month, less what he has lost to them.</param>
    /// <param name="Gold">What he has bought with others.</param>
    /// <param name="OnTable">How many of them he staked last.</param>
    /// <param name="MostFromNewcomers">How much that has been at most.</param>
    sealed record Gifts(long Chips = 0, int Month = 0, long FromNewcomers = 0, long Gold = 0, long OnTable = 0, long MostFromNewcomers = 0);
}
