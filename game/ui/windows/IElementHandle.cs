using Mercavia.Engine;

namespace Mercavia;

/// <summary>Parts of a window that others may point at, hide and show while it is open, by the kind of control and a number.</summary>
public interface IElementHandle
{
    SceneObject? GetElement(EventSource source, int id = 0);

    void HideElement(EventSource source, int id = 0);

    void ShowElement(EventSource source, int id = 0);

    /// <summary>Each name can be given once.</summary>
    void RegisterManagedUIElement(EventSource source, SceneObject? element, int id = 0);
}
