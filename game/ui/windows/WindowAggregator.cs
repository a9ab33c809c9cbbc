namespace Mercavia;

/// <summary>Numbers windows that share kinds of controls, so that each answers only its own.</summary>
public interface IWindowAggregator
{
    int GetFreeWindowId();
}

/// <inheritdoc cref="IWindowAggregator"/>
public sealed class WindowAggregator : IWindowAggregator
{
    int _next;

    public int GetFreeWindowId() => _next++;
}
