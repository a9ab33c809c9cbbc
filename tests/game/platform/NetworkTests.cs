using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Platform;

public class NetworkTests
{
    sealed class Plug : INativeNetworkAccessor
    {
        public bool IsNetworkAvaliable { get; set; } = true;
    }

    [Fact]
    public void A_player_in_the_menu_learns_that_his_machine_has_no_network_until_it_has()
    {
        using var backend = new BackendService();
        using var run = new GameRun(new InProcessConnection(backend));
        run.Until(() => run.IsReady);
        var plug = new Plug();
        run.Context.Add<INativeNetworkAccessor>(() => plug);
        for (int i = 0; i < 2; i++)
            foreach (bool isOn in new[] { false, true })
            {
                plug.IsNetworkAvaliable = isOn;
                for (int frame = 0; frame < 30; frame++)
                    run.World.Step(.1);
                Assert.Equal(!isOn, run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog));
            }
    }
}
