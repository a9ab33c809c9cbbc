using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Dresses up the matches of tournaments and leagues: everybody there sees the same water, buildings and money.</summary>
public static class EventLooks
{
    /// <summary>What the game doesn't know by its name stays as it is.</summary>
    public static IGameViewConfig Dress(this IGameViewConfig config, World world, LeagueMapDefinition look)
    {
        var dressed = new ShallowGameViewConfig(config);
        if (world.Assets.Load<TournamentCustomizationConfig>("Configs/TournamentCustomizationConfig") is not { } names)
        {
            world.Log.Error("Tournament customization config is null");
            return dressed;
        }
        if (names.TryGetBackgroundId(look.Background, out string? background))
            dressed.EnforcedBackgroundId = background;
        else
            world.Log.Error("Failed to get background id for \"" + look.Background + "\"");
        if (names.TryGetBuildingsConfigPath(look.Buildings, out string? path))
            dressed.BuildingsConfig = world.Assets.Load<BuildingsDecorationsConfig>(path) ?? dressed.BuildingsConfig;
        else
            world.Log.Error("Failed to get buildings preset path for \"" + look.Buildings + "\"");
        if (names.TryGetMoneyConfigPath(look.Money, out path))
            dressed.MoneyConfig = world.Assets.Load<MoneyDecorationsConfig>(path) ?? dressed.MoneyConfig;
        else
            world.Log.Error("Failed to get money preset path for \"" + look.Money + "\"");
        return dressed;
    }
}
