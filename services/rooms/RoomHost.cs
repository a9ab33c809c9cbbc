/*
 * Hosts the one RoomServer that all network clients share and runs a RoomLine for each of them.
 * Received messages, connects, disconnects and the 100 ms timer that expires seats and rooms all
 * go through Locked, since RoomServer has no lock of its own. What the server sends under the lock
 * only enters the line's outbox, so a slow client doesn't hold up the others.
 */
using System.Net.WebSockets;

namespace Mercavia.Services;

/// <summary>The realtime service for clients that come over a network.</summary>
public sealed class RoomHost : IDisposable
{
    public const string Path = "rooms";

    readonly RoomServer _server = new(TimeProvider.System);
    readonly Timer _timer;

    public RoomHost() => _timer = new Timer(_ => Locked(_server.Update), null, 100, 100);

    /// <summary>Serves one client until its line is dead.</summary>
    /// <param name="userId">Who the client has proved to be.</param>
    public async Task Serve(WebSocket socket, string userId, CancellationToken cancel)
    {
        var line = new RoomLine(socket);
        RoomPeer? peer = null;
        Locked(() => peer = _server.Connect(line.Send, line.HangUp));
        try
        {
            await line.Run(
                    message =>
                        Locked(() =>
                        {
                            if (message is EnterRegion enter && enter.UserId != userId)
                                line.HangUp();
                            else
                                _server.Receive(peer!, message);
                        }),
                    cancel
                )
                .ConfigureAwait(false);
        }
        finally
        {
            // Runs however the line ended; for a peer that the server has already dropped it does
            // nothing.
            Locked(() => _server.Disconnect(peer!));
        }
    }

    void Locked(Action action)
    {
        lock (_server)
            action();
    }

    public void Dispose() => _timer.Dispose();
}
