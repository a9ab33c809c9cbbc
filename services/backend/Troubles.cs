using System.Diagnostics;

namespace Mercavia.Services;

/// <summary>
/// Tells the operator what goes wrong, the same once a minute: a full disk lasts, and some clients ask again and again for what no game would.
/// </summary>
public sealed class Troubles(Action<string> log)
{
    /// <summary>A crowd of troubles mustn't fill the memory, nor the log.</summary>
    const int Most = 1000;

    readonly HashSet<string> _told = [];
    long _since = Stopwatch.GetTimestamp();

    /// <param name="trouble">The same for lines that tell of the same.</param>
    public void Tell(string trouble, string line)
    {
        lock (_told)
        {
            if (Stopwatch.GetElapsedTime(_since) > TimeSpan.FromMinutes(1))
            {
                _told.Clear();
                _since = Stopwatch.GetTimestamp();
            }
            if (_told.Count >= Most || !_told.Add(trouble))
                return;
        }
        log(line);
    }

    /// <summary>Something has failed by the program's own fault.</summary>
    /// <param name="what">Begins the line.</param>
    public void Tell(string what, Exception e) =>
        Tell($"{what} {e.GetType()} {e.TargetSite?.DeclaringType} {e.TargetSite}", $"{what}: {e}");
}
