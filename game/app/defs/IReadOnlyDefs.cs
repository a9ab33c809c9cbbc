namespace Mercavia;

/// <summary>What the backend lays down for this run. Parts that it doesn't tell are null, empty or zero.</summary>
public interface IReadOnlyDefs
{
    VersionsDefinition? Versions { get; }

    /// <summary>That of the server. Null when it doesn't mind.</summary>
    string? MatchVersion { get; }

    Links? Links { get; }

    RateWindowDefinition? RateWindow { get; }

    IReadOnlyList<Modification> GameModifications { get; }

    /// <summary>Pause between two notes that the player is here.</summary>
    TimeSpan OnlineStateCheckInterval { get; }

    /// <summary>How long an interrupted match waits for its player.</summary>
    TimeSpan ReconnectionTimeInterval { get; }

    int DailyPassLength { get; }

    /// <summary>By application version: the version under which it meets others.</summary>
    IReadOnlyDictionary<string, string> Multiplayer { get; }

    VoiceChatDefinition? VoiceChat { get; }
}
