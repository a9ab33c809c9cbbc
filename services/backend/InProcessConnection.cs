namespace Mercavia.Services;

/// <summary>Reaches a backend in the same process, without a socket. Every request is answered before the call returns.</summary>
public sealed class InProcessConnection(BackendService service) : IBackendConnection
{
    public Task<string> Exchange(BackendMessage message, CancellationToken cancel) => Task.FromResult(service.Handle(message));
}
