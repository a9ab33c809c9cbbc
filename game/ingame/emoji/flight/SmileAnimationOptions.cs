using Mercavia.Engine;

namespace Mercavia;

/// <summary>How large an emoji is played.</summary>
public enum SmileScaleType
{
    Undefined = 0,

    /// <summary>In a match, and on the slots of a collection.</summary>
    Shot = 1,

    /// <summary>The chosen one in a collection.</summary>
    Preview = 2,
}

/// <summary>From where to where one part of a throw plays, and in which corners of the screen that is.</summary>
public readonly record struct SmileAnimationOptions(
    Transform Sender,
    Transform Target,
    PlayerViewPositionType SenderType = PlayerViewPositionType.BottomRight,
    PlayerViewPositionType TargetType = PlayerViewPositionType.BottomLeft
)
{
    public SmileAnimationOptions(Transform place)
        : this(place, place) { }
}
