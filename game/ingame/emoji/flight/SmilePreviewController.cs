/*
 * Plays in two legs, from the thrower's point to the projectile point and then from there to the
 * hit point, and loops until the routine is stopped. The base class picks the loop by the kind of
 * thrower. One lets pooled projectiles fly and repeats their rhythm on the second leg; the other
 * moves the same thrower through both. Hits are shown on the second leg only.
 */
using System.Collections;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Shows an emoji again and again in two scenes: how it is thrown out of the picture, and how it arrives from there.</summary>
public sealed class SmilePreviewController(EmojiDefinition definition, Component coroutines)
    : SmileController(definition, coroutines, SmileScaleType.Preview)
{
    TimeSpan _cycleDelay = TimeSpan.FromSeconds(1);

    /// <summary>The pause between two showings.</summary>
    public SmilePreviewController WithCycle(TimeSpan cycle)
    {
        _cycleDelay = cycle;
        return this;
    }

    protected override IEnumerator PlayWithProjectileThrow(SmileProjectileThrower thrower, SmileControllerOptions options)
    {
        while (true)
        {
            using (var flights = CreateJoin())
            using (var arrivals = CreateJoin())
            using (var hits = CreateJoin())
            {
                // When each throw happened, on the thrower's clock. Only the gaps count: throws at
                // 2.0 and 2.4 make the second arrival start 0.4 seconds after the first, and the
                // first starts without a wait.
                var times = new List<double>();
                thrower.ResetPosition(options.ThrowerPoint);
                var way = options.GetThrowOptions(thrower, useProjectilePoint: true);
                using (
                    thrower
                        .ObserveThrow()
                        .Subscribe(_ =>
                        {
                            times.Add(thrower.World.Clock.Time);
                            // No join for hits, so Send doesn't listen for this landing and
                            // nothing is shown at the projectile point.
                            Send(flights, null, options.ProjectilePoint!, way, options);
                        })
                )
                    yield return thrower.Play(way);
                yield return flights.WaitAll();
                // They come as they went.
                for (int i = 0; i < times.Count; i++)
                {
                    if (i > 0)
                        yield return Wait.Seconds((float)(times[i] - times[i - 1]));
                    Send(arrivals, hits, options.ProjectilePoint!, options.GetProjectileOptions(), options);
                }
                yield return arrivals.WaitAll();
                yield return hits.WaitAll();
            }
            yield return Wait.Seconds((float)_cycleDelay.TotalSeconds);
        }
    }

    protected override IEnumerator PlayWithSelfThrow(SmileSelfThrower thrower, SmileControllerOptions options)
    {
        while (true)
        {
            thrower.ResetPosition(options.ThrowerPoint);
            yield return thrower.Play(options.GetThrowOptionsForSelfThrower(useProjectilePoint: true));
            using (var hits = CreateJoin())
            {
                thrower.ResetPosition(options.ProjectilePoint!);
                // Listens only during the second play; a hit told in the first, out at the
                // projectile point, has to show nothing.
                using (thrower.ObserveHit().Subscribe(_ => ShowHit(hits, options)))
                    yield return thrower.Play(options.GetProjectileOptions());
                yield return hits.WaitAll();
            }
            yield return Wait.Seconds((float)_cycleDelay.TotalSeconds);
        }
    }
}
