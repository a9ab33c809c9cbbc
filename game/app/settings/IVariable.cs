namespace Mercavia;

/// <summary>One setting. Writing it keeps it for the next run.</summary>
public interface IVariable<T>
{
    T Value { get; set; }
}
