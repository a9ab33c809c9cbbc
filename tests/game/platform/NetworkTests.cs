/*
 * Checks how the game finds out whether there is a network. One test sets ExternalNetworkAccessor
 * on a real loopback port that is silent at first and answers later. The other puts a switchable
 * Plug into a running game and watches the modal dialog come and go.
 */
using System.Net;
using System.Net.Sockets;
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
    public void A_network_leads_somewhere_while_one_of_the_named_hosts_answers()
    {
        int port;
        // Port 0 lets the system choose a free port. The listener is closed again, so nobody
        // answers there until the HttpListener takes the same number.
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            port = ((IPEndPoint)free.LocalEndpoint).Port;
        }
        using var game = new TestGame();
        INativeNetworkAccessor network = null!;
        game.Do(() =>
        {
            // The first entry can't be reached at all, so the accessor has to get past it to the
            // second.
            game.Context.AddSingle(() => new Config { PingAddresses = ["no address", $"http://127.0.0.1:{port}/"] });
            network = new ExternalNetworkAccessor(game.Context);
        });
        // True before any host has answered, so the false awaited next can come only from failed
        // attempts.
        Assert.True(network.IsNetworkAvaliable);
        Assert.True(SpinWait.SpinUntil(() => LiveUntil(false), TimeSpan.FromSeconds(20)));
        using var host = new HttpListener();
        host.Prefixes.Add($"http://127.0.0.1:{port}/");
        host.Start();
        _ = Answer();
        Assert.True(SpinWait.SpinUntil(() => LiveUntil(true), TimeSpan.FromSeconds(20)));

        // Who was answered too late asks again.
        async Task Answer()
        {
            while (host.IsListening)
                (await host.GetContextAsync()).Response.Close();
        }

        // Steps the game at each poll, so that its time moves on while the real requests are under
        // way.
        bool LiveUntil(bool isAvailable)
        {
            game.Step();
            return network.IsNetworkAvaliable == isAvailable;
        }
    }

    [Fact]
    public void A_player_in_the_menu_learns_that_his_machine_has_no_network_until_it_has()
    {
        using var backend = new BackendService();
        using var run = new GameRun(new InProcessConnection(backend));
        run.Until(() => run.IsReady);
        var plug = new Plug();
        run.Context.Add<INativeNetworkAccessor>(() => plug);
        // The second round proves that the dialog opens again after it has been closed. Thirty
        // steps of .1 give the game three seconds to notice each change.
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
