using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A part of a cell that is shown at times.</summary>
public class ElementView : Component, IElementView
{
    public required SceneObject Element { get; init; }

    public bool Visible => Element.Active;

    public virtual void SetVisible(bool isVisible) => Element.Active = isVisible;
}

/// <summary>A part that reads the same on every side of the board: on mirrored cells it is mirrored back.</summary>
public class ReadableView : ElementView, IScaleableView
{
    public void Scale(Vector3 scale) => Element.Transform.LocalScale *= scale;
}
