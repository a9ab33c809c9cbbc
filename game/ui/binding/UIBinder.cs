using System.Globalization;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// Joins controls and what they do. Views name their controls here, controllers name what shall happen, in any order: neither knows
/// the other. A name is the kind of control and, where there are several of a kind, an id: the number of the window, the name of a
/// tab, the item of a row. Every click of every control is announced afterwards, for sounds and other listeners.
/// </summary>
public sealed class UIBinder(World world)
{
    readonly Dictionary<(EventSource Kind, string Id), IEventSource> _sources = new();
    readonly Dictionary<(EventSource Kind, string Id), Action<string>> _waiting = new();
    readonly Dictionary<EventSource, Action<string>> _universal = new();

    /// <summary>Asked before a click does something: the answer false drops it.</summary>
    public event Func<EventSource, string, bool>? EventBeforeEventSource;

    /// <summary>A click was handled, or came from a control that nobody handles.</summary>
    public event Action<EventSource, string>? EventFromEventSource;

    /// <summary>Says what a control does. The latest word counts.</summary>
    public void BindAction(EventSource kind, Action<int> action, int id = 0) =>
        BindAction(kind, text => Call(action, text), Text(id));

    public void BindAction(EventSource kind, Action action, int id = 0) => BindAction(kind, _ => action(), Text(id));

    public void BindAction(EventSource kind, Action<string> action, string id)
    {
        if (_sources.TryGetValue((kind, id), out var source))
            source.Listen(() => Click(kind, id, action));
        else
            _waiting[(kind, id)] = action;
    }

    /// <summary>Does this after every click of any control of a kind.</summary>
    public void BindUniversalAction(EventSource kind, Action<string> action) => _universal[kind] = action;

    /// <summary>Names a control. It takes the name from the one that had it.</summary>
    public void BindSource(EventSource kind, IEventSource source, int id = 0) => BindSource(kind, source, Text(id));

    public void BindSource(EventSource kind, IEventSource source, string id)
    {
        var key = (kind, id);
        _sources[key] = source;
        if (source.Control is { } control)
            Disposable.Create(() => Forget(key, source)).AddTo(control);
        source.Listen(() => Announce(kind, id));
        if (_waiting.Remove(key, out var action))
            BindAction(kind, action, id);
    }

    public void BindSource(EventSource kind, Button? button, int id = 0)
    {
        if (button.Alive())
            BindSource(kind, new ButtonEventSource(button), id);
    }

    public void BindSource(EventSource kind, Toggle? toggle, int id = 0)
    {
        if (toggle.Alive())
            BindSource(kind, new ValueEventSource<bool>(toggle, toggle.Changed, () => toggle.IsOn), id);
    }

    public void BindSource(EventSource kind, Slider? slider, int id = 0)
    {
        if (slider.Alive())
            BindSource(kind, new ValueEventSource<float>(slider, slider.Changed, () => slider.Value), id);
    }

    public void BindSource(EventSource kind, Dropdown? list, int id = 0)
    {
        if (list.Alive())
            BindSource(kind, new ValueEventSource<int>(list, list.Changed, () => list.Value), id);
    }

    static string Text(int id) => id.ToString(CultureInfo.InvariantCulture);

    void Call(Action<int> action, string id)
    {
        if (int.TryParse(id, CultureInfo.InvariantCulture, out int number))
            action(number);
        else
            world.Log.Error("Unexpected argument in a call bound to an event");
    }

    void Forget((EventSource, string) key, IEventSource source)
    {
        if (_sources.GetValueOrDefault(key) == source)
            _sources.Remove(key);
    }

    void Click(EventSource kind, string id, Action<string> action)
    {
        foreach (var mayClick in Delegate.EnumerateInvocationList(EventBeforeEventSource))
            if (!mayClick(kind, id))
                return;
        action(id);
        Announce(kind, id);
    }

    void Announce(EventSource kind, string id)
    {
        EventFromEventSource.Raise(world, kind, id);
        _universal.GetValueOrDefault(kind)?.Invoke(id);
    }
}
