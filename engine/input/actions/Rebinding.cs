namespace Mercavia.Engine;

/// <summary>
/// Waits for the player to press the key or button that an action shall have from now on. It ends with <see cref="Completed"/> or
/// <see cref="Cancelled"/>; controls that are left out keep it waiting. Only a disabled action can be bound anew.
/// </summary>
public sealed class Rebinding
{
    readonly InputAction _action;
    readonly ActionBinding _binding;

    /// <summary>Begins to wait.</summary>
    /// <param name="leftOut">Paths of controls or whole devices that can't be chosen.</param>
    /// <param name="cancelling">Paths of controls that end it without a change.</param>
    public Rebinding(InputAction action, IReadOnlyCollection<string> leftOut, IReadOnlyCollection<string> cancelling)
    {
        if (action.Enabled)
            throw new InvalidOperationException($"\"{action.Name}\" can't be bound anew while it is enabled.");
        _action = action;
        _binding = action.Bindings.First();
        LeftOut = leftOut;
        Cancelling = cancelling;
        _action.Map.Set.World.Actions.Listen(this);
    }

    public IReadOnlyCollection<string> LeftOut { get; }

    public IReadOnlyCollection<string> Cancelling { get; }

    /// <summary>The action's first binding has its new control.</summary>
    public event Action? Completed;

    public event Action? Cancelled;

    public bool Ended { get; private set; }

    public void Cancel() => End(Cancelled);

    internal void Look(Controls controls)
    {
        foreach (string control in controls.Pressed())
        {
            if (Cancelling.Any(path => Controls.Covers(path, control)))
            {
                Cancel();
                return;
            }
            if (LeftOut.Any(path => Controls.Covers(path, control)))
                continue;
            _binding.Override = control;
            End(Completed);
            return;
        }
    }

    void End(Action? told)
    {
        if (Ended)
            return;
        Ended = true;
        var world = _action.Map.Set.World;
        world.Actions.Listen(null);
        if (told != null)
            world.Guard(told, static call => call());
    }
}
