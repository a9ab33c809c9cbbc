using Mercavia.Services;

namespace Mercavia.Tests.App;

/// <summary>A line to the backend on which a test can speak itself. Answers come a frame later.</summary>
/// <param name="answer">Gets the operation and its request, and gives the whole reply, or null to leave it to the backend.</param>
public sealed class BackendLine(BackendService backend, Func<string, string, string?>? answer = null) : IBackendConnection
{
    /// <summary>Operations that arrive, and whose answers don't.</summary>
    public Predicate<string> Loses { get; set; } = static _ => false;

    /// <summary>What a message waits for on its way.</summary>
    public Func<BackendMessage, Task> Delay { get; set; } = static _ => Task.CompletedTask;

    public async Task<string> Exchange(BackendMessage message, CancellationToken cancel)
    {
        await Task.Yield();
        await Delay(message);
        string reply = answer?.Invoke(message.Operation, message.Body) ?? backend.Handle(message);
        return Loses(message.Operation) ? throw new HttpRequestException("The line is torn") : reply;
    }
}
