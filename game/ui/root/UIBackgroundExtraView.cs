using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a skin adds to its picture. Parts of it show only in the states that its template names.</summary>
public sealed class UIBackgroundExtraView : Component
{
    readonly Dictionary<UIBackgroundState, SceneObject[]> _parts = new();
    UIBackgroundState _state = UIBackgroundState.MainMenu;

    /// <summary>Names the parts of a state. In the template those of the main menu are on, all others off.</summary>
    public void Add(UIBackgroundState state, params SceneObject[] parts) => _parts[state] = parts;

    public void SetState(UIBackgroundState state)
    {
        if (_state == state)
            return;
        SetActive(_state, false);
        SetActive(state, true);
        _state = state;
    }

    void SetActive(UIBackgroundState state, bool active)
    {
        foreach (var part in _parts.GetValueOrDefault(state, []))
            part.Active = active;
    }
}
