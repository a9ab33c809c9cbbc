namespace Mercavia;

/// <summary>The keys of the game, as the player has bound them.</summary>
public interface IKeysController : IDisposable
{
    VoiceChatKeys VoiceChat { get; }

    DebugKeys Debug { get; }

    GlobalKeys Global { get; }

    /// <summary>Keeps what the player bound anew.</summary>
    void SaveBindings();
}

/// <summary>The only keys that can be bound anew.</summary>
public sealed record VoiceChatKeys(IKeyController PushToTalk, IKeyController Mute);

/// <summary>Keys for developers.</summary>
public sealed record DebugKeys(IKeyController Cheats);

/// <summary>Keys that work everywhere.</summary>
public sealed record GlobalKeys(IKeyController Back);
