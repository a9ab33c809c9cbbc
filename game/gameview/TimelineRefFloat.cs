namespace Mercavia;

/// <summary>A duration, in seconds, that is known only once a chain of animations has been queued.</summary>
public sealed class TimelineRefFloat
{
    public float Value { get; set; }
}
