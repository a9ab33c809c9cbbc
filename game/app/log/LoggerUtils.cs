using System.Diagnostics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Diagnostics that are too many for any log. They are written only by a build that defines LOG_DIAGNOSTICS.</summary>
public static class LoggerUtils
{
    [Conditional("LOG_DIAGNOSTICS")]
    public static void Log(string message) => World.Current?.Log.Info(message);

    [Conditional("LOG_DIAGNOSTICS")]
    public static void LogWarning(string message) => World.Current?.Log.Warning(message);
}
