namespace Mercavia.Services;

/// <summary>
/// What a player's tasks of one day have brought: a card for each prize, which he opens once. Those that he has left when the day is over come
/// by letter, together with those of his quests in the leagues.
/// </summary>
sealed class PrizeCards
{
    const string Key = "PrizeCards",
        Letter = "sendPrizeCards";

    const string PerTask = nameof(DailyRewardsPreset.DailyRewardPerTask),
        Half = nameof(DailyRewardsPreset.DailyRewardThree),
        Bonus = nameof(DailyRewardsPreset.DailyRewardBonus),
        All = nameof(DailyRewardsPreset.DailyRewardFive);

    /// <summary>After which a match that began on the day is looked for again. Mostly its end is told before.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);

    readonly BackendCall _call;
    readonly string _player;
    readonly int _day;
    readonly Dictionary<string, UserTaskState> _tasks;

    /// <summary>Prizes that were taken, by day: tasks, and the cards that there are once.</summary>
    readonly Dictionary<int, HashSet<string>> _taken;

    public PrizeCards(BackendCall call, string player, int day)
    {
        (_call, _player, _day) = (call, player, day);
        _tasks = DailyTasks.Read(call, player, day);
        _taken = call.Data.ReadState<Dictionary<int, HashSet<string>>>(player, Key) ?? [];
    }

    /// <summary>Numbers by the kind of card.</summary>
    public Dictionary<string, int> Waiting => Find().CountBy(prize => prize.Card).ToDictionary();

    /// <summary>By task, and by the cards that there are once.</summary>
    public Dictionary<string, bool> Taken =>
        _tasks.Keys.Concat([Half, Bonus, All]).ToDictionary(prize => prize, prize => Today.Contains(prize));

    HashSet<string> Today => _taken.GetValueOrDefault(_day) ?? [];

    /// <summary>Takes what lies in some cards of a kind, and gives it to nobody yet.</summary>
    /// <param name="card">Null for all kinds.</param>
    /// <returns>Nothing when no such card waits.</returns>
    public IReadOnlyList<Reward> Open(string? card = null, int count = int.MaxValue)
    {
        (string Prize, string Card)[] prizes = [.. Find().Where(prize => card == null || prize.Card == card).Take(count)];
        if (prizes.Length == 0)
            return [];
        _taken[_day] = [.. Today, .. prizes.Select(prize => prize.Prize)];
        _call.Data.WriteState(
            _player,
            Key,
            // Without its deeds a day brings nothing more.
            _taken.Where(day => DeedBook.Read(_call, _player, day.Key).Count > 0).ToDictionary()
        );
        var contents = DailyRewards.Read(_call, _day);
        return [.. prizes.SelectMany(prize => contents[prize.Card].Content)];
    }

    IEnumerable<(string Prize, string Card)> Find() => Earn().Where(prize => !Today.Contains(prize.Prize));

    IEnumerable<(string Prize, string Card)> Earn()
    {
        int done = 0;
        foreach (var (task, state) in _tasks)
            if (state.Has >= state.Needs)
            {
                done++;
                yield return (task, PerTask);
            }
        if (done >= (_tasks.Count + 1) / 2)
        {
            yield return (Half, Half);
            yield return (Bonus, Bonus);
        }
        if (done == _tasks.Count)
            yield return (All, All);
    }

    [AfterMatch]
    static void Watch(BackendCall call, PlayedMatch match)
    {
        int day = call.Calendar.Find(Period.Day, match.Began);
        var end = call.Calendar.StartOf(Period.Day, day + 1);
        call.Due.Schedule(Letter, $"{day} {match.Id}", end > call.Now ? end : call.Now);
    }

    /// <summary>Each player's day ends by itself: a crowd of letters would keep all others waiting.</summary>
    [DueWork(Letter)]
    static void Send(BackendCall call, string key)
    {
        string player = key[(key.IndexOf(' ') + 1)..];
        int day = int.Parse(key.Split(' ')[0]);
        // His last match may have ended without anybody asking.
        var matches = new MatchBook(call);
        matches.CloseEnded(player);
        if (
            matches.FindLast(player) is { } last
            && matches.Find(last) is { Result: null } match
            && call.Calendar.Find(Period.Day, match.Began) == day
        )
        {
            call.Due.Schedule(Letter, key, call.Now + Patience);
            return;
        }
        var prizes = new PrizeCards(call, player, day).Open().Concat(LeagueQuests.Take(call, player, day)).AddUp();
        if (prizes.Count > 0 && !Mailbox.Send(call, player, new("letter_txt_tasks_header", "letter_txt_tasks", Items: prizes)))
            // A full box doesn't cost him what he has earned.
            call.Inventory.Grant(player, prizes, "daily tasks");
    }
}
