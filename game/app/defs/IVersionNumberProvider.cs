namespace Mercavia;

/// <summary>The versions of this game.</summary>
public interface IVersionNumberProvider
{
    string ApplicationVersion { get; }

    /// <summary>Only players with the same one meet.</summary>
    string MultiplayerVersion { get; }

    /// <summary>Eight characters that tell one build from another.</summary>
    string BuildVersion { get; }

    /// <summary>Looks up in the backend's definitions under which version this one meets others.</summary>
    void RequestMultiplayerVersion(Action<string>? handler);
}
