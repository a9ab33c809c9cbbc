using Mercavia.Engine;

namespace Mercavia;

/// <summary>Where a whole throw plays.</summary>
/// <param name="ThrowerPoint">Where the thrower stands.</param>
/// <param name="HitPoint">Where it hits.</param>
/// <param name="ProjectilePoint">Out of sight: a preview throws to there, and lets things arrive from there.</param>
public sealed record SmileControllerOptions(
    Transform ThrowerPoint,
    Transform HitPoint,
    Transform? ProjectilePoint = null,
    PlayerViewPositionType SenderCorner = PlayerViewPositionType.BottomRight,
    PlayerViewPositionType TargetCorner = PlayerViewPositionType.BottomLeft
)
{
    public SmileAnimationOptions GetThrowOptionsForSelfThrower(bool useProjectilePoint) =>
        new(ThrowerPoint, useProjectilePoint ? ProjectilePoint! : HitPoint, SenderCorner, TargetCorner);

    public SmileAnimationOptions GetThrowOptions(SmileProjectileThrower thrower, bool useProjectilePoint) =>
        GetThrowOptionsForSelfThrower(useProjectilePoint) with
        {
            Sender = thrower.GetProjectileThrowPosition(SenderCorner, TargetCorner),
        };

    public SmileAnimationOptions GetHitOptions() => new(HitPoint);

    public SmileAnimationOptions GetProjectileOptions() => new(ProjectilePoint!, HitPoint);
}
