using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Hears of every error that the backend answers with, whoever asked.</summary>
public sealed class PlayFabErrorHandler(Log log)
{
    public event EventHandler<BackendError>? OnError;

    public void Process(BackendError error)
    {
        log.Error($"#error.playfab: {error.Code} ({error.Message})\n\nApiEndpoint: {error.ApiEndpoint}");
        OnError?.Invoke(this, error);
    }
}
