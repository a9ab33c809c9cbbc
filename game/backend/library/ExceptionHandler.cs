using Mercavia.Engine;

namespace Mercavia.Backend;

/// <summary>Hears what went wrong on this side, where whoever asked only learns that he gets nothing.</summary>
public interface IExceptionHandler
{
    void Process(Exception exception);
}

/// <summary>Writes it into the log.</summary>
public sealed class ExceptionHandler(Log log) : IExceptionHandler
{
    public void Process(Exception exception) => log.Error($"{exception}");
}
