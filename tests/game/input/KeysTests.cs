/*
 * Checks how push-to-talk and mute can be given other keys in a running game: which keys a rebind
 * takes, which of its two callbacks runs, and what is kept in the preferences. Open builds a
 * controller on the shared _game, and Press works its keyboard. Subscriptions and callbacks write
 * into _seen, so the Assert.Equal on that list checks order as well as content, and a word told
 * once too often makes it fail.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia.Tests.Input;

public sealed class KeysTests : IDisposable
{
    readonly TestGame _game = new();
    readonly List<string> _seen = [];

    public void Dispose() => _game.Dispose();

    KeysController Open()
    {
        KeysController? keys = null;
        _game.Do(() => keys = new KeysController(_game.World));
        return keys!;
    }

    void Press(Key key)
    {
        // A step follows both the press and the release; without the first, the game would run no
        // step in which the key is held.
        _game.World.Input.Keyboard[key].Set(true);
        _game.Step();
        _game.World.Input.Keyboard[key].Set(false);
        _game.Step();
    }

    [Fact]
    public void A_key_answers_while_it_is_on_to_the_control_that_the_player_chose()
    {
        var keys = Open();
        var talk = keys.VoiceChat.PushToTalk;
        talk.Started.Subscribe(_ => _seen.Add("talk"));
        talk.Cancelled.Subscribe(_ => _seen.Add("quiet"));
        talk.Path.Subscribe(_seen.Add);
        // Comes before Enable, so it must add nothing to _seen; the first talk and quiet stem from
        // the T after it.
        Press(Key.T);
        talk.Enable();
        Press(Key.T);
        _game.Do(() => talk.Rebind(() => _seen.Add("bound"), () => _seen.Add("cancelled")));
        // These can't be chosen, so it waits on.
        Press(Key.Enter);
        Press(Key.LeftMeta);
        Press(Key.Y);
        Press(Key.T);
        Press(Key.Y);
        Assert.Equal(["keyboard/t", "talk", "quiet", "keyboard/y", "bound", "talk", "quiet"], _seen);
        _game.Do(keys.SaveBindings);
        // A second controller on the same world shows Y, so the binding was read back from what
        // SaveBindings stored.
        Assert.Equal("Y", Open().VoiceChat.PushToTalk.ToDisplayString());
        Assert.Contains("VoiceChat/PushToTalk", _game.World.Preferences.GetString("INPUT_REBINDS"));
    }

    [Fact]
    public void A_control_of_the_same_group_is_refused_and_the_key_is_on_afterwards()
    {
        var (talk, mute) = Open().VoiceChat;
        _game.Do(() => talk.Rebind(() => _seen.Add("bound"), () => _seen.Add("refused")));
        // M belongs to mute, so the rebind ends with its second callback and T stays.
        Press(Key.M);
        Assert.Equal("T", talk.ToDisplayString());
        talk.Performed.Subscribe(_ => _seen.Add("talk"));
        Press(Key.T);
        _game.Do(() => talk.Rebind(() => _seen.Add("bound"), () => _seen.Add("cancelled")));
        Press(Key.Escape);
        _game.Do(() => talk.Rebind(() => _seen.Add("bound"), () => _seen.Add("left")));
        var pad = new Gamepad(1, "Pad");
        _game.Do(() => _game.World.Input.Connect(pad));
        // What leads through the game can't be chosen, and what leads back only ends the choice.
        foreach (var button in new[] { pad.South, pad.Down, pad.East })
        {
            button.Set(true);
            _game.Step();
            button.Set(false);
            _game.Step();
        }
        _game.Do(() => mute.Rebind(() => _seen.Add("mute"), null));
        Press(Key.F2);
        mute.Reset();
        Assert.Equal(["refused", "talk", "cancelled", "left", "mute"], _seen);
        Assert.Equal("M", mute.ToDisplayString());
    }
}
