using System.Net.Http.Headers;
using System.Text;

namespace Mercavia.Services;

/// <summary>Reaches the backend of a server program over HTTP. When the line breaks before the answer is here, it asks again.</summary>
/// <param name="findServer">Asked before each request: a server of this machine may have been started anew at another port.</param>
public sealed class HttpConnection(Func<CancellationToken, Task<Uri>> findServer) : IBackendConnection, IDisposable
{
    public const string Path = "backend/";

    /// <summary>Header that carries <see cref="BackendMessage.RequestId"/>.</summary>
    public const string RequestId = "Request-Id";

    const int Attempts = 3;

    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(200);

    /// <summary>For finding the server, asking it and hearing its answer.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    readonly HttpClient _http = new() { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = 32 << 20 };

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
                catch (Exception e) when (e is HttpRequestException or IOException && message.RequestId != null && attempt < Attempts)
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

    async Task<string> Ask(Uri server, BackendMessage message, CancellationToken cancel)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, new Uri(server, Path + message.Operation));
        request.Content = new StringContent(message.Body, Encoding.UTF8, "application/json");
        if (message.Ticket != null)
            request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", message.Ticket);
        if (message.RequestId != null)
            request.Headers.Add(RequestId, message.RequestId);
        using var response = await _http.SendAsync(request, cancel).ConfigureAwait(false);
        response.EnsureSuccessStatusCode();
        return await response.Content.ReadAsStringAsync(cancel).ConfigureAwait(false);
    }

    public void Dispose() => _http.Dispose();
}
