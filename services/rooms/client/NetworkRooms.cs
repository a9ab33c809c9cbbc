using System.Collections.Concurrent;
using System.Net.WebSockets;

namespace Mercavia.Services;

/// <summary>The realtime service of a server program.</summary>
/// <param name="findServer">Asked at each connection, as in <see cref="HttpConnection"/>.</param>
/// <param name="backend">Proves who the player is; he must be signed in there before he connects.</param>
public sealed class NetworkRooms(Func<CancellationToken, Task<Uri>> findServer, BackendClient backend) : IRooms
{
    public RoomClient CreateClient(string userId) => new(userId, () => new Link(findServer, backend.Ticket));

    sealed class Link : IRoomLink
    {
        static readonly TimeSpan ConnectLimit = TimeSpan.FromSeconds(20);

        readonly ConcurrentQueue<RoomMessage> _inbox = [];
        readonly ClientWebSocket _socket = new();
        readonly RoomLine _line;
        readonly CancellationTokenSource _giveUp = new(ConnectLimit);
        volatile object? _end;

        public Link(Func<CancellationToken, Task<Uri>> findServer, string? ticket)
        {
            _line = new RoomLine(_socket);
            _ = Task.Run(() => Run(findServer, ticket));
        }

        public DisconnectCause? End => (DisconnectCause?)_end;

        public int Waiting => _inbox.Count;

        public RoomMessage Receive() =>
            _inbox.TryDequeue(out var message) ? message : throw new InvalidOperationException("Nothing waits.");

        public void Send(RoomMessage message) => _line.Send(message);

        public void Close()
        {
            _end ??= DisconnectCause.ClientLogic;
            _line.HangUp();
        }

        public void Break() => _line.Break();

        async Task Run(Func<CancellationToken, Task<Uri>> findServer, string? ticket)
        {
            var end = DisconnectCause.ConnectFailed;
            try
            {
                var server = await findServer(_giveUp.Token).ConfigureAwait(false);
                _socket.Options.SetRequestHeader("Authorization", "Bearer " + ticket);
                _socket.Options.KeepAliveInterval = TimeSpan.FromSeconds(2);
                _socket.Options.KeepAliveTimeout = TimeSpan.FromSeconds(5);
                var address = new UriBuilder(new Uri(server, RoomHost.Path)) { Scheme = server.Scheme == "https" ? "wss" : "ws" };
                await _socket.ConnectAsync(address.Uri, _giveUp.Token).ConfigureAwait(false);
                end = await _line.Run((message, _) => _inbox.Enqueue(message), CancellationToken.None).ConfigureAwait(false)
                    ? DisconnectCause.ServerLogic
                    : DisconnectCause.ConnectionLost;
            }
            catch (Exception e) when (e is WebSocketException or IOException or OperationCanceledException) { }
            finally
            {
                _end ??= end;
                _socket.Dispose();
                _giveUp.Dispose();
            }
        }
    }
}
