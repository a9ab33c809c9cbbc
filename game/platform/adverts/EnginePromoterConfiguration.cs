namespace Vellumo.Advertising;

/// <summary>What a promoter of the engine's own would have to know. The engine has none.</summary>
public sealed record EnginePromoterConfiguration(string GameId, bool DebugMode, bool TestMode)
{
    /// <summary>Ids with their tags.</summary>
    public IReadOnlyList<(string Id, string Tag)> AdvertisementMap { get; init; } = [];

    public int? Timeout { get; init; }
}
