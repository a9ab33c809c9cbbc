using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>What a month has shown.</summary>
sealed class RanksFigures(int people, int accounts)
{
    public int People => people;

    public int Accounts => accounts;

    /// <summary>What honest people have seen, and what of it the list had.</summary>
    public Sum Day { get; } = new();

    public Sum Month { get; } = new();

    public Sum League { get; } = new();

    public Sum Cups { get; } = new();

    /// <summary>How often somebody looked for a rival in a league while others did, and how often he was kept from all of them.</summary>
    public int Wishes { get; set; }

    public int Apart { get; set; }

    /// <summary>By contest: the cheat's best place on average, how often he was first, and what all his accounts have won.</summary>
    public SortedDictionary<string, Rise> Cheat { get; } = [];

    /// <summary>The same of all honest people together.</summary>
    public SortedDictionary<string, Rise> Honest { get; } = [];

    /// <summary>A day is over: counts where the cheat stands on the lists that ended with it, and takes what has come by letter to everybody.</summary>
    public void TakePrizes(BackendCall call, RanksCheat cheat)
    {
        foreach (var contest in Contest.All)
        {
            int version = call.Statistics.VersionOf(contest.Statistic, call.Now.AddHours(-1));
            if (version == call.Statistics.VersionOf(contest.Statistic))
                continue;
            var table = new Leaderboard(call, contest.Statistic, version)
                .Read(1000)
                .FindAll(entry => Residents.Find(entry.Player.PlayerId) == null);
            foreach (var best in table.GroupBy(entry => cheat.Ids.Contains(entry.Player.PlayerId)))
                RiseOf(contest.Statistic, best.Key).Places.Add(best.First().Place + 1);
        }
        foreach (string player in call.Database.Rows<string>($"select id from account"))
            if (Residents.Find(player) == null)
                Rescue.Help(call, player);
        foreach (var (id, account, content) in call.Database.Rows<(string, string, string)>($"select id, account, content from letter"))
        {
            var items = BackendJson.Read<Mail>(content).Items ?? [];
            int Count(string currency) => items.Where(item => Currencies.Find(item.Key) == currency).Sum(item => item.Value);
            call.Inventory.Grant(account, new Dictionary<string, int> { [Currencies.Chips] = Count(Currencies.Chips) }, "letter");
            var rise = RiseOf(id.Split('-')[0], cheat.Ids.Contains(account));
            rise.Prizes++;
            rise.Chips += Count(Currencies.Chips);
            rise.Gold += Count(Currencies.Gold);
        }
        call.Database.Run($"delete from letter");
    }

    Rise RiseOf(string statistic, bool isCheat)
    {
        var rises = isCheat ? Cheat : Honest;
        string name =
            statistic.StartsWith("league", StringComparison.Ordinal) ? "leagues"
            : Contest.All.Any(contest => contest.Statistic == statistic) ? statistic
            : "others";
        return rises.TryGetValue(name, out var rise) ? rise : rises[name] = new Rise();
    }

    public sealed class Sum
    {
        readonly List<(double Seen, double Listed)> _all = [];

        public void Add(double seen, double listed) => _all.Add((seen, listed));

        public int Cases => _all.Count;

        /// <summary>Of all that was seen, in percent.</summary>
        public double Counted => Percent(_all.Sum(each => each.Listed) / Math.Max(1, _all.Sum(each => each.Seen)));

        /// <summary>Percent of the cases where the list has something else.</summary>
        public double Differ => Percent((double)_all.Count(each => Math.Abs(each.Seen - each.Listed) > 1) / Math.Max(1, _all.Count));

        /// <summary>What lacks where most does, in percent.</summary>
        public double Worst => Percent(_all.Max(each => each.Seen == 0 ? 0 : 1 - each.Listed / each.Seen));

        static double Percent(double part) => Math.Round(100 * part, 1);
    }

    public sealed class Rise
    {
        internal List<int> Places { get; } = [];

        public double Place => Places.Count == 0 ? 0 : Math.Round(Places.Average(), 1);

        public int Contests => Places.Count;

        public int First => Places.Count(place => place == 1);

        public int Prizes { get; set; }

        public long Chips { get; set; }

        public long Gold { get; set; }
    }
}
