using System.Numerics;

namespace Mercavia.Engine;

/// <summary>A bone of one skeleton as it stands now; what clips move. Places are measured from the joint of the bone above.</summary>
public sealed class Bone
{
    internal Bone(string name, Bone? parent)
    {
        Name = name;
        Parent = parent;
    }

    public string Name { get; }

    public Bone? Parent { get; }

    public Vector2 Place { get; set; }

    /// <summary>Degrees counter-clockwise.</summary>
    public float Angle { get; set; }

    public Vector2 Scale { get; set; }

    public float Opacity { get; set; }

    public Sprite? Sprite { get; set; }

    /// <summary>From the bone to its skeleton, y up.</summary>
    public Matrix3x2 ToSkeleton =>
        Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateRotation(Angle * (MathF.PI / 180)) * Matrix3x2.CreateTranslation(Place)
        * (Parent?.ToSkeleton ?? Matrix3x2.Identity);
}
