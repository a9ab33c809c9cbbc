using Mercavia.Services;
using R3;

namespace Mercavia;

/// <summary>The leagues that a player can choose from.</summary>
public interface ILeaguesService
{
    /// <summary>They were told anew: there may be others, and another week.</summary>
    event Action? Changed;

    /// <summary>By id, from the lowest stake. Empty until they're known.</summary>
    IReadOnlyDictionary<string, League> Leagues { get; }

    /// <summary>The one that he plays in; null until they're known.</summary>
    ReadOnlyReactiveProperty<ILeague?> SelectedLeague { get; }

    ILeagueExcludingPlayersService ExcludingPlayers { get; }

    ILeagueTasksService Tasks { get; }

    /// <summary>Chooses another one, also for the next time.</summary>
    void Select(string leagueID);

    /// <summary>The league to which a match belongs, whatever is chosen meanwhile. Null for any other match.</summary>
    ILeague? Find(GameModeSettings match);

    /// <summary>A match of a league has begun.</summary>
    void TrackLeagueGame(string leagueID);
}

/// <summary>A league in the present week.</summary>
public interface ILeague
{
    string ID { get; }

    /// <summary>In chips.</summary>
    int Bet { get; }

    /// <summary>What the winner of a match gets, his own stake included.</summary>
    int Prize { get; }

    /// <summary>The statistic by which its players are ranked; null for none.</summary>
    string? Leaderboard { get; }

    /// <summary>Names the week.</summary>
    string IterationID { get; }

    /// <summary>The boosters that each player may use in a match.</summary>
    GadgetsCountDefinition Gadgets { get; }

    LeagueMapDefinition Map { get; }

    /// <summary>In UTC.</summary>
    DateTime EndDate { get; }

    TimeSpan MatchDuration { get; }

    /// <summary>By place.</summary>
    IReadOnlyList<LeagueRewardDefinition> Rewards { get; }

    /// <summary>When the player began matches here since the leagues were told last, in UTC.</summary>
    IReadOnlyList<DateTime> PlayedGames { get; }
}
