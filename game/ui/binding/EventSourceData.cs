namespace Mercavia;

/// <summary>Asks everybody who listens whether a click may do something; any answer but <see cref="Reason.Success"/> drops it.</summary>
public sealed class EventSourceData
{
    public enum Reason
    {
        Undefined = 0,
        Success = 1,
        Fail = 2,
    }

    public Reason Answer { get; set; } = Reason.Success;
}
