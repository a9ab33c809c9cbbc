/*
 * Stores controls by kind and id and ties each to the action bound under the same pair. Whichever
 * comes first waits: an action without a control stays in _buff until BindSource stores one under
 * its key. A click on a control with an action first asks the listeners of EventBeforeEventSource,
 * then runs the action, then announces itself and runs the universal action of its kind. Controls
 * whose view is destroyed are dropped when they are looked up.
 */
using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <inheritdoc cref="IUIBinder"/>
public sealed class UIBinder(World world) : IUIBinder
{
    /// <summary>
    /// Binding a second control under a key replaces the first here, but leaves the listeners on
    /// the first one.
    /// </summary>
    readonly Dictionary<(EventSource Kind, string Id), IEventSource> _binderUnits = new();
    readonly Dictionary<EventSource, Action<string>> _universalActions = new();

    /// <summary>What controls are to do that aren't there yet.</summary>
    readonly Dictionary<(EventSource Kind, string Id), Action<string>> _buff = new();

    public event Action<EventSource, string, EventSourceData>? EventBeforeEventSource;

    public event Action<EventSource, string>? EventFromEventSource;

    public event Action<EventSource>? EventFromEventSourcePointerDown;

    public event Action<EventSource>? EventFromEventSourcePointerUp;

    static string Text(int id) => id.ToString(CultureInfo.InvariantCulture);

    public void BindAction(EventSource logicUnit, Action<int> action, int id = 0) =>
        BindAction(
            logicUnit,
            text =>
            {
                // An id such as "shop" skips the action and logs an error; the click is still
                // announced afterwards.
                if (int.TryParse(text, CultureInfo.InvariantCulture, out int number))
                    action(number);
                else
                    world.Log.Error("Unexpected argument in a call bound to an event");
            },
            Text(id)
        );

    public void BindAction(EventSource logicUnit, Action action, int id = 0) => BindAction(logicUnit, _ => action(), Text(id));

    public void BindAction(EventSource logicUnit, Action<string> action, string id)
    {
        if (GetBindedSource(logicUnit, id) is not { } source)
        {
            _buff[(logicUnit, id)] = action;
            return;
        }
        // This also takes away the announcing listener from BindSource; otherwise one click would
        // be announced twice.
        source.RemoveAllListeners();
        source.AddListener(() =>
        {
            // A refused click runs neither the action nor the announcement.
            if (!CanClick(logicUnit, id))
                return;
            action(id);
            OnEventFromEventSource(logicUnit, id);
        });
        source.AddPointerDown(() => TellPointer(EventFromEventSourcePointerDown, logicUnit, id));
        source.AddPointerUp(() => TellPointer(EventFromEventSourcePointerUp, logicUnit, id));
    }

    public void BindUniversalAction(EventSource logicUnit, Action<string> action) => _universalActions[logicUnit] = action;

    public void BindSource(EventSource logicUnit, IEventSource eventSource, int id = 0, bool isMergeEvents = false) =>
        BindSource(logicUnit, eventSource, Text(id), isMergeEvents);

    public void BindSource(EventSource logicUnit, IEventSource eventSource, string id, bool isMergeEvents = false)
    {
        // With merging, a control with id 3 is stored under "0", while the listener added below
        // reports "3". The last one merged is the one found under "0".
        var key = (logicUnit, isMergeEvents ? Text(0) : id);
        _binderUnits[key] = eventSource;
        // Stands in until an action is bound, and announces without asking CanClick. The search
        // runs at click time; if no action of this kind waits, the default key has a null Id and
        // nothing is logged.
        eventSource.AddListener(() =>
        {
            // Whoever binds an action says the same id as the view.
            if (_buff.Keys.FirstOrDefault(waiting => waiting.Kind == logicUnit) is { Id: { } other })
                world.Log.Warning($"{logicUnit} does nothing: its id is {id}, and that of its action {other}");
            OnEventFromEventSource(logicUnit, id);
        });
        // Must follow the storing above: BindAction looks the control up and would put the action
        // back into _buff if it weren't found.
        if (_buff.Remove(key, out var action))
            BindAction(logicUnit, action, key.Item2);
    }

    public void Release(EventSource logicUnit, int id = 0) => Release(logicUnit, Text(id));

    public void Release(EventSource logicUnit, string id) => _binderUnits.Remove((logicUnit, id));

    public void ReleaseAll()
    {
        // Names, waiting actions and universal actions stay.
        foreach (var source in GetAllBindedSources())
            source.RemoveAllListeners();
    }

    public void OnEvent(EventSource logicUnit, string id = "0")
    {
        var source = GetBindedSource(logicUnit, id)
            ?? throw new InvalidOperationException($"There is no binder unit for this logic: {logicUnit}");
        source.Invoke();
    }

    public IEventSource? GetBindedSource(EventSource logicUnit, string id)
    {
        // A source without a Control counts as alive, and a missing one comes back as null.
        var source = _binderUnits.GetValueOrDefault((logicUnit, id));
        // It went with its view; the next one brings another.
        if (source is not { Control.Destroyed: true })
            return source;
        Release(logicUnit, id);
        return null;
    }

    public IReadOnlyList<IEventSource> GetAllBindedSources() =>
        [.. _binderUnits.Values.Where(source => source is not { Control.Destroyed: true })];

    bool CanClick(EventSource kind, string id)
    {
        if (EventBeforeEventSource == null)
            return true;
        var data = new EventSourceData();
        // All listeners are asked, even after a refusal, and share one data object; the answer
        // left at the end decides.
        foreach (var ask in Delegate.EnumerateInvocationList(EventBeforeEventSource))
            ask(kind, id, data);
        return data.Answer == EventSourceData.Reason.Success;
    }

    void OnEventFromEventSource(EventSource kind, string id)
    {
        EventFromEventSource.Raise(world, kind, id);
        _universalActions.GetValueOrDefault(kind)?.Invoke(id);
    }

    void TellPointer(Action<EventSource>? listeners, EventSource kind, string id)
    {
        // Pointer down and up ask the same question as the click, but run no universal action.
        if (CanClick(kind, id))
            listeners.Raise(world, kind);
    }
}
