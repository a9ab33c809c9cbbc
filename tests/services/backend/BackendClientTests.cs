/*
 * Checks that BackendClient hands trouble on its connection back as a result with an error code,
 * so that awaiting Send doesn't throw. One test goes through real sockets, to a loopback listener
 * that drops its callers. The others put Line in place of the network, whose delegate gives the
 * reply, fails or waits.
 */
using System.Net;
using System.Net.Sockets;

namespace Mercavia.Services.Tests;

public class BackendClientTests
{
    /// <summary>A few of so many break at the moment when they are made, of which the runtime tells in its own way.</summary>
    [Fact]
    public async Task A_line_that_breaks_at_once_is_told_like_any_other()
    {
        // Port 0 lets the system pick a free one, which LocalEndpoint tells once Start has run.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        using var connection = new HttpConnection(new Uri($"http://{server.LocalEndpoint}"));
        var client = new BackendClient(connection);
        // Close(0) aborts the connection without lingering, so the caller meets a reset. The loop
        // ends when the listener is disposed and accepting throws.
        _ = Task.Run(async () =>
        {
            while (true)
                (await server.AcceptSocketAsync()).Close(0);
        });
        // WhenAll would rethrow if one of the 400 threw, so this also proves that none did.
        var results = await Task.WhenAll(Enumerable.Range(0, 400).Select(_ => client.Send(new GetServerTime())));
        Assert.All(results, result => Assert.Equal(BackendErrorCode.Unreachable, result.Error?.Code));
    }

    [Theory]
    [InlineData("<html>Welcome to the hotel's network</html>", BackendErrorCode.NotUnderstood)]
    [InlineData("{}", BackendErrorCode.NotUnderstood)]
    [InlineData("""{"Value":"yesterday"}""", BackendErrorCode.NotUnderstood)]
    [InlineData("""{"Error":{"Code":1123,"Message":"Closed"}}""", BackendErrorCode.Unavailable)]
    [InlineData(null, BackendErrorCode.Unreachable)]
    public async Task Trouble_comes_back_as_a_result(string? reply, BackendErrorCode expected)
    {
        var client = new BackendClient(
            new Line(() =>
                reply == null ? Task.FromException<string>(new HttpRequestException("Connection refused")) : Task.FromResult(reply)
            )
        );
        var result = await client.Send(new GetServerTime(), TestContext.Current.CancellationToken);
        Assert.False(result.IsSuccess);
        Assert.Equal(expected, result.Error.Code);
        // Code 1123 is the backend's own answer, so it isn't a transport error; a reply that can't
        // be read counts as one.
        Assert.Equal(expected != BackendErrorCode.Unavailable, result.Error.IsTransport);
    }

    [Fact]
    public async Task A_slow_request_can_be_cancelled()
    {
        using var cancel = new CancellationTokenSource();
        var client = new BackendClient(
            new Line(async () =>
            {
                // Line drops the token it is handed, so the delegate has to watch the source's
                // token itself.
                await Task.Delay(Timeout.Infinite, cancel.Token);
                return "";
            })
        );
        var waiting = client.Send(new GetServerTime(), cancel.Token);
        // Still pending here, so it's the cancelling that ends it.
        Assert.False(waiting.IsCompleted);
        cancel.Cancel();
        Assert.Equal(BackendErrorCode.Cancelled, (await waiting).Error?.Code);
    }

    sealed class Line(Func<Task<string>> answer) : IBackendConnection
    {
        public Task<string> Exchange(BackendMessage message, CancellationToken cancel) => answer();
    }
}
