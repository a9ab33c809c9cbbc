/*
 * Passes the focus of one navigation object on to a list of hints. Initialize subscribes to that
 * object and sends its present state at once, for focus gained before the subscription. The last
 * state is remembered, so hints added later start in step with the others.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows hints only while something has the focus of gamepads: a control, a window.</summary>
public sealed class InputHelpHintDisplayer : Component
{
    readonly List<SceneObject> _inputHints = new();
    IActivatableNavigation? _binded;
    bool _currentState;

    public IReadOnlyList<SceneObject> InputHints
    {
        get => _inputHints;
        init => _inputHints.AddRange(value);
    }

    /// <summary>Follows the focus of something from now on.</summary>
    public void Initialize(IActivatableNavigation binded)
    {
        _binded = binded;
        binded.ActivityChanged += SetInputHints;
        SetInputHints(binded.IsActive);
    }

    public void AddInputHint(InputHelpHint hint)
    {
        if (_inputHints.Contains(hint.Object))
        {
            World.Log.Error($"Input hint {hint.Object} already contains in input hints list");
            return;
        }
        _inputHints.Add(hint.Object);
        // An InputHelpHint counts as wanted by default, so it has to be given the last state here;
        // before Initialize that is false.
        hint.SetStateCurrentHint(_currentState);
    }

    public void SetInputHints(bool active)
    {
        _currentState = active;
        // Destroyed hints stay listed and are skipped. An InputHelpHint only gets the wish, as it
        // also weighs the pad and its control; other objects are switched directly.
        foreach (var hint in _inputHints.Where(static hint => hint.Alive()))
            if (hint.Get<InputHelpHint>() is { } button)
                button.SetStateCurrentHint(active);
            else
                hint.Active = active;
    }

    protected override void OnDestroy() => _binded?.ActivityChanged -= SetInputHints;
}
