using Mercavia.Engine;

namespace Mercavia;

/// <summary>A board with its rules and its cards. The rules can be changed without harm to anybody else's.</summary>
public sealed record UserMapData(MapConfig MapConfig, RulesConfig RulesConfig, CardsConfig CardsConfig)
{
    /// <summary>Where it is stored; null for one that never was.</summary>
    public string? Id { get; set; }

    /// <summary>The file that it was read from, or written to last.</summary>
    public string? File { get; set; }

    /// <summary>The file that was to be the next one, while nobody has answered whether it is.</summary>
    public string? Unanswered { get; set; }

    /// <summary>One of the game's own boards.</summary>
    public static UserMapData Of(World world, IMapDefinition map)
    {
        var resources = new MapResourcesProcessor(world);
        return new UserMapData(
            resources.LoadMapConfig(map.Map)!,
            resources.LoadRulesConfig(map.Rules)!,
            resources.LoadCardsConfig(map.Cards)!
        );
    }

    /// <summary>What a room plays.</summary>
    public static UserMapData Of(World world, GameModeSettings mode)
    {
        var content = MatchContentLoader.Load(world, mode);
        var rules = content.Rules.CreateCopy();
        rules.DefaultGameModeSettings = new DefaultGameModeSettings(mode.ModeTwoWithTwo, mode.TimeMode, mode.GadgetsMode);
        return new UserMapData(content.Map, rules, content.Cards);
    }

    /// <summary>Another one that can be changed without changing this.</summary>
    public UserMapData CreateCopy() =>
        new(MapConfig.CreateCopy(), RulesConfig.CreateCopy(), CardsConfig.CreateCopy())
        {
            Id = Id,
            File = File,
            Unanswered = Unanswered,
        };
}
