namespace Mercavia.Services;

/// <summary>
/// Whom each player has met in his leagues this week. Two who have met twice don't find each other any more until it ends; if they sit down together
/// all the same, they play for their stakes alone. Nor do many newcomers count for who is none, or a crowd in one place. So nobody rises by what his
/// friends, or other accounts of his own, lose to him.
/// </summary>
static class LeagueRivals
{
    const string Key = "LeagueRivals";

    /// <summary>Key of the player's data under which the game finds whom to pass over.</summary>
    const string DataKey = "LeaguesExcludedPlayers";

    const int Players = 2,
        MeetingsAWeek = 2,
        NewcomersAWeek = 3;

    /// <summary>
    /// In the tournament of a week. Where few people play, the same ones meet often, so there it's more; but for who is no newcomer, only so many of
    /// their seats count. Of his rivals at a table at least so many have to be others.
    /// </summary>
    const int TournamentMeetings = 6,
        TournamentNewcomers = TournamentMeetings * 3,
        FewestOthers = 2;

    /// <summary>So many rivals who sit in the same place always count in a week: a family, and who visits it.</summary>
    const int FewestOfHome = 10;

    const string Tournament = "tournament";

    /// <summary>Counts a match that begins, if it's one of a league. Its host only says that it's meant to be one.</summary>
    /// <returns>Null when it's none, else <see cref="NotedMatch.Unranked"/>.</returns>
    public static IReadOnlyList<string>? Meet(BackendCall call, NotedMatch match)
    {
        if (Leagues.Find(match.Stake) is not { } league || match.Players is not { Count: Players } players)
            return null;
        if (players.Any(player => Read(call, player).Count(league, FindOther(match, player)) >= MeetingsAWeek))
            return null;
        List<string> unranked = [];
        // A resident remembers nobody: who has met him does.
        foreach (string player in players.Where(player => Residents.Find(player) == null))
        {
            string other = FindOther(match, player);
            // In a young club all are newcomers: among themselves they rise like everybody.
            bool isEasy = MatchTally.IsNewcomer(call, other) && !MatchTally.IsNewcomer(call, player);
            var met = Read(call, player);
            var visited = Visit(call, met, other);
            if (isEasy && met.Newcomers >= NewcomersAWeek || visited == null)
                unranked.Add(player);
            call.Data.WriteState(player, Key, (visited ?? met).Add(league, other, isEasy));
        }
        return unranked;
    }

    /// <summary>Counts a match of the tournament for one of its players. False when it brings him no more, as he knows his rivals too well.</summary>
    /// <param name="fled">Rivals who didn't play. Newcomers among them take no place from those who stay.</param>
    public static bool MeetAtTournament(BackendCall call, string player, NotedMatch match, IReadOnlySet<string> fled)
    {
        var met = Read(call, player);
        bool isNewcomer = MatchTally.IsNewcomer(call, player);
        int others = 0;
        foreach (string rival in match.Players.Where(rival => rival != player))
        {
            bool isEasy = !isNewcomer && MatchTally.IsNewcomer(call, rival),
                hasFled = isEasy && fled.Contains(rival);
            int newcomers = hasFled ? met.Fled : met.TournamentNewcomers;
            var visited = Visit(call, met, rival);
            if (visited != null && met.Count(Tournament, rival) < TournamentMeetings && (!isEasy || newcomers < TournamentNewcomers))
                others++;
            if (Residents.Find(rival) == null)
                met = (visited ?? met).Add(Tournament, rival) with
                {
                    TournamentNewcomers = met.TournamentNewcomers + (isEasy && !hasFled ? 1 : 0),
                    Fled = met.Fled + (hasFled ? 1 : 0),
                };
        }
        bool counts = others >= FewestOthers;
        call.Data.WriteState(player, Key, counts ? met : met with { Idle = match.Id });
        return counts;
    }

    /// <summary>Whether his last match in the tournament was one that brought a player nothing for that reason.</summary>
    public static bool WasIdle(BackendCall call, string player, NotedMatch match) => Read(call, player).Idle == match.Id;

    /// <summary>A match was deserted: a newcomer who only looked in keeps no other's place among those who count.</summary>
    public static void Forgive(BackendCall call, NotedMatch match)
    {
        foreach (string player in match.Players.Where(player => MatchTally.IsNewcomer(call, FindOther(match, player))))
            if (call.Data.ReadState<Meetings>(player, Key) is { Newcomers: > 0 } met)
                call.Data.WriteState(player, Key, met with { Newcomers = met.Newcomers - 1 });
    }

    /// <summary>
    /// Notes that a player has met somebody where that one sits. Null when he has met so many others there this week that they may all be one person:
    /// how many people have one address is for the operator to say.
    /// </summary>
    static Meetings? Visit(BackendCall call, Meetings met, string rival) =>
        Homes.Find(call, rival) is not { } home ? met
        : met.Of(home).ContainsKey(rival) || met.Of(home).Count < Math.Max(FewestOfHome, call.Settings.SignUpsPerHour / 2)
            ? met.Add(home, rival)
        : null;

    /// <summary>Whether a player has met more people where this rival sits than count in a week.</summary>
    public static bool IsOfCrowd(BackendCall call, string player, string rival)
    {
        if (Homes.Find(call, rival) == null)
            return false;
        var visited = Visit(call, Read(call, player), rival);
        if (visited != null)
            call.Data.WriteState(player, Key, visited);
        return visited == null;
    }

    static string FindOther(NotedMatch match, string player) => match.Players[player == match.Players[0] ? 1 : 0];

    /// <summary>The value of a key of the player's data as JSON; null when it's another one.</summary>
    public static string? FindData(BackendCall call, string player, string key)
    {
        if (key != DataKey)
            return null;
        var met = Read(call, player);
        return BackendJson.Write(
            LeagueDefinition.All.Select(league => new LeagueExcludedPlayersData(
                league.Key,
                $"week {met.Week}",
                league.Value.Bet,
                [.. met.Of(league.Key).Where(rival => rival.Value >= MeetingsAWeek).Select(rival => rival.Key)]
            ))
        );
    }

    /// <summary>Forgets whom the player met in weeks that are over.</summary>
    [CloudFunction("SyncLeaguesCurrentIterations")]
    static void Tidy(BackendCall call)
    {
        if (call.Data.ReadState<Meetings>(call.PlayerId, Key) is { } met && call.IsNew(Period.Week, met.Week))
            call.Data.WriteState(call.PlayerId, Key, null);
    }

    /// <summary>From everybody in a league's match that has begun. It counts by itself; who plays none is told so.</summary>
    [CloudFunction("trackLeagueGame")]
    static void Track(BackendCall call, string league)
    {
        var book = new MatchBook(call);
        if (
            book.FindLast(call.PlayerId) is not { } id
            || book.Find(id)?.Match is not { IsLeague: true } match
            || Leagues.Find(match.Stake) != league
        )
            throw new FunctionException("The player is in no match of this league");
    }

    static Meetings Read(BackendCall call, string player) =>
        call.Data.ReadState<Meetings>(player, Key) is { } met && !call.IsNew(Period.Week, met.Week)
            ? met
            : new Meetings(call.Today(Period.Week), []);

    /// <param name="Rivals">How often he has met whom, by league and by home.</param>
    /// <param name="Newcomers">How often it was one, in all leagues.</param>
    /// <param name="TournamentNewcomers">The same in the tournament.</param>
    /// <param name="Fled">How many others of them ran away.</param>
    /// <param name="Idle">The last match of the tournament that didn't count for him.</param>
    sealed record Meetings(
        int Week,
        Dictionary<string, Dictionary<string, int>> Rivals,
        int Newcomers = 0,
        int TournamentNewcomers = 0,
        int Fled = 0,
        string? Idle = null
    )
    {
        public Dictionary<string, int> Of(string league) => Rivals.GetValueOrDefault(league) ?? [];

        public int Count(string league, string rival) => Of(league).GetValueOrDefault(rival);

        public Meetings Add(string league, string rival, bool isNewcomer = false) =>
            this with
            {
                Newcomers = Newcomers + (isNewcomer ? 1 : 0),
                Rivals = new(Rivals) { [league] = new(Of(league)) { [rival] = Count(league, rival) + 1 } },
            };
    }
}

/// <summary>Whom a player can't meet in a league for a while.</summary>
[JsonCamelCase]
public sealed record LeagueExcludedPlayersData(
    string LeagueId,
    string IterationId,
    [property: System.Text.Json.Serialization.JsonPropertyName("betValue")] int Bet,
    [property: System.Text.Json.Serialization.JsonPropertyName("excludedPlayersIds")] IReadOnlyList<string> ExcludedPlayers
);
