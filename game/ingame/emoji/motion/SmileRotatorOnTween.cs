using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Points at its target after a moment.</summary>
public class SmileRotatorOnTween : SmileRotatorMirrorer
{
    float? _rotation;
    Routine? _rotationRoutine;
    Tween? _rotateTween;

    public required Transform RotateTransform { get; init; }

    /// <summary>Seconds until it turns, and for the turn.</summary>
    public float RotationDelay { get; init; }

    public float RotationTime { get; init; } = .2f;

    public override void Init(SmileAnimationOptions options)
    {
        base.Init(options);
        _rotation ??= RotateTransform.LocalRotation;
    }

    public override void StartRotation()
    {
        RotateTransform.LocalRotation = _rotation ?? 0;
        MirrorIfNeeded();
        _rotationRoutine = StartRoutine(RotateToTargetRoutine());
    }

    public override void StopRotation()
    {
        _rotationRoutine?.Stop();
        _rotateTween?.Kill();
        (_rotationRoutine, _rotateTween) = (null, null);
    }

    /// <summary>The angle at which it points at a target, within the part that may be mirrored.</summary>
    protected virtual float RotateToTarget(Transform target)
    {
        var way = GetDirection(Transform, target);
        return RotateTransform.LocalRotation + MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
    }

    IEnumerator RotateToTargetRoutine()
    {
        yield return Wait.Seconds(RotationDelay);
        _rotateTween = RotateTransform.TurnTo(RotateToTarget(Options.Target), RotationTime, shortest: true);
    }
}

/// <summary>The same for a picture that points elsewhere than left while it rests.</summary>
public sealed class SmileRotatorDirectional : SmileRotatorOnTween
{
    /// <summary>Two points of the picture: it points from the first to the second.</summary>
    public required Transform FromDirectionPoint { get; init; }

    public required Transform ToDirectionPoint { get; init; }

    protected override float RotateToTarget(Transform target)
    {
        var (wanted, rest) = (GetDirection(Transform, target), GetDirection(FromDirectionPoint, ToDirectionPoint));
        return (MathF.Atan2(wanted.Y, wanted.X) - MathF.Atan2(rest.Y, rest.X)) * 180 / MathF.PI;
    }
}
