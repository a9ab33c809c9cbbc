using Mercavia.Engine;

namespace Mercavia;

/// <summary>Hints beside something that keys and gamepads can reach. They show while it has the focus.</summary>
public sealed class InputHelpHintDisplayer : Component
{
    public IReadOnlyList<SceneObject> InputHints { get; init; } = [];

    public void SetInputHints(bool active)
    {
        foreach (var hint in InputHints)
            hint.Active = active;
    }
}
