using System.Runtime.CompilerServices;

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
    /// <summary>Letters of a message. What comes from elsewhere may have millions, and a log is read.</summary>
    const int Longest = 16_000;

    public event Action<LogLine>? Written;

    /// <summary>Switched off, the log leaves out what is no warning: a program that lives many lives a second has no time for words.</summary>
    public bool HasInfo { get; set; } = true;

    /// <summary>Switched off, only exceptions tell where they come from. For whoever reads what others write: finding out takes longer than reading.</summary>
    public bool HasStacks { get; set; } = true;

    public void Info(string message)
    {
        if (HasInfo)
            Write(message, LogKind.Info);
    }

    public void Info([InterpolatedStringHandlerArgument("")] ref InfoText text)
    {
        if (HasInfo)
            Write(text.ToStringAndClear(), LogKind.Info);
    }

    /// <summary>Puts a line into words only when the log takes it.</summary>
    [InterpolatedStringHandler]
    public ref struct InfoText
    {
        DefaultInterpolatedStringHandler _text;

        public InfoText(int literalLength, int formattedCount, Log log, out bool isWanted)
        {
            isWanted = log.HasInfo;
            _text = isWanted ? new(literalLength, formattedCount) : default;
        }

        public void AppendLiteral(string text) => _text.AppendLiteral(text);

        public void AppendFormatted<T>(T value) => _text.AppendFormatted(value);

        public void AppendFormatted<T>(T value, string? format) => _text.AppendFormatted(value, format);

        internal string ToStringAndClear() => _text.ToStringAndClear();
    }

    public void Warning(string message) => Write(message, LogKind.Warning);

    public void Error(string message) => Write(message, LogKind.Error);

    public void Exception(Exception exception) =>
        Write(new LogLine($"{exception.GetType().Name}: {exception.Message}", exception.ToString(), LogKind.Exception));

    void Write(string message, LogKind kind) =>
        Write(new LogLine(message, kind != LogKind.Info && HasStacks ? Environment.StackTrace : "", kind));

    public void Write(LogLine line)
    {
        if (line.Message.Length > Longest)
            line = line with { Message = line.Message[..Longest] + "…" };
        foreach (var listener in Delegate.EnumerateInvocationList(Written))
            try
            {
                listener(line);
            }
            catch (Exception e)
            {
                // A full disk under the log file must not end the program, and the log can't tell of it.
                Console.Error.WriteLine($"The log can't be written: {e.Message}");
            }
    }
}
