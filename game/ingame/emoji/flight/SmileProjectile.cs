/*
 * Flies from the sender's place to the target's with a tween that starts with the play and
 * finishes it on landing. The hit is told by the animation's event or, failing that, by the
 * landing.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>What flies from one player to another.</summary>
public sealed class SmileProjectile : SmileAnimatorBase
{
    readonly Subject<Unit> _onHit = new();
    Tween? _move;

    /// <summary>Seconds.</summary>
    public float MoveDuration { get; init; } = 1;

    /// <summary>Once for each flight: when the animation says so, else when it lands.</summary>
    public Observable<Unit> ObserveHit() => _onHit;

    protected override IDisposable OnBeforePlay(SmileAnimationOptions options)
    {
        _move?.Kill();
        Transform.Position = options.Sender.Position;
        // Belongs to one play, as the projectile is used again. A hit told after 0.8 of 1 second
        // keeps the landing from telling it twice.
        bool hasHit = false;
        _move = Transform
            .FlyTo(options.Target, MoveDuration)
            .Then(() =>
            {
                IsFinished = true;
                if (!hasHit)
                    _onHit.OnNext(Unit.Default);
            });
        return On(AnimationEventType.Hit, () =>
        {
            hasHit = true;
            _onHit.OnNext(Unit.Default);
        });
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _move?.Kill();
        _onHit.Dispose();
    }
}
