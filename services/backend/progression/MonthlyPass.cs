using System.Reflection;

namespace Mercavia.Services;

/// <summary>
/// Prizes of a month, for a statistic that begins anew with each. Every one is taken once; those that a player has earned and not taken when the
/// month is over come to him by letter.
/// </summary>
/// <param name="Name">Under it the store keeps what was taken.</param>
/// <param name="Read">All prizes of a month, by its number.</param>
sealed record MonthlyPass(string Name, string Statistic, Func<BackendCall, int, IEnumerable<PassPrize>> Read)
{
    const string Sending = "sendPassPrizes";

    /// <summary>Each stands in a static field of its own.</summary>
    static readonly Lazy<MonthlyPass[]> All = new(() =>
        [
            .. typeof(MonthlyPass)
                .Assembly.GetTypes()
                .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
                .Where(field => field.FieldType == typeof(MonthlyPass))
                .Select(field => (MonthlyPass)field.GetValue(null)!),
        ]
    );

    /// <summary>How far a player has come in a month.</summary>
    public int Count(BackendCall call, string player, int month) => call.Statistics.Get(player, Statistic, VersionOf(call, month));

    /// <summary>The ids of the prizes that a player has had.</summary>
    public HashSet<string> FindTaken(BackendCall call, string player, int month) =>
        call.Data.ReadState<HashSet<string>>(player, $"{Name} {month}") ?? [];

    /// <summary>Gives the caller one of the running month's prizes.</summary>
    /// <exception cref="FunctionException">It isn't his, or no longer there.</exception>
    public IReadOnlyList<Reward> Take(BackendCall call, string id)
    {
        int month = call.Today(Period.Month);
        var prize = Read(call, month).FirstOrDefault(prize => prize.Id == id) ?? throw new FunctionException("There is no such prize");
        if (Count(call, call.PlayerId, month) < prize.Needs)
            throw new FunctionException("The prize isn't reached yet");
        var taken = FindTaken(call, call.PlayerId, month);
        if (!taken.Add(id))
            throw new FunctionException("The prize has been taken");
        WriteTaken(call, call.PlayerId, month, taken);
        call.Grant(prize.Items, Name);
        return prize.Items;
    }

    /// <summary>Writes a player what he has left of a month that is over. False when there is nothing, or no room in his mailbox.</summary>
    public bool SendRest(BackendCall call, string player, int month)
    {
        var rest = FindRest(call, player, month);
        if (rest.Count == 0)
            return false;
        var items = rest.SelectMany(prize => prize.Items).AddUp();
        if (
            !Mailbox.Send(
                call,
                player,
                new Mail("notifications_txt_header_pass_rewards", "notifications_txt_description_pass_rewards", Items: items)
            )
        )
            return false;
        WriteTaken(call, player, month, [.. FindTaken(call, player, month), .. rest.Select(prize => prize.Id)]);
        return true;
    }

    List<PassPrize> FindRest(BackendCall call, string player, int month)
    {
        var (count, taken) = (Count(call, player, month), FindTaken(call, player, month));
        return [.. Read(call, month).Where(prize => prize.Needs <= count && !taken.Contains(prize.Id))];
    }

    void WriteTaken(BackendCall call, string player, int month, HashSet<string> taken) =>
        call.Data.WriteState(player, $"{Name} {month}", taken);

    int VersionOf(BackendCall call, int month) => call.Statistics.VersionOf(Statistic, call.Calendar.StartOf(Period.Month, month));

    /// <summary>Each player's letters are work of their own, so that one of them holds up nobody else.</summary>
    [EndOf(Period.Month)]
    static void End(BackendCall call, int month)
    {
        foreach (var pass in All.Value)
        foreach (
            string player in call.Database.Rows<string>(
                $"select account from score where name = {pass.Statistic} and version = {pass.VersionOf(call, month)} and value > 0"
            )
        )
            pass.PlanLetter(call, player, month, call.Now);
    }

    /// <summary>A match counts for the month in which it began, also when that has ended meanwhile.</summary>
    [AfterMatch]
    static void EndLate(BackendCall call, PlayedMatch match)
    {
        int month = call.Calendar.Find(Period.Month, match.Began);
        if (month < call.Today(Period.Month))
            foreach (var pass in All.Value)
                pass.PlanLetter(call, match.Id, month, call.Now);
    }

    void PlanLetter(BackendCall call, string player, int month, DateTime time) =>
        call.Due.Schedule(Sending, $"{Name} {month} {player}", time);

    [DueWork(Sending)]
    static void Send(BackendCall call, string key)
    {
        string[] parts = key.Split(' ', 3);
        var (pass, month, player) = (All.Value.First(pass => pass.Name == parts[0]), int.Parse(parts[1]), parts[2]);
        // A full mailbox may have room tomorrow.
        if (!pass.SendRest(call, player, month) && pass.FindRest(call, player, month).Count > 0)
            pass.PlanLetter(call, player, month, call.Now.AddDays(1));
    }
}

/// <summary>Something that a pass gives.</summary>
/// <param name="Id">Tells it from the others of its month.</param>
/// <param name="Needs">How far one has to come for it.</param>
sealed record PassPrize(string Id, int Needs, IReadOnlyList<Reward> Items);
