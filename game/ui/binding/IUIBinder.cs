namespace Mercavia;

/// <summary>
/// Joins controls and what they do. Views name their controls here, controllers name what shall happen, in any order: neither knows
/// the other. A name is the kind of control and, where there are several of a kind, an id: the number of the window, the name of a
/// tab, the item of a row. Every click of every control is announced afterwards, for sounds and other listeners.
/// </summary>
public interface IUIBinder
{
    /// <summary>Asked before a click does something.</summary>
    event Action<EventSource, string, EventSourceData>? EventBeforeEventSource;

    /// <summary>A click was handled, or came from a control that nobody handles.</summary>
    event Action<EventSource, string>? EventFromEventSource;

    event Action<EventSource>? EventFromEventSourcePointerDown;

    event Action<EventSource>? EventFromEventSourcePointerUp;

    /// <summary>Says what a control does. The latest word counts.</summary>
    void BindAction(EventSource logicUnit, Action<string> action, string id);

    void BindAction(EventSource logicUnit, Action<int> action, int id = 0);

    void BindAction(EventSource logicUnit, Action action, int id = 0);

    /// <summary>Does this after every click of any control of a kind.</summary>
    void BindUniversalAction(EventSource logicUnit, Action<string> action);

    /// <summary>Names a control. It takes the name from the one that had it.</summary>
    /// <param name="isMergeEvents">All controls of the kind share one name, and still tell their own ids.</param>
    void BindSource(EventSource logicUnit, IEventSource eventSource, string id, bool isMergeEvents = false);

    void BindSource(EventSource logicUnit, IEventSource eventSource, int id = 0, bool isMergeEvents = false);

    /// <summary>Forgets a name; its control does what it did.</summary>
    void Release(EventSource logicUnit, string id);

    void Release(EventSource logicUnit, int id = 0);

    /// <summary>Takes from all controls what they do.</summary>
    void ReleaseAll();

    /// <summary>Acts on a control as the player would. One that isn't there is a mistake.</summary>
    void OnEvent(EventSource logicUnit, string id = "0");

    IEventSource? GetBindedSource(EventSource logicUnit, string id);

    IReadOnlyList<IEventSource> GetAllBindedSources();
}
