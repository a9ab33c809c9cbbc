using System.Numerics;

namespace Mercavia.Engine;

/// <summary>What one control reports in a frame.</summary>
/// <param name="Value">A button gives 0 or 1 in X; places and movements are in pixels, sticks run from -1 to 1 with up positive.</param>
/// <param name="Moving">The value is a movement within this frame, so an equal one in the next frame is news too.</param>
readonly record struct ControlReading(Vector2 Value, bool Down = false, bool Pressed = false, bool Released = false, bool Moving = false)
{
    public static ControlReading Of(ButtonState button) =>
        new(button.Down ? Vector2.UnitX : Vector2.Zero, button.Down, button.Pressed, button.Released);

    /// <summary>Something that is pushed part of the way, such as a trigger. It counts as down from the middle on.</summary>
    public static ControlReading Of(Vector2 value, bool moving = false) => new(value, value.Length() >= .5f, Moving: moving);
}
