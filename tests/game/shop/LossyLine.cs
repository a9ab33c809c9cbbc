using Mercavia.Services;

namespace Mercavia.Tests.Shop;

/// <summary>Forgets what the backend answered to some request.</summary>
public sealed class LossyLine(BackendService backend) : IBackendConnection
{
    public BackendService Backend { get; set; } = backend;

    /// <summary>The name of that request or cloud function.</summary>
    public string About { get; set; } = nameof(PurchaseItem);

    /// <summary>How many answers will still get lost.</summary>
    public int Lost { get; set; }

    /// <summary>Each time that it was asked: the request's id, and what the player had after it.</summary>
    public List<(string? Request, string Possessions)> Asked { get; } = [];

    public async Task<string> Exchange(BackendMessage message, CancellationToken cancel)
    {
        await Task.Yield();
        string reply = Backend.Handle(message);
        if (message.Operation != About && !message.Body.Contains($"\"{About}\""))
            return reply;
        Asked.Add((message.RequestId, Backend.Handle(new BackendMessage(nameof(GetInventory), "{}", message.Ticket))));
        if (Lost == 0)
            return reply;
        Lost--;
        throw new IOException("The line is gone.");
    }
}
