using Mercavia.Services;

namespace Mercavia;

/// <summary>The boards on which tournaments and leagues are played, by the names that these give them.</summary>
public sealed class TournamentCustomMapsProvider : Entity
{
    IReadOnlyDictionary<string, string> _mapIds = new Dictionary<string, string>();

    public TournamentCustomMapsProvider(IContext context)
        : base(context) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetTournamentMapData.MakeSeveralAttempts()
                .OnSuccess(Initialize)
                .OnFailure(error =>
                {
                    Log.Error("#tournaments no boards are known: " + error);
                    IsInitialized = true;
                })
        );

    /// <summary>All has been asked for; what couldn't be had is missing.</summary>
    public bool IsInitialized { get; private set; }

    public IReadOnlyList<Creation> MapItems { get; private set; } = [];

    public string? GetMapIdByName(string mapName) => _mapIds.GetValueOrDefault(mapName);

    async void Initialize(Dictionary<string, string> mapIds)
    {
        _mapIds = mapIds;
        var answers = await Task.WhenAll(mapIds.Values.Select(UserGeneratedContentProvider.Get));
        foreach (var answer in answers.Where(answer => !answer.IsSuccess))
            Log.Error($"Failed to get tournament map info: {answer.Error}");
        MapItems = [.. answers.Select(answer => answer.Value?.Creation).OfType<Creation>()];
        IsInitialized = true;
    }
}
