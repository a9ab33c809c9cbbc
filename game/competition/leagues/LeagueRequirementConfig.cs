using Mercavia.Engine;

namespace Mercavia;

public interface ILeagueSetting
{
    /// <summary>The chips from which on a player belongs to the league.</summary>
    int ChipsRequirement { get; }

    int Bet { get; }
}

/// <summary>The leagues by chips, from the lowest.</summary>
public interface ILeagueRequirementConfig
{
    IReadOnlyList<ILeagueSetting> LeagueSettingsArray { get; }
}

public sealed class LeagueRequirementConfig : Asset, ILeagueRequirementConfig
{
    sealed record LeagueSetting(int ChipsRequirement, int Bet) : ILeagueSetting;

    readonly List<LeagueSetting> _leagueSettingsArray = [];

    public IReadOnlyList<ILeagueSetting> LeagueSettingsArray => _leagueSettingsArray;
}

public static class LeagueRequirementConfigExtensions
{
    /// <summary>Place of the player's league; the lowest takes everybody. -1 when there are no leagues.</summary>
    public static int GetLeagueByChips(this ILeagueRequirementConfig config, int currentChips)
    {
        var leagues = config.LeagueSettingsArray;
        int league = leagues.Count - 1;
        while (league > 0 && leagues[league].ChipsRequirement > currentChips)
            league--;
        return league;
    }
}
