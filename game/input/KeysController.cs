using Mercavia.Engine;

namespace Mercavia;

/// <summary>The keys of the game, as the player has bound them.</summary>
public sealed class KeysController : IDisposable
{
    readonly StringVariable _rebinds = new("INPUT_REBINDS", "{}");
    readonly ActionSet _input;

    public KeysController(World world)
    {
        _input = KeysInput.Create(world);
        world.Log.Info("#input load rebind overrides: " + _rebinds.Value);
        _input.LoadOverrides(_rebinds.Value);
        KeyController Key(string map, string action) => new(_input[map][action]);
        VoiceChat = new VoiceChatKeys(Key("VoiceChat", "PushToTalk"), Key("VoiceChat", "Mute"));
        Debug = new DebugKeys(Key("Debug", "Cheats"));
        Global = new GlobalKeys(Key("Global", "Back"));
    }

    public VoiceChatKeys VoiceChat { get; }

    public DebugKeys Debug { get; }

    public GlobalKeys Global { get; }

    /// <summary>Keeps what the player bound anew.</summary>
    public void SaveBindings()
    {
        _rebinds.Value = _input.SaveOverrides();
        _input.World.Log.Info("#input save rebind overrides: " + _rebinds.Value);
    }

    public void Dispose() => _input.Dispose();
}

/// <summary>The only keys that can be bound anew.</summary>
public sealed record VoiceChatKeys(KeyController PushToTalk, KeyController Mute);

/// <summary>Keys for developers.</summary>
public sealed record DebugKeys(KeyController Cheats);

/// <summary>Keys that work everywhere.</summary>
public sealed record GlobalKeys(KeyController Back);
