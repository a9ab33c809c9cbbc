/*
 * Builds the game's keys over one ActionSet and carries the player's overrides between that set
 * and a StringVariable. The constructor loads them, SaveBindings writes them back, and Dispose
 * saves once more before it disposes the set.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <inheritdoc cref="IKeysController"/>
public sealed class KeysController : IKeysController
{
    readonly StringVariable _rebinds = new("INPUT_REBINDS", "{}");
    readonly ActionSet _input;
    bool _disposed;

    public KeysController(World world)
    {
        _input = KeysInput.Create(world);
        world.Log.Info("#input load rebind overrides: " + _rebinds.Value);
        _input.LoadOverrides(_rebinds.Value);
        // Used only after LoadOverrides, because a KeyController copies the path of its binding
        // when it is made.
        KeyController Key(string map, string action) => new(_input[map][action]);
        VoiceChat = new VoiceChatKeys(Key("VoiceChat", "PushToTalk"), Key("VoiceChat", "Mute"));
        Debug = new DebugKeys(Key("Debug", "Cheats"));
        Global = new GlobalKeys(Key("Global", "Back"));
    }

    public VoiceChatKeys VoiceChat { get; }

    public DebugKeys Debug { get; }

    public GlobalKeys Global { get; }

    public void SaveBindings()
    {
        _rebinds.Value = _input.SaveOverrides();
        _input.World.Log.Info("#input save rebind overrides: " + _rebinds.Value);
    }

    public void Dispose()
    {
        if (_disposed)
            return;
        // Set first, so that a second call neither saves from a disposed set nor disposes it
        // again.
        _disposed = true;
        _input.World.Log.Info("#input dispose of KeysController");
        SaveBindings();
        _input.Dispose();
    }
}
