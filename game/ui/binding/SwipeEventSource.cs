/*
 * Holds listeners for a swipe and runs them in the order they were added when code calls Invoke.
 */
namespace Mercavia;

/// <summary>A movement that code has recognised, and fires by <see cref="Invoke"/>.</summary>
public sealed class SwipeEventSource(string name) : IEventSource
{
    readonly List<Action> _actions = new();

    public void AddListener(Action action)
    {
        // An equal delegate added twice still runs once.
        if (!_actions.Contains(action))
            _actions.Add(action);
    }

    public void RemoveListener(Action action) => _actions.Remove(action);

    public void RemoveAllListeners() => _actions.Clear();

    public string GetName() => name;

    public void Invoke()
    {
        // The copy lets an action add or remove listeners meanwhile.
        foreach (var action in _actions.ToArray())
            action();
    }
}
