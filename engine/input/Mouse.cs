using System.Numerics;

namespace Mercavia.Engine;

/// <summary>The mouse, in pixels from the window's upper left corner.</summary>
public sealed class Mouse
{
    /// <summary>Where the mouse is before its first movement, and while it is outside the window.</summary>
    public static readonly Vector2 Nowhere = new(-1);

    Vector2 _position = Nowhere,
        _wheel;
    Vector2? _next;

    public ButtonState Left { get; } = new();

    public ButtonState Right { get; } = new();

    public ButtonState Middle { get; } = new();

    public Vector2 Position { get; private set; } = Nowhere;

    /// <summary>It is elsewhere than in the frame before.</summary>
    public bool Moved { get; private set; }

    /// <summary>Notches turned in this frame; up and right are positive.</summary>
    public Vector2 Wheel { get; private set; }

    /// <summary>It moves, turns its wheel or holds a button in this frame.</summary>
    public bool InUse => Moved || Wheel != Vector2.Zero || Left.Down || Right.Down || Middle.Down;

    /// <summary>Whoever clicks and moves on within one frame has clicked where he was: he is elsewhere in the next.</summary>
    public void MoveTo(Vector2 pixel)
    {
        if (Left.WasLetGo || Right.WasLetGo || Middle.WasLetGo)
            _next = pixel;
        else
            _position = pixel;
    }

    public void Turn(Vector2 notches) => _wheel += notches;

    internal void Update()
    {
        Moved = Position != _position;
        Position = _position;
        _position = _next ?? _position;
        _next = null;
        Wheel = _wheel;
        _wheel = Vector2.Zero;
        Left.Update();
        Right.Update();
        Middle.Update();
    }
}
