using System.Diagnostics.CodeAnalysis;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What the names mean with which the backend dresses up a tournament or a league.</summary>
public interface ITournamentCustomizationConfig
{
    /// <param name="backgroundId">Item of the background.</param>
    bool TryGetBackgroundId(string backgroundName, [NotNullWhen(true)] out string? backgroundId);

    /// <param name="configPath">Of a <see cref="BuildingsDecorationsConfig"/>.</param>
    bool TryGetBuildingsConfigPath(string buildingsPresetName, [NotNullWhen(true)] out string? configPath);

    /// <param name="configPath">Of a <see cref="MoneyDecorationsConfig"/>.</param>
    bool TryGetMoneyConfigPath(string moneyPresetName, [NotNullWhen(true)] out string? configPath);
}

public sealed class TournamentCustomizationConfig : Asset, ITournamentCustomizationConfig
{
    readonly Dictionary<string, string> _backgroundMap = new();
    readonly Dictionary<string, string> _buildingsMap = new();
    readonly Dictionary<string, string> _moneyMap = new();

    public bool TryGetBackgroundId(string backgroundName, [NotNullWhen(true)] out string? backgroundId) =>
        _backgroundMap.TryGetValue(backgroundName, out backgroundId);

    public bool TryGetBuildingsConfigPath(string buildingsPresetName, [NotNullWhen(true)] out string? configPath) =>
        _buildingsMap.TryGetValue(buildingsPresetName, out configPath);

    public bool TryGetMoneyConfigPath(string moneyPresetName, [NotNullWhen(true)] out string? configPath) =>
        _moneyMap.TryGetValue(moneyPresetName, out configPath);
}
