/*
 * Sends two events without data, one when a gamepad is first used and one when it has been in use
 * for a while. The module keeps no state and sends on every call; AnalyticsWatch does the timing
 * and remembers what was already told.
 */
namespace Mercavia;

/// <summary>Who plays with a gamepad.</summary>
public interface IInputAnalyticsModule
{
    void OnGamepadActivated();

    void OnGamepadUsedTimerFinished();
}

public sealed class InputAnalyticsModule(IAnalyticsModule sender) : IInputAnalyticsModule
{
    public void OnGamepadActivated() => sender.SendEvent(new GamepadActivatedEvent());

    public void OnGamepadUsedTimerFinished() => sender.SendEvent(new GamepadUsedTimerFinishedEvent());
}

public sealed record GamepadActivatedEvent : IAnalyticsEventData
{
    const string EventId = "Gamepad:Activated";

    /// <summary>
    /// Empty rather than null, since the interface promises a dictionary.
    /// </summary>
    public IReadOnlyDictionary<string, object> GetDataCollection() => new Dictionary<string, object>();

    public string GetEventName() => EventId;
}

public sealed record GamepadUsedTimerFinishedEvent : IAnalyticsEventData
{
    const string EventId = "Gamepad:TimerFinished";

    public IReadOnlyDictionary<string, object> GetDataCollection() => new Dictionary<string, object>();

    public string GetEventName() => EventId;
}
