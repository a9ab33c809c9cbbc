using Mercavia.Engine;

namespace Mercavia;

/// <summary>The view of a <see cref="ScreenElement{TView}"/>. Its template fills the place that the lobby has for it.</summary>
public abstract class ScreenElementView : Component, IScreenElement
{
    public virtual void Show() => Object.Active = true;

    public virtual void Hide() => Object.Active = false;

    public virtual void Reset()
    {
        Hide();
        Show();
    }
}
