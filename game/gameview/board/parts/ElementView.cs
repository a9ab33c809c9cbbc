using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A part of a cell that is shown at times. It reads the same on every side of the board: on mirrored cells it is mirrored back.</summary>
public class ElementView : Component, IElementView, IScaleableView
{
    public required SceneObject Element { get; init; }

    public bool Visible => Element.Active;

    public virtual void SetVisible(bool isVisible) => Element.Active = isVisible;

    public virtual void Scale(Vector3 scale) => Element.Transform.LocalScale *= scale;
}

/// <summary>A part that lies in the slant of its cell, so that only something on it is mirrored back.</summary>
public class NotMirroredView : ElementView
{
    /// <summary>Null when all of it follows the slant.</summary>
    public SceneObject? NotMirroredElement { get; init; }

    public override void Scale(Vector3 scale)
    {
        if (NotMirroredElement != null)
            NotMirroredElement.Transform.LocalScale *= scale;
    }
}
