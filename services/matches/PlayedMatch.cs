using System.Reflection;

namespace Mercavia.Services;

/// <summary>
/// Makes a static method hear of every match that has ended, once for each of its people, with the call and the <see cref="PlayedMatch"/>. What a
/// match brings is counted there, never by a client's word.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class AfterMatchAttribute : Attribute;

/// <summary>A match that has ended, for one of the people who played there.</summary>
/// <param name="Player">What he did.</param>
/// <param name="Place">From 0 for the best.</param>
/// <param name="Won">Chips that he took from the others; below 0 for what he lost.</param>
/// <param name="Began">What is the player's own, such as tasks and cups, counts for the day and the month in which the match began.</param>
/// <param name="Rated">By this time it counts for leaderboards, whose prizes wait for no match for ever: see <see cref="MatchBook.Entry.Rated"/>.</param>
sealed record PlayedMatch(NotedMatch Match, MatchResult Result, MatchPlayer Player, int Place, int Won, DateTime Began, DateTime Rated)
{
    static readonly Action<BackendCall, PlayedMatch>[] Listeners =
    [
        .. typeof(PlayedMatch)
            .Assembly.GetTypes()
            .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.Public))
            .Where(method => method.IsDefined(typeof(AfterMatchAttribute)))
            .Select(method => method.CreateDelegate<Action<BackendCall, PlayedMatch>>()),
    ];

    /// <summary>His account.</summary>
    public string Id => Player.PlayerId!;

    /// <summary>He has won chips at most: too little was played by him, or by the others.</summary>
    public bool IsUncounted { get; private init; }

    /// <summary>Somebody won, and he was there until then, or his bot was.</summary>
    public bool IsFinished => Result.WinType != null && !Player.HasLeft;

    /// <summary>The league in which it was played, or null.</summary>
    public string? League => Match.IsLeague ? Leagues.Find(Match.Stake) : null;

    /// <summary>What a match is worth to one of those who were there, beside the stake.</summary>
    /// <param name="place">His.</param>
    public static PlayedMatch Of(MatchBook.Entry entry, int place)
    {
        var (match, result) = (entry.Match, entry.Result!);
        var player = result.Players[place];
        int won = player.PlayerId == null ? 0 : entry.Rewards!.GetValueOrDefault(player.PlayerId) - match.Stake;
        bool isCounted = !result.IsDeserted && player.HasPlayed,
            hasWon = player.IsWinner;
        if (!isCounted)
        {
            // Those who didn't play have lost, like everybody who leaves. For the others it's as if nobody had won.
            bool hasLost = !player.HasPlayed && !player.IsWinner;
            result = hasLost ? result : result with { WinType = null };
            player = player with { IsWinner = false, HasLeft = hasLost, Deeds = null, Feats = null };
        }
        return new(match, result, player, place, won, entry.Began, entry.Rated) { IsUncounted = hasWon && !isCounted };
    }

    public static void Tell(BackendCall call, MatchBook.Entry entry)
    {
        var (match, result) = (entry.Match, entry.Result!);
        for (int place = 0; place < result.Players.Count; place++)
            // Who sat there without a stake earns nothing. Who deleted his account meanwhile has nothing to add to, and residents need nothing.
            if (
                result.Players[place].PlayerId is { } id
                && match.Players.Contains(id)
                && call.Accounts.Profile(id) != null
                && Residents.Find(id) == null
            )
                foreach (var listener in Listeners)
                    listener(call, Of(entry, place));
    }
}
