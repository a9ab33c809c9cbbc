namespace Mercavia.Engine;

/// <summary>Turns what the devices report into the actions of all sets, once a frame.</summary>
sealed class Actions(Devices devices)
{
    readonly List<ActionSet> _sets = new();
    readonly Controls _controls = new(devices);
    Rebinding? _rebinding;

    public void Add(ActionSet set) => _sets.Add(set);

    public void Remove(ActionSet set) => _sets.Remove(set);

    public bool Knows(string path) => _controls.Find(path) != null;

    /// <summary>Lets a rebinding choose from what is pressed next; null when it has ended.</summary>
    public void Listen(Rebinding? rebinding) => _rebinding = rebinding;

    public void Update()
    {
        _controls.Update();
        // Handlers may make and dispose sets.
        for (int i = 0; i < _sets.Count; i++)
            _sets[i].Update(_controls);
        // Last, so that the press that chose a control doesn't also work its action.
        _rebinding?.Look(_controls);
    }
}
