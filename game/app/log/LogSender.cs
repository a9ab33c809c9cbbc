/*
 * Fetches the packed logs from the running world's Logger, stores them at the backend under a name
 * made from the UTC time, and reports through one of the two callbacks.
 */
using System.Globalization;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Packs them and sends them as one file.</summary>
sealed class LogSender(IContext context) : Entity(context), ILogSender
{
    /// <summary>
    /// Nothing can be awaited here, so callers learn the outcome from the callbacks.
    /// </summary>
    public async void SendLog(Action<string> onComplete, Action onFailure)
    {
        string name = $"Logs_{World.Time.GetUtcNow().ToString("yyyy-MM-dd_HH-mm-ss", CultureInfo.InvariantCulture)}.gzip";
        Log.Info("Archive name: " + name);
        // The pattern turns away null and an empty array alike.
        if (Logger.LoggerInstance.CompressLogs(UserInfo.MasterId) is not { Length: > 0 } archive)
        {
            Log.Error("Compressed logs data is empty");
            onFailure();
            return;
        }
        var result = await Context.Get<BackendClient>()!.Send(new StoreFile(name, archive));
        if (!result.IsSuccess)
        {
            Log.Error($"Failed to upload log file to playfab: {result.Error.Code} - {result.Error.Message}");
            onFailure();
            return;
        }
        Log.Info("#logs has been uploaded to: " + result.Value);
        onComplete(result.Value);
    }
}
