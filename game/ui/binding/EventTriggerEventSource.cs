using Mercavia.Engine;

namespace Mercavia;

/// <summary>One kind of thing that pointers do to an object, such as coming over it. Several kinds can be sources side by side.</summary>
public class EventTriggerEventSource(PointerEvents eventTrigger, PointerKind eventId) : IEventSource
{
    readonly List<Action<PointerEvent>> _entries = new();

    public Component Control => eventTrigger;

    public void AddListener(Action action)
    {
        Action<PointerEvent> entry = _ => action();
        _entries.Add(entry);
        eventTrigger.Add(eventId, entry);
    }

    public void RemoveListener(Action action) => RemoveAllListeners();

    /// <summary>Takes out its own; the other kinds on the object go on.</summary>
    public void RemoveAllListeners()
    {
        foreach (var entry in _entries)
            eventTrigger.Remove(eventId, entry);
        _entries.Clear();
    }

    public void Invoke() => eventTrigger.World.Pointers.Send(eventTrigger.Object, eventId);
}

/// <summary>Clicks on something that is no button.</summary>
public sealed class OnPointerClickedEventSource(PointerEvents eventTrigger) : EventTriggerEventSource(eventTrigger, PointerKind.Click);
