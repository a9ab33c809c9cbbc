namespace Mercavia.Services;

/// <summary>Carries requests of a <see cref="BackendClient"/> to the backend. Throws when it can't; the client makes results of it.</summary>
public interface IBackendConnection
{
    /// <param name="operation">Name of the request's record.</param>
    /// <param name="ticket">What the sign-in handed out, or null before it.</param>
    /// <param name="body">The request as JSON.</param>
    Task<string> Exchange(string operation, string? ticket, string body, CancellationToken cancel);
}
