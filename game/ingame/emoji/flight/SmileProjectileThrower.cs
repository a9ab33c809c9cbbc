using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Stays where it is, and throws something each time its animation says so.</summary>
public sealed class SmileProjectileThrower : SmileThrower
{
    readonly Subject<Unit> _onThrow = new();

    public required Template Projectile { get; init; }

    public required Transform ProjectileThrowPosition { get; init; }

    /// <summary>Where things leave its hand, for those of its animations in which that is elsewhere.</summary>
    public Dictionary<SmileSpineAnimationType, Transform> ProjectilePositionPerAnimation { get; init; } = [];

    public Observable<Unit> ObserveThrow() => _onThrow;

    public Transform GetProjectileThrowPosition(PlayerViewPositionType sender, PlayerViewPositionType target) =>
        Rotator is SmileRotatorOnSpine rotator
            ? ProjectilePositionPerAnimation.GetValueOrDefault(rotator.GetAnimationType(sender, target), ProjectileThrowPosition)
            : ProjectileThrowPosition;

    protected override IDisposable OnBeforePlay(SmileAnimationOptions options) =>
        Disposable.Combine(
            On(AnimationEventType.Finished, () => IsFinished = true),
            On(AnimationEventType.Throw, () => _onThrow.OnNext(Unit.Default))
        );

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _onThrow.Dispose();
    }
}
