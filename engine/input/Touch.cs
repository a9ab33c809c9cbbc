using System.Numerics;

namespace Mercavia.Engine;

public enum TouchPhase
{
    Began,
    Moved,
    Resting,
    Ended,
}

/// <summary>A finger on the screen in this frame, in pixels. The left mouse button counts as finger <see cref="Touches.MouseFinger"/>.</summary>
public sealed record Touch(int Finger, TouchPhase Phase, Vector2 Position, Vector2 Moved);
