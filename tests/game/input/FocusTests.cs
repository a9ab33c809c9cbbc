using Mercavia.Engine;
using Mercavia.Tests.UI;

namespace Mercavia.Tests.Input;

public sealed class FocusTests : IDisposable
{
    readonly UIGame _ui = new();
    readonly PadPlayer _player;

    public FocusTests() => _player = new PadPlayer(_ui.World);

    public void Dispose() => _ui.Dispose();

    [Fact]
    public void The_focus_goes_into_a_new_window_and_back_when_it_closes()
    {
        _ui.Game.Do(() => _ui.Manager.ShowWindow(UIGame.Plain));
        _player.Wait(.5);
        var plain = _ui.View(UIGame.Plain);
        Assert.True(_player.Focus?.IsWithin(plain.Object), $"{_player.Focus}");
        _ui.Game.Do(() => _ui.Manager.ShowWindow(UIGame.Animated));
        _player.Wait(.5);
        Assert.True(_player.Focus?.IsWithin(_ui.View(UIGame.Animated).Object), $"{_player.Focus}");
        _player.Press(_player.Pad.East);
        _player.Wait(.5);
        Assert.True(_player.Focus?.IsWithin(plain.Object), $"{_player.Focus}");
    }

    [Fact]
    public void Where_only_pads_are_played_with_one_is_asked_for_until_it_comes()
    {
        bool IsAsked() => _ui.Manager.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog);
        _ui.Game.Do(() => _ = new GamepadInputObserver(_ui.Game.Context));
        Assert.False(IsAsked());
        _player.Unplug();
        Assert.True(IsAsked());
        _ui.Game.Do(() => _ui.Manager.CloseWindow(LogicAtomWindowLobby.WndModalDialog));
        _player.Wait(1);
        Assert.True(IsAsked());
        var other = new PadPlayer(_ui.World);
        other.Press("south");
        other.Press("south");
        other.Wait(1);
        Assert.False(IsAsked());
    }
}
