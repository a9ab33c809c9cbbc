using Mercavia.Services;

namespace Mercavia.Tests.Shop;

/// <summary>Forgets what the backend answered to purchases.</summary>
public sealed class LossyLine(BackendService backend) : IBackendConnection
{
    /// <summary>How many answers will still get lost.</summary>
    public int Lost { get; set; }

    public async Task<string> Exchange(BackendMessage message, CancellationToken cancel)
    {
        await Task.Yield();
        string reply = backend.Handle(message);
        if (message.Operation != nameof(PurchaseItem) || Lost == 0)
            return reply;
        Lost--;
        throw new IOException("The line is gone.");
    }
}
