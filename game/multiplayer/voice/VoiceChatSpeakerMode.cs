namespace Mercavia;

/// <summary>Whom the player hears and talks to.</summary>
public enum VoiceChatSpeakerMode
{
    Disabled = 0,

    /// <summary>His partner, in a match of two against two.</summary>
    Team = 1,

    /// <summary>Everybody, in a match of two against two.</summary>
    All = 2,

    /// <summary>Everybody, in any other match.</summary>
    Enabled = 3,
}
