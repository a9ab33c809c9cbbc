using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>A bone of one skeleton: what clips move. Places are measured from the joint of the bone above.</summary>
public sealed class Bone
{
    readonly SpriteRenderer _picture;

    internal Bone(SceneObject o)
    {
        Object = o;
        _picture = o.Add<SpriteRenderer>();
    }

    public string Name => Object.Name;

    /// <summary>Where it stands in the world, for things that it carries.</summary>
    public SceneObject Object { get; }

    public Vector2 Place { get; set; }

    /// <summary>Degrees counter-clockwise.</summary>
    public float Angle { get; set; }

    public Vector2 Scale { get; set; }

    public float Opacity { get; set; }

    public Sprite? Sprite { get; set; }

    internal void SetOrder(string layer, int order) => (_picture.Layer, _picture.Order) = (layer, order);

    internal void SetEffect(ColorEffect? effect) => _picture.Effect = effect;

    /// <summary>Puts the object where the bone is. Between two frames the pose changes several times, the picture once.</summary>
    internal void Settle()
    {
        var transform = Object.Transform;
        transform.LocalPosition = new Vector3(Place, 0);
        transform.LocalRotation = Angle;
        transform.LocalScale = new Vector3(Scale, 1);
        _picture.Sprite = Sprite;
        _picture.Color = SKColors.White.WithAlpha((byte)(Math.Clamp(Opacity, 0, 1) * 255 + .5f));
    }
}
