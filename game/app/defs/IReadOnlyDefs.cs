namespace Mercavia;

/// <summary>What the backend lays down for this run. Parts that it doesn't tell are null, empty or zero.</summary>
public interface IReadOnlyDefs
{
    VersionsDefinition? Versions { get; }

    /// <summary>That of the server. Null when it doesn't mind.</summary>
    string? MatchVersion { get; }

    /// <summary>Bots of the server sit down with who waits alone for a match for chips.</summary>
    bool HasResidents { get; }

    /// <summary>How many times as fast as life the server lets matches go by.</summary>
    int Pace { get; }

    DateTimeOffset PacedSince { get; }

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
