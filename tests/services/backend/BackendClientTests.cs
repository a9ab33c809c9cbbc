namespace Mercavia.Services.Tests;

public class BackendClientTests
{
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
        Assert.Equal(expected != BackendErrorCode.Unavailable, result.Error.IsTransport);
    }

    [Fact]
    public async Task A_slow_request_can_be_cancelled()
    {
        using var cancel = new CancellationTokenSource();
        var client = new BackendClient(
            new Line(async () =>
            {
                await Task.Delay(Timeout.Infinite, cancel.Token);
                return "";
            })
        );
        var waiting = client.Send(new GetServerTime(), cancel.Token);
        Assert.False(waiting.IsCompleted);
        cancel.Cancel();
        Assert.Equal(BackendErrorCode.Cancelled, (await waiting).Error?.Code);
    }

    sealed class Line(Func<Task<string>> answer) : IBackendConnection
    {
        public Task<string> Exchange(BackendMessage message, CancellationToken cancel) => answer();
    }
}
