using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>For single requests to the backend by those who can't do without the answer.</summary>
public static class PlayFabUtility
{
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(100);

    /// <summary>
    /// Sends a request. Without <paramref name="onFailure"/> it is sent again for as long as the backend is too busy, and any other
    /// failure is only logged.
    /// </summary>
    public static async void Invoke<T>(
        this BackendClient client,
        World world,
        BackendRequest<T> request,
        Action<T> onComplete,
        Action<BackendError>? onFailure = null
    )
        where T : notnull
    {
        while (true)
        {
            var result = await client.Send(request);
            if (result.IsSuccess)
            {
                onComplete(result.Value);
                return;
            }
            if (onFailure != null)
            {
                onFailure(result.Error);
                return;
            }
            world.Log.Warning($"Error {result.Error.Code} while requesting {request.GetType().Name}: {result.Error.Message}");
            if (result.Error.Code is not (BackendErrorCode.Unavailable or BackendErrorCode.TooMany))
                return;
            await Task.Delay(Pause, world.Time);
        }
    }
}
