namespace Mercavia.Services.Tests;

/// <summary>Carries every request to the backend, but loses some before they arrive and some answers on their way back.</summary>
public sealed class LossyLine(BackendService service, Random random) : IBackendConnection
{
    public bool IsLossy { get; set; }

    public Task<string> Exchange(BackendMessage message, CancellationToken cancel)
    {
        var luck = IsLossy ? random.Next(4) : 3;
        if (luck == 0)
            throw new IOException("lost");
        var answer = service.Handle(message);
        return luck == 1 ? throw new IOException("lost") : Task.FromResult(answer);
    }
}
