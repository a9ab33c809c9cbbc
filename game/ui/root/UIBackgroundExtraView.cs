using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a skin adds to its picture. Parts of it show only in the states that its template names.</summary>
public sealed class UIBackgroundExtraView : Component
{
    readonly Dictionary<UIBackgroundState, SceneObject[]> _showElementsAtState = new();
    UIBackgroundState _currentState = UIBackgroundState.MainMenu;

    /// <summary>Names the parts of a state. In the template those of the main menu are on, all others off.</summary>
    public void Add(UIBackgroundState state, params SceneObject[] parts) => _showElementsAtState[state] = parts;

    public void SetState(UIBackgroundState state)
    {
        if (_currentState == state)
            return;
        SetNotActive(_currentState);
        SetActive(state);
        _currentState = state;
    }

    public void SetActive(UIBackgroundState state) => Switch(state, true);

    public void SetNotActive(UIBackgroundState state) => Switch(state, false);

    void Switch(UIBackgroundState state, bool active)
    {
        foreach (var part in _showElementsAtState.GetValueOrDefault(state, []))
            part.Active = active;
    }
}
