/*
 * Joins a league's id and its definition from the backend with the matches begun in it.
 * LeaguesService makes new objects whenever definitions come, so the list of matches then starts
 * empty.
 */
using Mercavia.Services;

namespace Mercavia;

/// <inheritdoc cref="ILeague"/>
public sealed class League(string id, LeagueDefinition definition) : ILeague
{
    readonly List<DateTime> _playedGames = [];

    public string ID => id;

    public int Bet => definition.Bet;

    public int Prize => Bet * 2;

    /// <summary>
    /// The first statistic counts; an empty list gives null, a league without a ranking.
    /// </summary>
    public string? Leaderboard => definition.Leaderboards.FirstOrDefault();

    public string IterationID => definition.IterationId;

    public GadgetsCountDefinition Gadgets { get; } = new(definition.MaxGadgets, definition.FreeGadgets);

    public LeagueMapDefinition Map => definition.Map;

    public DateTime EndDate => definition.EndDate;

    public TimeSpan MatchDuration => TimeSpan.FromMinutes(definition.MatchDuration);

    public IReadOnlyList<LeagueRewardDefinition> Rewards => definition.Rewards;

    public IReadOnlyList<DateTime> PlayedGames => _playedGames;

    public void AddPlayedGame(DateTime date) => _playedGames.Add(date);
}
