using Mercavia.Engine;

namespace Mercavia;

/// <summary>Whoever throws an emoji, before the panel of a player.</summary>
public abstract class SmileThrower : SmileAnimatorBase
{
    /// <summary>What is left where it hits.</summary>
    public required Template Hit { get; init; }

    public void ResetPosition(Transform place) => Transform.Position = place.Position;
}
