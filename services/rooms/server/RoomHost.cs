using System.Net.WebSockets;

namespace Mercavia.Services;

/// <summary>The realtime service for clients that come over a network.</summary>
/// <param name="time">By whose clock decisions are stamped and seats expire; null for the machine's.</param>
public sealed class RoomHost(TimeProvider? time = null) : IDisposable
{
    public const string Path = "rooms";

    readonly RoomServer _server = new(time ?? TimeProvider.System);
    Timer? _timer;

    /// <inheritdoc cref="RoomServer.MatchClosed"/>
    public event Action<NotedMatch, MatchLog>? MatchClosed
    {
        add => _server.MatchClosed += value;
        remove => _server.MatchClosed -= value;
    }

    /// <summary>Begins to do what falls due as time goes by.</summary>
    public void Start() => _timer ??= new Timer(_ => _server.Update(), null, 50, 50);

    /// <inheritdoc cref="RoomServer.FindMatch"/>
    public (NotedMatch Match, MatchLog Log)? FindMatch(string userId) => _server.FindMatch(userId);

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

    public void Dispose() => _timer?.Dispose();
}
