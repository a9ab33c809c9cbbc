namespace Mercavia.Engine;

/// <summary>What a log line tells. The numbers are stored in session files.</summary>
public enum LogKind
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Info = 3,
    Exception = 4,
}

/// <summary>One line of the log as its listeners get it.</summary>
public sealed record LogLine(string Message, string Stack, LogKind Kind);

/// <summary>Where everything that a world has to say goes. Listeners may log themselves.</summary>
public sealed class Log
{
    public event Action<LogLine>? Written;

    public void Info(string message) => Write(message, LogKind.Info);

    public void Warning(string message) => Write(message, LogKind.Warning);

    public void Error(string message) => Write(message, LogKind.Error);

    public void Exception(Exception exception) =>
        Write(new LogLine($"{exception.GetType().Name}: {exception.Message}", exception.ToString(), LogKind.Exception));

    void Write(string message, LogKind kind) =>
        Write(new LogLine(message, kind == LogKind.Info ? "" : Environment.StackTrace, kind));

    public void Write(LogLine line) => Written?.Invoke(line);
}
