namespace Mercavia.Services;

/// <summary>Carries requests of a <see cref="BackendClient"/> to the backend. Throws when it can't; the client makes results of it.</summary>
public interface IBackendConnection
{
    Task<string> Exchange(BackendMessage message, CancellationToken cancel);
}
