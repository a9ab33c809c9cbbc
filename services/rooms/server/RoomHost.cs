using System.Net.WebSockets;

namespace Mercavia.Services;

/// <summary>The realtime service for clients that come over a network.</summary>
public sealed class RoomHost : IDisposable
{
    public const string Path = "rooms";

    readonly RoomServer _server = new(TimeProvider.System);
    readonly Timer _timer;

    public RoomHost() => _timer = new Timer(_ => _server.Update(), null, 50, 50);

    /// <summary>Serves one client until its line is dead.</summary>
    /// <param name="userId">Who the client has proved to be.</param>
    public async Task Serve(WebSocket socket, string userId, CancellationToken cancel)
    {
        var line = new RoomLine(socket);
        var allowance = new Allowance();
        var isOut = false;
        var peer = _server.Connect(letter => line.Send(letter.Bytes), line.HangUp);
        try
        {
            await line.Run(
                    (message, length) =>
                    {
                        isOut |= message is EnterRegion enter && enter.UserId != userId || !allowance.Take(length);
                        if (isOut)
                            line.HangUp();
                        else
                            _server.Receive(peer, message);
                    },
                    cancel
                )
                .ConfigureAwait(false);
        }
        finally
        {
            _server.Disconnect(peer);
        }
    }

    public void Dispose() => _timer.Dispose();
}
