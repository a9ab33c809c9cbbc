using Mercavia.Engine;

namespace Mercavia;

/// <summary>Switches between the objects of an enabled and of a disabled look.</summary>
public sealed class DisableEnableComponent : Component
{
    bool _isVisible,
        _isEnabled;

    public List<SceneObject> Normal { get; } = [];

    public List<SceneObject> Disabled { get; } = [];

    public void SetVisible(bool isVisible)
    {
        _isVisible = isVisible;
        Show(_isEnabled ? Normal : Disabled, isVisible);
    }

    /// <summary>While it doesn't show, the look is only remembered.</summary>
    public void SetEnabled(bool isEnabled)
    {
        _isEnabled = isEnabled;
        if (!_isVisible)
            return;
        Show(Disabled, !isEnabled);
        Show(Normal, isEnabled);
    }

    public void Reset()
    {
        _isVisible = _isEnabled = false;
        Show(Normal, false);
        Show(Disabled, false);
    }

    static void Show(List<SceneObject> objects, bool active) => objects.ForEach(o => o.Active = active);
}
