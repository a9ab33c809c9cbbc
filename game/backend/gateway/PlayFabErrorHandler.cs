using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Hears of every error that the backend answers with, whoever asked.</summary>
public sealed class PlayFabErrorHandler(Log log)
{
    public event EventHandler<BackendError>? OnError;

    /// <param name="isTriedAgain">A silent line is no fault yet then.</param>
    public void Process(BackendError error, bool isTriedAgain = false)
    {
        log.Error($"#error.playfab: {error.Code} ({error.Message})\n\nApiEndpoint: {error.ApiEndpoint}");
        if (!isTriedAgain || error.Code != BackendErrorCode.TimedOut)
            OnError?.Invoke(this, error);
    }
}
