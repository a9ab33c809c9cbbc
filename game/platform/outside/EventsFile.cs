using System.Text;
using Mercavia.Engine;
using Mercavia.Firebase;

namespace Mercavia;

/// <summary>
/// Stands for services that count players and gather crash reports: writes what they would get into a file that the player has asked for, a
/// line of JSON for each event. Nothing leaves the machine.
/// </summary>
public sealed class EventsFile(World world, string path) : IAnalyticsService, IFirebaseLibrary
{
    /// <summary>A fault in each frame mustn't fill the disk.</summary>
    const long MaxBytes = 16 << 20;

    readonly Lock _writing = new();
    bool _isFull;

    public void SendCustomEvent(string name, IReadOnlyDictionary<string, object>? parameters = null)
    {
        string line = JsonParser.Serialize(
            new
            {
                time = world.Time.GetUtcNow().UtcDateTime,
                name,
                parameters,
            }
        );
        // Crashes come from any thread.
        lock (_writing)
        {
            if (_isFull)
                return;
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                using var file = new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite);
                file.Write(Encoding.UTF8.GetBytes(line + "\n"));
                _isFull = file.Length > MaxBytes;
                if (_isFull)
                    world.Log.Warning($"{path} is full");
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                _isFull = true;
                // An error would come back here.
                world.Log.Warning($"Events can't be written: {e.Message}");
            }
        }
    }

    Task<DependencyStatus> IFirebaseLibrary.CheckAndFixDependencies() => Task.FromResult(DependencyStatus.Available);

    // He knows that it's his.
    void IFirebaseLibrary.SetUserId(string id) { }

    void IFirebaseLibrary.EnableCrashReports() { }

    void IFirebaseLibrary.EnableDataCollection(TimeSpan sessionTimeout) { }

    void IFirebaseLibrary.LogCrash(string line) => SendCustomEvent("Crash", new Dictionary<string, object> { ["Log"] = line });

    /// <summary>Nobody sends messages here.</summary>
    Task<string> IFirebaseLibrary.GetToken() => Task.FromResult("");

    Task IFirebaseLibrary.RequestPermission() => Task.CompletedTask;
}
