/*
 * Runs the demands of RoomTests against a server started as a process of its own, and adds tests
 * of signing in and of the limit for one address. The fixture Server is shared by the tests of the
 * class. Each client talks to it through a Relay, whose sockets Cut closes to imitate a broken
 * line. Time is real here, so waiting means sleeping.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Mercavia.Services.Tests;

/// <summary>The same demands on clients that reach the real server program, each over a line that can be cut.</summary>
public sealed class NetworkRoomTests(NetworkRoomTests.Server server) : RoomTests, IClassFixture<NetworkRoomTests.Server>
{
    /// <summary>
    /// Kept by the name given to CreateClient. Cut looks them up by NickName, so the two must
    /// agree.
    /// </summary>
    readonly Dictionary<string, Relay> _relays = [];

    /// <summary>
    /// Signing in goes straight to the server, and only the rooms are reached through the relay. A
    /// cut therefore breaks the line to the rooms and leaves the backend's alone. The client is
    /// created with the id that the server has given, not with the name.
    /// </summary>
    protected override RoomClient CreateClient(string name)
    {
        var relay = _relays[name] = new Relay(server.Address.Port);
        var backend = new BackendClient(new HttpConnection(server.Address));
        var player = backend.Send(new SignInWithCustomId(Guid.NewGuid().ToString(), true)).GetAwaiter().GetResult();
        Assert.True(player.IsSuccess, player.Error?.ToString());
        var address = new Uri($"http://127.0.0.1:{relay.Port}");
        return new NetworkRooms(_ => Task.FromResult(address), backend).CreateClient(player.Value.PlayerId);
    }

    protected override string Version => MatchVersion.Current;

    protected override void Cut(RoomClient client) => _relays[client.NickName].Cut();

    protected override void Wait(int milliseconds) => Thread.Sleep(milliseconds);

    protected override void Yield() => Thread.Sleep(2);

    [Fact]
    public async Task Nobody_enters_under_another_players_name()
    {
        var cancel = TestContext.Current.CancellationToken;
        var backend = new BackendClient(new HttpConnection(server.Address));
        // Tried first without signing in and then with a valid account of one's own. Neither may
        // enter as SOMEBODYELSE.
        foreach (var isSignedIn in new[] { false, true })
        {
            if (isSignedIn)
                Assert.True((await backend.Send(new SignInWithCustomId("a long and secret text", true), cancel)).IsSuccess);
            using var client = new NetworkRooms(_ => Task.FromResult(server.Address), backend).CreateClient("SOMEBODYELSE");
            DisconnectCause? cause = null;
            client.Disconnected += reason => cause = reason;
            client.Connect("eu", Version);
            // The client has to be pumped while waiting, as Disconnected may be raised only from
            // there.
            Assert.True(
                SpinWait.SpinUntil(
                    () =>
                    {
                        client.Pump();
                        return cause != null;
                    },
                    60_000
                )
            );
            Assert.Equal(DisconnectCause.ConnectFailed, cause);
        }
    }

    /// <param name="written">By the caller himself, before the proxy has added his address.</param>
    [Theory, InlineData("127.0.0.1, ", 100), InlineData("\", ", 0)]
    public async Task Behind_a_proxy_nobody_gets_round_the_limits_of_his_address(string written, int most)
    {
        using var behind = new Server("--proxy", "127.0.0.1", "--address", $"127.0.0.1:{FindPort()}");
        using var http = new HttpClient();
        http.DefaultRequestHeaders.TryAddWithoutValidation("X-Forwarded-For", $"{written}10.5.5.5");
        int accounts = 0;
        // Five more than the limit of 100. Each has a new id, so none finds an account made
        // before.
        for (int i = 0; i < 105; i++)
        {
            using var body = new StringContent($$"""{"CustomId":"{{Guid.NewGuid()}}","CreateAccount":true}""");
            using var answer = await http.PostAsync(
                new Uri(behind.Address, "/backend/SignInWithCustomId"),
                body,
                TestContext.Current.CancellationToken
            );
            accounts += (await answer.Content.ReadAsStringAsync(TestContext.Current.CancellationToken)).Contains("Ticket") ? 1 : 0;
        }
        Assert.Equal(most, accounts);
    }

    /// <summary>
    /// Port 0 lets the system choose. The socket is closed on return, so that the server can take
    /// the port.
    /// </summary>
    static int FindPort()
    {
        using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return ((IPEndPoint)socket.LocalEndPoint!).Port;
    }

    public override void Dispose()
    {
        base.Dispose();
        foreach (var relay in _relays.Values)
            relay.Dispose();
    }

    /// <summary>One server program for all tests of the class.</summary>
    public sealed class Server : IDisposable
    {
        readonly string _folder = Directory.CreateTempSubdirectory("mercavia-").FullName;
        readonly Process _process;

        /// <summary>
        /// The class fixture is made by this constructor, as xUnit gives it no options. The other
        /// one is for tests that need their own.
        /// </summary>
        public Server()
            : this("--linger", "60") { }

        internal Server(params string[] options)
        {
            _process = Process.Start(
                "dotnet",
                [Path.Combine(AppContext.BaseDirectory, "Mercavia.Server.dll"), "--data", _folder, .. options]
            );
            ServerNote? note = null;
            // The server leaves a note with its address in the data folder once it runs, so no
            // port has to be agreed on beforehand.
            Assert.True(SpinWait.SpinUntil(() => (note = ServerNote.Read(_folder)) != null, 60_000));
            Address = note!.Address;
        }

        public Uri Address { get; }

        public void Dispose()
        {
            _process.Kill();
            // Kill doesn't wait. The folder can be deleted only when the process no longer holds
            // its files.
            _process.WaitForExit();
            _process.Dispose();
            Directory.Delete(_folder, true);
        }
    }

    /// <summary>Passes bytes on to the server until the line is cut.</summary>
    sealed class Relay : IDisposable
    {
        readonly TcpListener _listener = new(IPAddress.Loopback, 0);
        /// <summary>
        /// Both ends of each connection. Guarded by a lock on itself, since Accept adds to it while
        /// a test may cut.
        /// </summary>
        readonly List<TcpClient> _ends = [];

        public Relay(int target)
        {
            _listener.Start();
            // Not awaited: it goes on until the listener is disposed, which ends it through the
            // caught exceptions.
            _ = Accept(target);
        }

        public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

        async Task Accept(int target)
        {
            try
            {
                while (true)
                {
                    var near = await _listener.AcceptTcpClientAsync();
                    var far = new TcpClient();
                    await far.ConnectAsync(IPAddress.Loopback, target);
                    lock (_ends)
                        _ends.AddRange([near, far]);
                    // One copy for each direction, both running on while the next connection is
                    // awaited.
                    _ = Copy(near, far);
                    _ = Copy(far, near);
                }
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
        }

        static async Task Copy(TcpClient from, TcpClient to)
        {
            try
            {
                await from.GetStream().CopyToAsync(to.GetStream());
                // Passes on that the sender has finished, while the other direction stays open.
                to.Client.Shutdown(SocketShutdown.Send);
            }
            catch (Exception e) when (e is IOException or SocketException or ObjectDisposedException or InvalidOperationException) { }
        }

        /// <summary>
        /// The listener goes on, so a client can come back through the same port after the cut.
        /// </summary>
        public void Cut()
        {
            lock (_ends)
            {
                foreach (var end in _ends)
                    end.Close();
                _ends.Clear();
            }
        }

        public void Dispose()
        {
            // The listener goes first, so that no new connection is taken while the old ones are
            // closed.
            _listener.Dispose();
            Cut();
        }
    }
}
