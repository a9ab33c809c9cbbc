namespace Mercavia;

/// <summary>
/// Lets a record travel between clients: as a map from the names of its properties to their values. The keys are the parameters of its
/// constructor unless they're given here; a key that the constructor doesn't know is only written.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class WireRecordAttribute(params string[] keys) : Attribute
{
    public IReadOnlyList<string> Keys { get; } = keys;
}
