using System.Net.Http.Headers;
using System.Text;

namespace Mercavia.Services;

/// <summary>Reaches the backend of a server program over HTTP.</summary>
/// <param name="findServer">Asked before each request: a server of this machine may have been started anew at another port.</param>
public sealed class HttpConnection(Func<CancellationToken, Task<Uri>> findServer) : IBackendConnection, IDisposable
{
    public const string Path = "backend/";

    /// <summary>For finding the server, asking it and hearing its answer.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    readonly HttpClient _http = new() { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = 32 << 20 };

    public HttpConnection(Uri server)
        : this(_ => Task.FromResult(server)) { }

    public async Task<string> Exchange(string operation, string? ticket, string body, CancellationToken cancel)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        limit.CancelAfter(Patience);
        try
        {
            return await Ask(operation, ticket, body, limit.Token).ConfigureAwait(false);
        }
        catch (OperationCanceledException) when (limit.IsCancellationRequested && !cancel.IsCancellationRequested)
        {
            throw new TimeoutException("The server doesn't answer.");
        }
    }

    async Task<string> Ask(string operation, string? ticket, string body, CancellationToken cancel)
    {
        var server = await findServer(cancel).ConfigureAwait(false);
        using var request = new HttpRequestMessage(HttpMethod.Post, new Uri(server, Path + operation));
        request.Content = new StringContent(body, Encoding.UTF8, "application/json");
        if (ticket != null)
            request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", ticket);
        using var response = await _http.SendAsync(request, cancel).ConfigureAwait(false);
        response.EnsureSuccessStatusCode();
        return await response.Content.ReadAsStringAsync(cancel).ConfigureAwait(false);
    }

    public void Dispose() => _http.Dispose();
}
