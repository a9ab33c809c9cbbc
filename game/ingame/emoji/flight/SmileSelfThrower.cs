/*
 * The thrower is its own projectile: a play puts it at the sender's place, and the animation's
 * Throw event starts the tween to the target. The animation's end or the landing, whichever comes
 * first, finishes the play. A hit is told by the animation or else by the landing.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Flies to the target itself.</summary>
public sealed class SmileSelfThrower : SmileThrower
{
    readonly Subject<Unit> _onHit = new(),
        _onThrow = new();
    Tween? _move;

    /// <summary>Seconds.</summary>
    public float MoveDuration { get; init; } = 1;

    /// <summary>Once for each flight: when the animation says so, else when it lands.</summary>
    public Observable<Unit> ObserveHit() => _onHit;

    public Observable<Unit> ObserveThrow() => _onThrow;

    protected override IDisposable OnBeforePlay(SmileAnimationOptions options)
    {
        _move?.Kill();
        Transform.Position = options.Sender.Position;
        // New for each play and shared by the Hit handler and Land, so a landing after a told hit
        // stays silent.
        bool hasHit = false;
        return Disposable.Combine(On(AnimationEventType.Finished, () => IsFinished = true), On(AnimationEventType.Throw, () =>
            {
                _onThrow.OnNext(Unit.Default);
                _move = Transform.FlyTo(options.Target, MoveDuration).Then(Land);
            }), On(AnimationEventType.Hit, () =>
            {
                hasHit = true;
                _onHit.OnNext(Unit.Default);
            }));

        void Land()
        {
            IsFinished = true;
            if (!hasHit)
                _onHit.OnNext(Unit.Default);
        }
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _move?.Kill();
        _onHit.Dispose();
        _onThrow.Dispose();
    }
}
