namespace Mercavia.Services;

/// <summary>
/// What players are proud of for good. It counts in matches that have a price, as the referee saw them; what no log of a match shows is the player's
/// own word, for all that it brings is honour. Progress never goes back, and each achievement is reached once.
/// </summary>
static class Achievements
{
    const string Key = "Achievements";

    /// <summary>In one call.</summary>
    const int MaxTold = 100;

    /// <summary>What only the player's game sees.</summary>
    static readonly HashSet<AchievementGroup> Told = [AchievementGroup.GetSet, AchievementGroup.Patron, AchievementGroup.FriendlyMarket];

    static AchievementDefinition[] All => Content.Get<AchievementDefinition[]>("Achievements");

    [CloudFunction("getAchievements")]
    static AchievementList Get(BackendCall call)
    {
        new MatchBook(call).CloseEnded(call.PlayerId);
        var book = Read(call, call.PlayerId);
        return new([.. All.Select(each => new AchievementState(each, book.Find(each), book.Reached.ContainsKey(each.Id)))], book.Shown);
    }

    [CloudFunction("advanceAchievements")]
    static void Advance(BackendCall call, Dictionary<AchievementGroup, int> progress)
    {
        if (progress.Any(each => !Told.Contains(each.Key) || each.Value is < 1 or > MaxTold))
            throw new FunctionException("That isn't for the player to say");
        Add(call, call.PlayerId, progress.Select(each => KeyValuePair.Create(each.Key, (long)each.Value)));
    }

    /// <summary>Chooses the one that stands in the player's profile; nothing for none.</summary>
    [CloudFunction("showAchievement")]
    static void Show(BackendCall call, string id) => Show(call, call.PlayerId, id);

    public static void Show(BackendCall call, string player, string id)
    {
        var book = Read(call, player);
        if (id.Length > 0 && !book.Reached.ContainsKey(id))
            throw new FunctionException("He hasn't reached it");
        call.Data.WriteState(player, Key, book with { Shown = id.Length > 0 ? id : null });
    }

    [AfterMatch]
    static void Count(BackendCall call, PlayedMatch match)
    {
        if (!match.Match.HasPrice)
            return;
        IEnumerable<KeyValuePair<AchievementGroup, long>> feats = match.Player.Feats ?? new Dictionary<AchievementGroup, long>();
        if (match.Player.IsWinner && match.Won > 0)
            feats = feats.Append(new(AchievementGroup.Capitalist, match.Won));
        Add(call, match.Id, feats);
    }

    /// <summary>The one that stands in somebody's profile; null when he has chosen none.</summary>
    public static AchievementDefinition? FindShown(BackendCall call, string player) =>
        Read(call, player).Shown is { } id ? Array.Find(All, each => each.Id == id) : null;

    static void Add(BackendCall call, string player, IEnumerable<KeyValuePair<AchievementGroup, long>> feats)
    {
        var book = Read(call, player);
        var (progress, reached) = (book.Progress.ToDictionary(), book.Reached.ToDictionary());
        foreach (var (group, value) in feats)
            progress[group] = progress.GetValueOrDefault(group) + value;
        book = book with { Progress = progress, Reached = reached };
        // Those that count the others come after them.
        foreach (var each in All.OrderBy(each => each.Group == AchievementGroup.Mercavia))
            if (book.Find(each) >= each.Goal)
                reached.TryAdd(each.Id, call.Now);
        call.Data.WriteState(player, Key, book);
    }

    static Book Read(BackendCall call, string player) => call.Data.ReadState<Book>(player, Key) ?? new([], []);

    /// <param name="Reached">When, by the achievement's id.</param>
    /// <param name="Shown">Id of the one in his profile.</param>
    sealed record Book(Dictionary<AchievementGroup, long> Progress, Dictionary<string, DateTime> Reached, string? Shown = null)
    {
        /// <summary>How far the player is with an achievement.</summary>
        public long Find(AchievementDefinition each) =>
            each.Group == AchievementGroup.Mercavia
                ? All.Count(other => other.Group != AchievementGroup.Mercavia && Reached.ContainsKey(other.Id))
                : Progress.GetValueOrDefault(each.Group);
    }
}

/// <param name="Id">Its name's key has it, too.</param>
/// <param name="Picture">The name of its emoji.</param>
[JsonCamelCase]
public sealed record AchievementDefinition(string Id, AchievementGroup Group, long Goal, string Picture);

/// <param name="Has">May be more than the goal.</param>
[JsonCamelCase]
public sealed record AchievementState(AchievementDefinition Achievement, long Has, bool IsReached);

/// <summary>All achievements in their order, and how far a player is.</summary>
/// <param name="Shown">Id of the one that stands in his profile.</param>
[JsonCamelCase]
public sealed record AchievementList(IReadOnlyList<AchievementState> All, string? Shown);
