/*
 * Takes a throw straight from the thrower's point to the hit point. The base class calls one of
 * two overrides by the kind of thrower; both hand a single throw to Repeat, which plays it once
 * and, if a cycle was set, goes on with pauses until stopped. A single throw ends only when the
 * thrower's play and the flights and hits it caused are through.
 */
using System.Collections;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Throws an emoji from one place to another, once or again and again.</summary>
public sealed class SmileShotController(EmojiDefinition definition, Component coroutines)
    : SmileController(definition, coroutines, SmileScaleType.Shot)
{
    TimeSpan? _cycleDelay;

    /// <summary>Repeats it, with a pause in between.</summary>
    public SmileShotController WithCycle(TimeSpan cycle)
    {
        _cycleDelay = cycle;
        return this;
    }

    protected override IEnumerator PlayWithProjectileThrow(SmileProjectileThrower thrower, SmileControllerOptions options) =>
        Repeat(() => PlayOnce(thrower, options));

    protected override IEnumerator PlayWithSelfThrow(SmileSelfThrower thrower, SmileControllerOptions options) =>
        Repeat(() => PlayOnce(thrower, options));

    IEnumerator Repeat(Func<IEnumerator> play)
    {
        yield return play();
        // Read again after each throw. With null the routine ends after the first, and the base
        // class can tell the finish.
        while (_cycleDelay is { } pause)
        {
            yield return Wait.Seconds((float)pause.TotalSeconds);
            yield return play();
        }
    }

    IEnumerator PlayOnce(SmileProjectileThrower thrower, SmileControllerOptions options)
    {
        using var flights = CreateJoin();
        using var hits = CreateJoin();
        thrower.ResetPosition(options.ThrowerPoint);
        var way = options.GetThrowOptions(thrower, useProjectilePoint: false);
        using var throws = thrower.ObserveThrow().Subscribe(_ => Send(flights, hits, options.ThrowerPoint, way, options));
        yield return thrower.Play(way);
        // Flights come before hits: a landing adds its hit to the other join, so waiting for hits
        // earlier could find none yet.
        yield return flights.WaitAll();
        yield return hits.WaitAll();
    }

    IEnumerator PlayOnce(SmileSelfThrower thrower, SmileControllerOptions options)
    {
        using var hits = CreateJoin();
        thrower.ResetPosition(options.ThrowerPoint);
        using var landings = thrower.ObserveHit().Subscribe(_ => ShowHit(hits, options));
        yield return thrower.Play(options.GetThrowOptionsForSelfThrower(useProjectilePoint: false));
        yield return hits.WaitAll();
    }
}
