/*
 * Sends calls over HTTP to a running server and checks that it caps the size and number of what
 * one client asks for. Ordinary calls go through BackendClient, while Post builds raw requests:
 * bodies without a valid ticket or, by SlowContent, bodies that stay unfinished. LimitWatch, which
 * sums up for the operator who met which limit, is tested by itself. The server is shared by the
 * tests, while the connections belong to one test each.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Text;

namespace Mercavia.Services.Tests;

/// <summary>What the server program lets one client ask for.</summary>
public sealed class ServerLimitTests(NetworkRoomTests.Server server) : IClassFixture<NetworkRoomTests.Server>, IDisposable
{
    readonly HttpConnection _connection = new(server.Address);
    /// <summary>
    /// Long enough that the body is held back until the server has answered the headers; by default
    /// the client would send it after a second.
    /// </summary>
    readonly HttpClient _http = new(new SocketsHttpHandler { Expect100ContinueTimeout = TimeSpan.FromMinutes(1) });

    static CancellationToken Cancel => TestContext.Current.CancellationToken;

    [Fact]
    public async Task Only_who_has_signed_in_may_send_much()
    {
        var player = await SignIn();
        var board = new UpdateUserData(new Dictionary<string, string?> { ["board"] = new('x', 900_000) });
        Assert.Null((await player.Send(board, Cancel)).Error);
        foreach (var ticket in new[] { null, "invented" })
        {
            using var answer = await Post(ticket, new StringContent(BackendJson.Write(board)), asksFirst: true);
            Assert.Equal(HttpStatusCode.RequestEntityTooLarge, answer.StatusCode);
        }
    }

    [Fact]
    public async Task Who_asks_for_too_much_at_once_is_told_to_ask_again_and_nobody_else_waits()
    {
        var (greedy, honest) = (await SignIn(), await SignIn());
        var end = new TaskCompletionSource();
        var limits = new ServerLimits();
        // These take all places, running and waiting, and keep them, since their bodies lack the
        // last byte until end is set.
        var unfinished = Enumerable
            .Range(0, limits.CallsAtOnce + limits.CallsWaiting)
            .Select(_ => Post(greedy.Ticket, new SlowContent("{}", end.Task)))
            .ToList();
        // While some are still on their way, he is answered, or waits in their place.
        BackendError? refusal = null;
        // A try without an answer in two seconds is left waiting and so holds a place itself,
        // which brings the refusal nearer.
        for (int attempt = 0; attempt < 1000 && refusal == null; attempt++)
        {
            var next = greedy.Send(new GetServerTime(), Cancel);
            if (await Task.WhenAny(next, Task.Delay(2000, Cancel)) == next)
                refusal = (await next).Error;
        }
        Assert.Equal(BackendErrorCode.Unavailable, refusal?.Code);
        Assert.Null((await honest.Send(new GetServerTime(), Cancel)).Error);

        end.SetResult();
        // Some may have been refused, too, and their lines broken.
        await Task.WhenAll(unfinished.Select(call => Task.WhenAny(call)));
        Assert.Null((await greedy.Send(new GetServerTime(), Cancel)).Error);
    }

    [Fact]
    public void The_operator_hears_once_who_wanted_most()
    {
        // P1 is noted once, P5 five times. The three highest are named and the other two counted.
        // Describing also empties the watch, so the second time gives null.
        var watch = new LimitWatch();
        for (int i = 1; i <= 5; i++)
        for (int times = 0; times < i; times++)
            watch.Note("CallsWaiting", $"P{i}");
        watch.Note("LinesPerAddress", "192.0.2.1");
        Assert.Equal("CallsWaiting: P5 5×, P4 4×, P3 3× and 2 others; LinesPerAddress: 192.0.2.1 1×", watch.Describe());
        Assert.Null(watch.Describe());
    }

    async Task<BackendClient> SignIn()
    {
        var client = new BackendClient(_connection);
        Assert.Null((await client.Send(new SignInWithCustomId($"{Guid.NewGuid()}", true), Cancel)).Error);
        return client;
    }

    /// <param name="asksFirst">Sends nothing that isn't wanted: the server hangs up on it, and its answer may be lost.</param>
    Task<HttpResponseMessage> Post(string? ticket, HttpContent content, bool asksFirst = false)
    {
        // The path is that of GetServerTime whatever the body holds, so a refusal can't come from
        // the call that the body was made for.
        var request = new HttpRequestMessage(HttpMethod.Post, new Uri(server.Address, HttpConnection.Path + nameof(GetServerTime)))
        {
            Content = content,
        };
        request.Headers.ExpectContinue = asksFirst;
        request.Headers.Authorization = ticket == null ? null : new AuthenticationHeaderValue("Bearer", ticket);
        return _http.SendAsync(request, Cancel);
    }

    public void Dispose()
    {
        _connection.Dispose();
        _http.Dispose();
    }

    /// <summary>Keeps its end back for a while.</summary>
    sealed class SlowContent(string text, Task end) : HttpContent
    {
        protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context)
        {
            await stream.WriteAsync(Encoding.UTF8.GetBytes(text[..1]), Cancel);
            await stream.FlushAsync(Cancel);
            await end;
            await stream.WriteAsync(Encoding.UTF8.GetBytes(text[1..]), Cancel);
        }

        /// <summary>
        /// Names the full length at the start, so the server knows that a byte is missing.
        /// Characters are counted as bytes, which holds for ASCII text like {}.
        /// </summary>
        protected override bool TryComputeLength(out long length)
        {
            length = text.Length;
            return true;
        }
    }
}
