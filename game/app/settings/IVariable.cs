namespace Mercavia;

/// <summary>One setting. Writing it keeps it for the next run.</summary>
public interface IVariable<T>
{
    T Value { get; set; }
}

/// <summary>A setting that is stepped through in order. At either end it stays.</summary>
public interface ILinkedVariable<T> : IVariable<T>
{
    T NextValue { get; }

    T PreviousValue { get; }
}
