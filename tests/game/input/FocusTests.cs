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
}
