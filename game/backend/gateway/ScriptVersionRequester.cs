using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Which revision of its cloud functions the backend is to run.</summary>
public readonly record struct CloudScriptSettings(CloudScriptRevisionOption Option, int? SpecificRevision = null)
{
    public static readonly CloudScriptSettings Latest = new(CloudScriptRevisionOption.Latest);
    public static readonly CloudScriptSettings Live = new(CloudScriptRevisionOption.Live);

    public static CloudScriptSettings Specific(int revision) => new(CloudScriptRevisionOption.Specific, revision);
}

/// <summary>The revisions as the backend tells them, by version of the game.</summary>
sealed class CloudScriptsDefinition
{
    [JsonProperty("default")]
    public int? Default { get; set; }

    [JsonProperty("versions")]
    public Dictionary<string, int> Versions { get; set; } = [];
}

/// <summary>Chooses the revision once, for all calls of this run: the configuration's, else the one that belongs to this version.</summary>
sealed class ScriptVersionRequester(IContext context) : Entity(context)
{
    Task<CloudScriptSettings>? _loadCloudScriptRevisionTask;

    public Task<CloudScriptSettings> GetCloudScriptRevisionAsync() => _loadCloudScriptRevisionTask ??= Load();

    Task<CloudScriptSettings> Load()
    {
        switch (Config)
        {
            case { CloudScriptRevisionOption: CloudScriptRevisionOption.Live }:
                return Task.FromResult(CloudScriptSettings.Live);
            case { CloudScriptRevisionOption: CloudScriptRevisionOption.Latest }:
                return Task.FromResult(CloudScriptSettings.Latest);
            case { CloudScriptRevision: { } revision }:
                return Task.FromResult(CloudScriptSettings.Specific(revision));
            case { CloudScriptRevisionOption: CloudScriptRevisionOption.Specific }:
                Log.Error("specific cloud script revision option selected but revision is not specified");
                break;
        }
        return Ask();
    }

    async Task<CloudScriptSettings> Ask()
    {
        string key = TitleDataKeys.Config.CloudScripts;
        var answer = new TaskCompletionSource<CloudScriptSettings>();
        new RequestTitleDataCommand<CloudScriptsDefinition>(Context, key)
            .OnSuccess(definition =>
            {
                if (definition == null)
                    Log.Error(
                        $"{ConsoleHeaders.CloudScript} => FAILED TO GET REVISION BY KEY: {key}. CHECK TITLE DATA CONTAINS THIS FIELD"
                    );
                answer.SetResult(Choose(definition));
            })
            .OnFailure(() => answer.SetResult(CloudScriptSettings.Live))
            .Execute();
        var chosen = await answer.Task;
        Log.Info($"{ConsoleHeaders.CloudScript} => {chosen.Option} {chosen.SpecificRevision}");
        return chosen;
    }

    CloudScriptSettings Choose(CloudScriptsDefinition? definition) =>
        definition == null ? CloudScriptSettings.Live
        : definition.Versions.TryGetValue(VersionNumberProvider.ApplicationVersion, out int own) ? CloudScriptSettings.Specific(own)
        : definition.Default is { } revision ? CloudScriptSettings.Specific(revision)
        : CloudScriptSettings.Live;
}
