using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// One key of the game. It is off until somebody switches it on, and whoever needs it silent for a while switches it off: the last word
/// counts, nobody is counted.
/// </summary>
public sealed class KeyController(InputAction action)
{
    readonly ReactiveProperty<string> _path = new(action.Bindings.First().EffectivePath);

    /// <summary>The control that it is bound to, now and whenever that changes.</summary>
    public ReadOnlyReactiveProperty<string> Path => _path;

    public Observable<Unit> Started => Observe(ActionPhase.Started);

    public Observable<Unit> Performed => Observe(ActionPhase.Performed);

    public Observable<Unit> Cancelled => Observe(ActionPhase.Cancelled);

    ActionBinding Binding => action.Bindings.First();

    Log Log => action.Map.Set.World.Log;

    Observable<Unit> Observe(ActionPhase phase) => action.Observe(phase).Select(static _ => Unit.Default);

    public void Enable()
    {
        action.Enable();
        Log.Info($"#input enable: {this}");
    }

    public void Disable()
    {
        action.Disable();
        Log.Info($"#input disable: {this}");
    }

    /// <summary>
    /// Waits for the player to press another control. One that a key of the same group has is refused like a cancelled choice. The key is
    /// on afterwards, whatever it was before.
    /// </summary>
    public void Rebind(Action? onComplete, Action? onCancelled)
    {
        Log.Info($"#input rebind started: {action.Name}");
        Disable();
        string before = Binding.EffectivePath;
        var rebinding = new Rebinding(action, KeysInput.ControlsExcluding, KeysInput.CancelingThrough);
        rebinding.Completed += () =>
        {
            if (IsTaken())
            {
                Binding.Override = before;
                End(onCancelled, "cancelled");
            }
            else
                End(onComplete, "completed");
        };
        rebinding.Cancelled += () => End(onCancelled, "cancelled");
    }

    void End(Action? callback, string how)
    {
        Log.Info($"#input rebind {how}: {this}");
        _path.Value = Binding.EffectivePath;
        Enable();
        callback?.Invoke();
    }

    bool IsTaken() =>
        action.Map.Actions.Any(other => other != action && other.Bindings.Any(binding => binding.EffectivePath == Binding.EffectivePath));

    /// <summary>Back to the control that it had at first.</summary>
    public void Reset()
    {
        foreach (var binding in action.Bindings)
            binding.Override = null;
        _path.Value = Binding.EffectivePath;
        Log.Info($"#input remove overrides: {this}");
    }

    /// <summary>What is printed on the control.</summary>
    public string ToDisplayString() => action.DisplayName;

    public override string ToString() =>
        $"{ToDisplayString()} (path: {Binding.Path}{(Binding.Override is { } path ? ". override: " + path : "")})";
}
