using Mercavia.Engine;
using Mercavia.Firebase;

namespace Mercavia.Crashlytics;

/// <summary>Takes lines for crash reports.</summary>
public interface ICrashlytics
{
    void Log(string message);
}

/// <summary>Keeps the lines until the service is set up. They come from any thread.</summary>
public sealed class FirebaseCrashlytics(IFirebase firebase, IFirebaseLibrary library) : ICrashlytics
{
    /// <summary>Where the service never gets ready, the oldest lines make room.</summary>
    const int Most = 100;

    readonly Queue<string> _messagesCache = new();

    public void Log(string message)
    {
        lock (_messagesCache)
        {
            _messagesCache.Enqueue(message);
            if (!firebase.FirebaseDependenciesFixed)
            {
                if (_messagesCache.Count > Most)
                    _messagesCache.Dequeue();
                return;
            }
            while (_messagesCache.TryDequeue(out string? line))
                library.LogCrash(line);
        }
    }
}

/// <summary>Passes on what went wrong.</summary>
public interface ICrashlyticsLogger
{
    void SetCrashlytics(ICrashlytics crashlytics);
}

/// <inheritdoc cref="ICrashlyticsLogger"/>
public sealed class CrashlyticsLogger : Entity, ICrashlyticsLogger
{
    ICrashlytics? _crashlytics;

    public CrashlyticsLogger(IContext context)
        : base(context) => Log.Written += OnWritten;

    public void SetCrashlytics(ICrashlytics crashlytics) => _crashlytics = crashlytics;

    void OnWritten(LogLine line)
    {
        if (line.Kind is LogKind.Error or LogKind.Exception)
            _crashlytics?.Log($"{line.Kind}; Message: {line.Message}; StackTrace: {line.Stack}");
    }
}
