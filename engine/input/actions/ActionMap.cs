namespace Mercavia.Engine;

/// <summary>Actions that belong together and are mostly switched together.</summary>
public sealed class ActionMap
{
    readonly List<InputAction> _actions = new();

    internal ActionMap(ActionSet set, string name)
    {
        Set = set;
        Name = name;
    }

    public ActionSet Set { get; }

    public string Name { get; }

    public IReadOnlyList<InputAction> Actions => _actions;

    /// <summary>The action of that name. Asking for one that isn't there is a mistake.</summary>
    public InputAction this[string action] =>
        _actions.Find(a => a.Name == action) ?? throw new KeyNotFoundException($"Map \"{Name}\" has no action \"{action}\".");

    public InputAction Add(string name, ActionKind kind)
    {
        var action = new InputAction(this, name, kind);
        _actions.Add(action);
        return action;
    }

    public void Enable() => _actions.ForEach(action => action.Enable());

    public void Disable() => _actions.ForEach(action => action.Disable());

    internal void Update(Controls controls)
    {
        double now = Set.World.Clock.RealTime;
        for (int i = 0; i < _actions.Count; i++)
            _actions[i].Update(controls, now);
    }
}
