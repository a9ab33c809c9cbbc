using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Where a die comes to rest.</summary>
/// <param name="Place">In the world.</param>
/// <param name="Size">On the board a multiple of the die's own size, on a panel its width there.</param>
sealed record DiceTarget(SceneObject Parent, Vector2 Place, float Size, bool IsOnPanel);

/// <summary>How long a die flies: two arcs of one length, with a bounce between them shortly before the goal.</summary>
sealed class DiceFlight(Random random)
{
    /// <summary>Seconds of an arc, and how much they differ.</summary>
    const float AnimDuration = .5f, RndTime = .2f;

    /// <summary>Share of the way where it bounces.</summary>
    public const float Bounce = .8f;

    /// <summary>How high the arcs rise, as shares of the screen's height.</summary>
    public const float FirstLift = .1f, SecondLift = .04f;

    public float Arc { get; } = AnimDuration + (random.NextSingle() - .5f) * RndTime;

    public float Duration => 2 * Arc;
}
