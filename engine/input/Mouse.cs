using System.Numerics;

namespace Mercavia.Engine;

/// <summary>The mouse, in pixels from the window's upper left corner.</summary>
public sealed class Mouse
{
    Vector2 _wheel;

    public ButtonState Left { get; } = new();

    public ButtonState Right { get; } = new();

    public ButtonState Middle { get; } = new();

    public Vector2 Position { get; private set; } = new(-1);

    /// <summary>Notches turned in this frame; up and right are positive.</summary>
    public Vector2 Wheel { get; private set; }

    public void MoveTo(Vector2 pixel) => _position = pixel;

    public void Turn(Vector2 notches) => _wheel += notches;

    Vector2 _position = new(-1);

    internal void Update()
    {
        Position = _position;
        Wheel = _wheel;
        _wheel = Vector2.Zero;
        Left.Update();
        Right.Update();
        Middle.Update();
    }
}
