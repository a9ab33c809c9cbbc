namespace Mercavia;

/// <summary>Takes them from the configuration, the build and the definitions.</summary>
public sealed class VersionNumberProvider(IContext context) : Entity(context), IVersionNumberProvider
{
    public string ApplicationVersion => Config.Version;

    public string MultiplayerVersion { get; private set; } = MatchVersion.Current;

    // The compiler derives it from the assembly's content.
    public string BuildVersion { get; } = typeof(VersionNumberProvider).Module.ModuleVersionId.ToString()[..8].ToUpperInvariant();

    public void RequestMultiplayerVersion(Action<string>? handler)
    {
        if (Defs?.Multiplayer.GetValueOrDefault(ApplicationVersion) is { } version)
            MultiplayerVersion = version;
        Log.Info("#matchmaking using key: " + MultiplayerVersion);
        handler?.Invoke(MultiplayerVersion);
    }
}
