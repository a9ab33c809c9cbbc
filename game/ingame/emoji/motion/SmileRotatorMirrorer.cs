using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Looks left, and is mirrored for what lies to its right. It stays as it was turned last.</summary>
public class SmileRotatorMirrorer : SmileRotatorBase
{
    static readonly Vector3 MirrorVector = new(-1, 1, 1);

    public override void StartRotation() => MirrorIfNeeded();

    public override void StopRotation() { }

    protected void MirrorIfNeeded()
    {
        if (NeedToMirror())
            Transform.LocalScale *= MirrorVector;
    }

    protected virtual bool NeedToMirror() => GetDirection(Transform, Options.Target).X < 0;

    /// <summary>From a target to a thing, as the thing sees it that may be mirrored; zero where both are one.</summary>
    protected static Vector2 GetDirection(Transform from, Transform target)
    {
        var way = from.Position - target.Position;
        float length = way.Length();
        var scale = from.Scale;
        return length <= 1e-5f ? Vector2.Zero : new Vector2(way.X * MathF.Sign(scale.X), way.Y * MathF.Sign(scale.Y)) / length;
    }
}
