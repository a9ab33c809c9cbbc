using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The way of something thrown from panel to panel.</summary>
static class SmileFlight
{
    /// <summary>Height of the arc, as a share of the screen's, and how much larger a thing looks at its top.</summary>
    const float Lift = .3f,
        Growth = .7f;

    /// <summary>Flies in an arc to where a place is now.</summary>
    public static Tween FlyTo(this Transform thing, Transform target, float seconds)
    {
        var (from, to, size) = (thing.Position, target.Position, thing.LocalScale);
        float height = thing.Object.World.Camera.Height * Lift;
        return thing.Object.World.Tweens.To(
            0f,
            1,
            seconds,
            share =>
            {
                float rise = 4 * share * (1 - share);
                thing.Position = Vector3.Lerp(from, to, share) + new Vector3(0, rise * height, 0);
                float near = 1 + rise * Growth;
                thing.LocalScale = size * new Vector3(near, near, 1);
            },
            thing
        );
    }
}
