using Mercavia.Services;

namespace Mercavia;

/// <summary>The boards on which tournaments and leagues are played, by the names that these give them.</summary>
public sealed class TournamentCustomMapsProvider : Entity
{
    readonly List<Creation> _mapInfos = [];
    Dictionary<string, string> _mapIds = [];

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

    public IReadOnlyList<Creation> MapItems => _mapInfos;

    public string? GetMapIdByName(string mapName) => _mapIds.GetValueOrDefault(mapName);

    /// <summary>What the catalogue says of a board.</summary>
    public Creation? GetItemInfoByName(string mapName) => GetMapIdByName(mapName) is { } id ? _mapInfos.Find(map => map.Id == id) : null;

    /// <summary>Lets this game know a board under a name before the backend gives it one.</summary>
    public async void AddMapLocally(string mapName, string mapId)
    {
        _mapIds[mapName] = mapId;
        await Fetch([mapId]);
    }

    /// <summary>A board is no more. The backend's own list follows in time.</summary>
    public void DeleteMapLocally(string mapId)
    {
        if (_mapIds.FirstOrDefault(map => map.Value == mapId).Key is { } name)
            _mapIds.Remove(name);
        _mapInfos.RemoveAll(map => map.Id == mapId);
    }

    async void Initialize(Dictionary<string, string> mapIds)
    {
        _mapIds = mapIds;
        await Fetch(mapIds.Values);
        IsInitialized = true;
    }

    async Task Fetch(IEnumerable<string> mapIds)
    {
        var answers = await Task.WhenAll(mapIds.Select(UserGeneratedContentProvider.Get));
        foreach (var answer in answers.Where(answer => !answer.IsSuccess))
            Log.Error($"Failed to get tournament map info: {answer.Error}");
        _mapInfos.AddRange(answers.Select(answer => answer.Value?.Creation).OfType<Creation>());
    }
}
