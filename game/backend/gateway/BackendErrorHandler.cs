using Mercavia.Services;

namespace Mercavia;

/// <summary>Hears of every error that the backend answers with, whoever asked.</summary>
public sealed class BackendErrorHandler
{
    public event EventHandler<BackendError>? OnError;

    public void Process(BackendError error) => OnError?.Invoke(this, error);
}
