namespace Mercavia;

/// <summary>Takes them from the configuration, the assembly and the definitions.</summary>
public sealed class VersionNumberProvider : Entity, IVersionNumberProvider
{
    public VersionNumberProvider(IContext context)
        : base(context) => MultiplayerVersion = ApplicationVersion;

    public string ApplicationVersion => Config.Version;

    public string MultiplayerVersion { get; private set; }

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
