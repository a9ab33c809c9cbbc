using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>
/// Whom each player has met in his leagues this week. Two who have met <see cref="Leagues.MeetingsAWeek"/> times don't find each other there any more
/// until it ends: so nobody rises by what a few other accounts of his own lose to him.
/// </summary>
static class LeagueRivals
{
    const string Key = "LeagueRivals";

    /// <summary>Key of the player's data under which the game finds whom to pass over.</summary>
    const string DataKey = "LeaguesExcludedPlayers";

    /// <summary>Counts a match that begins. False when it's none of a league: its host only says so, or the two have met too often.</summary>
    public static bool Meet(BackendCall call, NotedMatch match)
    {
        if (Leagues.Find(match.Stake) == null || match.Players is not [var one, var other])
            return false;
        // Residents can be met as often as somebody likes.
        if (Residents.Find(one) != null || Residents.Find(other) != null)
            return true;
        if (Read(call, one).Often.Contains(other))
            return false;
        Note(call, one, other);
        Note(call, other, one);
        return true;
    }

    static void Note(BackendCall call, string player, string rival)
    {
        var met = Read(call, player);
        met.Rivals[rival] = met.Rivals.GetValueOrDefault(rival) + 1;
        call.Data.WriteState(player, Key, met);
    }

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
                [.. met.Often]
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

    /// <param name="Rivals">How often he has met whom, in all leagues together.</param>
    sealed record Meetings(int Week, Dictionary<string, int> Rivals)
    {
        /// <summary>Whom he meets no more.</summary>
        [JsonIgnore]
        public IEnumerable<string> Often => Rivals.Where(rival => rival.Value >= Leagues.MeetingsAWeek).Select(rival => rival.Key);
    }
}

/// <summary>Whom a player can't meet in a league for a while.</summary>
[JsonCamelCase]
public sealed record LeagueExcludedPlayersData(
    string LeagueId,
    string IterationId,
    [property: JsonPropertyName("betValue")] int Bet,
    [property: JsonPropertyName("excludedPlayersIds")] IReadOnlyList<string> ExcludedPlayers
);
