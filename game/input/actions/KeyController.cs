/*
 * Wraps one InputAction as a key that can be switched, watched and bound anew. Its state lives in
 * the action; only the path of the first binding is mirrored in a reactive property, which has to
 * be set again wherever an override changes here. Rebind switches the key off, leaves the waiting
 * to a Rebinding, and switches the key on again from whichever of its two events comes.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <inheritdoc cref="IKeyController"/>
public sealed class KeyController : IKeyController
{
    readonly InputAction _action;
    readonly ReactiveProperty<string> _path;

    public KeyController(InputAction action)
    {
        _action = action;
        _path = new ReactiveProperty<string>(Binding.EffectivePath);
        // R3 hands over the present value on subscribing, so the first path is logged too; setting
        // an equal path later tells nobody.
        _path.Subscribe(_ => Log.Info($"#input path changed: {this}"));
    }

    public ReadOnlyReactiveProperty<string> Path => _path;

    public Observable<Unit> Started => Observe(ActionPhase.Started);

    public Observable<Unit> Performed => Observe(ActionPhase.Performed);

    public Observable<Unit> Cancelled => Observe(ActionPhase.Cancelled);

    /// <summary>
    /// Path, Rebind and the log know the first binding only. An action without any throws here.
    /// </summary>
    ActionBinding Binding => _action.Bindings.First();

    Log Log => _action.Map.Set.World.Log;

    Observable<Unit> Observe(ActionPhase phase) => _action.Observe(phase).Select(static _ => Unit.Default);

    public bool IsEnabled => _action.Enabled;

    public void Enable()
    {
        _action.Enable();
        Log.Info($"#input enable: {this}");
    }

    public void Disable()
    {
        _action.Disable();
        Log.Info($"#input disable: {this}");
    }

    public Rebinding Rebind(Action? onComplete, Action? onCancelled)
    {
        Log.Info($"#input rebind started: {_action.Name}");
        Disable();
        // Kept from before the wait, since the binding has the new control already when Completed
        // comes.
        string before = Binding.EffectivePath;
        var rebinding = new Rebinding(_action, Listed("ControlsExcluding"), Listed("CancelingThrough"));
        rebinding.Completed += () =>
        {
            Log.Info($"#input rebind completed: {this}");
            _path.Value = Binding.EffectivePath;
            if (IsTaken())
            {
                // The refused control stands in the binding by now, so the former path is written
                // over it and into Path.
                _path.Value = Binding.Override = before;
                Cancel();
                return;
            }
            Enable();
            onComplete?.Invoke();
        };
        rebinding.Cancelled += Cancel;
        return rebinding;

        void Cancel()
        {
            Log.Info($"#input rebind cancelled: {this}");
            Enable();
            onCancelled?.Invoke();
        }
    }

    string[] Listed(string name) => [.. _action.Map.Set["Rebind"][name].Bindings.Select(binding => binding.Path)];

    public void Dispose() => Disable();

    bool IsTaken()
    {
        string path = Binding.EffectivePath;
        // Whole paths are compared, within one map and without this action: Mute moved to
        // keyboard/t is refused while PushToTalk has it, but keys of other maps are not asked.
        if (!_action.Map.Actions.Any(other => other != _action && other.Bindings.Any(binding => binding.EffectivePath == path)))
            return false;
        Log.Info($"#input has same binding: {path} ({this})");
        return true;
    }

    public void Reset()
    {
        // Clears each binding, not just the first, and before Path is read anew.
        foreach (var binding in _action.Bindings)
            binding.Override = null;
        _path.Value = Binding.EffectivePath;
        Log.Info($"#input remove overrides: {this}");
    }

    public string ToDisplayString() => _action.DisplayName;

    public override string ToString() =>
        $"{ToDisplayString()} (path: {Binding.Path}{(Binding.Override is { } path ? ". override: " + path : "")})";
}
