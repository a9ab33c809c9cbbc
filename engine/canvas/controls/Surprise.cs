namespace Mercavia.Engine;

/// <summary>
/// Stands on what comes by itself, wherever the pointer is just then. For a moment its buttons take no clicks: nobody can have seen them yet.
/// </summary>
public sealed class Surprise : Component
{
    /// <summary>Seconds from the moment when something appears until somebody can have meant it.</summary>
    public const double Time = .4;
}
