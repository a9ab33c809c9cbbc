using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;

namespace Mercavia.Services;

/// <summary>Reaches the backend of a server program over HTTP. When the line breaks before the answer is here, it asks again.</summary>
/// <param name="findServer">Asked before each request: a server of this machine may have been started anew at another port.</param>
public sealed class HttpConnection(Func<CancellationToken, Task<Uri>> findServer) : IBackendConnection, IDisposable
{
    public const string Path = "backend/";

    /// <summary>Header that carries <see cref="BackendMessage.RequestId"/>.</summary>
    public const string RequestId = "Request-Id";

    /// <summary>Header that carries <see cref="BackendMessage.Region"/>.</summary>
    public const string Region = "Region";

    /// <summary>Those on a broken line take two seconds: a server that is replaced is back by then.</summary>
    const int Attempts = 5,
        RefusedAttempts = 3;

    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(200);

    /// <summary>For finding the server, asking it and hearing its answer.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    /// <summary>Of an answer, in bytes. The longest that a game needs has some hundred thousand.</summary>
    const int MostAnswered = 4 << 20;

    // By itself it would leave the ticket behind.
    readonly HttpClient _http = new(new SocketsHttpHandler { AllowAutoRedirect = false })
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = MostAnswered,
    };

    /// <summary>Who has been named as a region's server, and may see tickets.</summary>
    volatile IReadOnlyCollection<Uri> _named = [];

    public HttpConnection(Uri server)
        : this(_ => Task.FromResult(server)) { }

    public async Task<string> Exchange(BackendMessage message, CancellationToken cancel)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        limit.CancelAfter(Patience);
        try
        {
            for (var attempt = 1; ; attempt++)
            {
                var server = await findServer(limit.Token).ConfigureAwait(false);
                try
                {
                    return await Ask(server, message, limit.Token).ConfigureAwait(false);
                }
                catch (HttpRequestException e) when (e.StatusCode == HttpStatusCode.TooManyRequests)
                {
                    // Nothing of it was done.
                    if (attempt >= RefusedAttempts)
                        return BackendService.Unavailable;
                    await Task.Delay(attempt * Pause, limit.Token).ConfigureAwait(false);
                }
                catch (Exception e) when (e is HttpRequestException or IOException && MaySendAgain(message, e) && attempt < Attempts)
                {
                    await Task.Delay(attempt * Pause, limit.Token).ConfigureAwait(false);
                }
            }
        }
        catch (OperationCanceledException) when (limit.IsCancellationRequested && !cancel.IsCancellationRequested)
        {
            throw new TimeoutException("The server doesn't answer.");
        }
    }

    /// <summary>It's done once by its id, or hasn't been sent at all.</summary>
    static bool MaySendAgain(BackendMessage message, Exception e) =>
        message.RequestId != null || e is HttpRequestException { HttpRequestError: HttpRequestError.ConnectionError };

    async Task<string> Ask(Uri server, BackendMessage message, CancellationToken cancel)
    {
        using var answer = await Send(server, message, cancel).ConfigureAwait(false);
        if (answer is not { StatusCode: HttpStatusCode.TemporaryRedirect, Headers.Location: { IsAbsoluteUri: true } address })
            return await Read(answer, cancel).ConfigureAwait(false);
        // Whoever stands on the way could send the ticket anywhere.
        if (Find(address) is not { } other)
        {
            _named = await ReadServers(server, message.Ticket, cancel).ConfigureAwait(false);
            other = Find(address) ?? throw new HttpRequestException($"{address} is no server of a region.");
        }
        using var second = await Send(other, message, cancel).ConfigureAwait(false);
        return await Read(second, cancel).ConfigureAwait(false);
    }

    Uri? Find(Uri address) => _named.FirstOrDefault(server => server.IsBaseOf(address));

    async Task<IReadOnlyCollection<Uri>> ReadServers(Uri server, string? ticket, CancellationToken cancel)
    {
        var question = new BackendMessage(nameof(GetTitleData), BackendJson.Write(new GetTitleData([RoomRegions.TitleKey])), ticket);
        using var answer = await Send(server, question, cancel).ConfigureAwait(false);
        var reply = BackendJson.Read<BackendReply>(await Read(answer, cancel).ConfigureAwait(false));
        return reply.Value is JsonElement data ? RoomRegions.Read(data.Deserialize<Dictionary<string, string>>()!).Values : [];
    }

    async Task<HttpResponseMessage> Send(Uri server, BackendMessage message, CancellationToken cancel)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, new Uri(server, Path + message.Operation));
        request.Content = new StringContent(message.Body, Encoding.UTF8, "application/json");
        if (message.Ticket != null)
            request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", message.Ticket);
        if (message.RequestId != null)
            request.Headers.Add(RequestId, message.RequestId);
        if (message.Region != null)
            request.Headers.Add(Region, message.Region);
        try
        {
            return await _http.SendAsync(request, cancel).ConfigureAwait(false);
        }
        catch (SocketException e)
        {
            // So a line ends that breaks at the very moment when it's there.
            throw new HttpRequestException(HttpRequestError.ConnectionError, e.Message, e);
        }
    }

    static Task<string> Read(HttpResponseMessage answer, CancellationToken cancel) =>
        answer.EnsureSuccessStatusCode().Content.ReadAsStringAsync(cancel);

    public void Dispose() => _http.Dispose();
}
