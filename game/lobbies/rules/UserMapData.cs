using Mercavia.Engine;

namespace Mercavia;

/// <summary>A board with its rules and its cards. The rules can be changed without harm to anybody else's.</summary>
public sealed record UserMapData(MapConfig MapConfig, RulesConfig RulesConfig, CardsConfig CardsConfig)
{
    /// <summary>What a room plays.</summary>
    public static UserMapData Of(World world, GameModeSettings mode)
    {
        var content = MatchContentLoader.Load(world, mode);
        var rules = content.Rules.CreateCopy();
        rules.DefaultGameModeSettings = new DefaultGameModeSettings(mode.ModeTwoWithTwo, mode.TimeMode, mode.GadgetsMode);
        return new UserMapData(content.Map, rules, content.Cards);
    }
}
