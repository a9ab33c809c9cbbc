/*
 * Sends GET and POST requests through one shared client and turns each outcome into an HttpResult.
 * Both public methods only fill in arguments for Send, which checks the address, applies the time
 * limit, sends, and maps the failures it catches to status 0 with a message. IsUnsent marks
 * failures that came before the request went out.
 */
using System.Net.Http.Headers;
using System.Net.Sockets;

namespace Mercavia.Engine;

/// <summary>Plain requests to the web. Nothing throws; awaited on the world's thread, the answer arrives there.</summary>
public sealed class Http : IDisposable
{
    /// <summary>
    /// 32 &lt;&lt; 20 is 33,554,432 bytes; a longer answer fails the request and comes back as
    /// status 0.
    /// </summary>
    readonly HttpClient _client = new() { MaxResponseContentBufferSize = 32 << 20 };

    public Task<HttpResult> Get(string address, TimeSpan? timeout = null, CancellationToken stop = default) =>
        Send(HttpMethod.Get, address, null, null, timeout, stop);

    public Task<HttpResult> Post(
        string address,
        byte[] body,
        IReadOnlyDictionary<string, string>? headers = null,
        TimeSpan? timeout = null,
        CancellationToken stop = default
    ) => Send(HttpMethod.Post, address, body, headers, timeout, stop);

    async Task<HttpResult> Send(
        HttpMethod method,
        string address,
        byte[]? body,
        IReadOnlyDictionary<string, string>? headers,
        TimeSpan? timeout,
        CancellationToken stop
    )
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            return new HttpResult(0, [], $"\"{address}\" is no web address.") { IsUnsent = true };
        // Cancels on whichever comes first, the caller's token or the time limit.
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(stop);
        limit.CancelAfter(timeout ?? TimeSpan.FromSeconds(30));
        try
        {
            using var request = new HttpRequestMessage(method, uri);
            if (body != null)
            {
                request.Content = new ByteArrayContent(body);
                request.Content.Headers.ContentType = new MediaTypeHeaderValue("application/octet-stream");
            }
            // Content headers such as Content-Type are refused by the request's own collection, so
            // they go to the body's. Removing first lets the caller's value replace
            // application/octet-stream; without a body they are dropped.
            foreach (var (name, value) in headers ?? new Dictionary<string, string>())
                if (!request.Headers.TryAddWithoutValidation(name, value))
                {
                    request.Content?.Headers.Remove(name);
                    request.Content?.Headers.TryAddWithoutValidation(name, value);
                }
            using var response = await _client.SendAsync(request, limit.Token);
            // A 404 or 500 also lands here, with its body and a null error.
            return new HttpResult((int)response.StatusCode, await response.Content.ReadAsByteArrayAsync(limit.Token), null);
        }
        catch (OperationCanceledException)
        {
            // Both causes raise the same exception; only the caller's token tells them apart.
            return new HttpResult(0, [], stop.IsCancellationRequested ? "Stopped." : "No answer in time.");
        }
        catch (Exception e) when (e is HttpRequestException or SocketException or IOException or ObjectDisposedException)
        {
            // Stays false when the connection broke later, since the server may already have acted
            // on the request.
            bool isUnsent =
                e is SocketException
                || e
                    is HttpRequestException
                    {
                        HttpRequestError: HttpRequestError.NameResolutionError
                            or HttpRequestError.ConnectionError
                            or HttpRequestError.SecureConnectionError
                    };
            return new HttpResult(0, [], e.Message) { IsUnsent = isUnsent };
        }
    }

    public void Dispose() => _client.Dispose();
}
