using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <inheritdoc cref="IKeyController"/>
public sealed class KeyController(InputAction action) : IKeyController
{
    readonly ReactiveProperty<string> _path = new(action.Bindings.First().EffectivePath);

    public ReadOnlyReactiveProperty<string> Path => _path;

    public Observable<Unit> Started => Observe(ActionPhase.Started);

    public Observable<Unit> Performed => Observe(ActionPhase.Performed);

    public Observable<Unit> Cancelled => Observe(ActionPhase.Cancelled);

    ActionBinding Binding => action.Bindings.First();

    Log Log => action.Map.Set.World.Log;

    Observable<Unit> Observe(ActionPhase phase) => action.Observe(phase).Select(static _ => Unit.Default);

    public bool IsEnabled => action.Enabled;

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

    public Rebinding Rebind(Action? onComplete, Action? onCancelled)
    {
        Log.Info($"#input rebind started: {action.Name}");
        Disable();
        string before = Binding.EffectivePath;
        var rebinding = new Rebinding(action, Listed("ControlsExcluding"), Listed("CancelingThrough"));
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
        return rebinding;
    }

    string[] Listed(string name) => [.. action.Map.Set["Rebind"][name].Bindings.Select(binding => binding.Path)];

    void End(Action? callback, string how)
    {
        Log.Info($"#input rebind {how}: {this}");
        _path.Value = Binding.EffectivePath;
        Enable();
        callback?.Invoke();
    }

    public void Dispose() => Disable();

    bool IsTaken() =>
        action.Map.Actions.Any(other => other != action && other.Bindings.Any(binding => binding.EffectivePath == Binding.EffectivePath));

    public void Reset()
    {
        foreach (var binding in action.Bindings)
            binding.Override = null;
        _path.Value = Binding.EffectivePath;
        Log.Info($"#input remove overrides: {this}");
    }

    public string ToDisplayString() => action.DisplayName;

    public override string ToString() =>
        $"{ToDisplayString()} (path: {Binding.Path}{(Binding.Override is { } path ? ". override: " + path : "")})";
}
