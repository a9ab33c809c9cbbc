using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Tells where the pointer or the cursor of gamepads is on the board, and how two fingers spread or close. The wheel counts as two fingers.</summary>
public sealed class MouseInputHandler : Component
{
    /// <summary>Pixels that fingers would spread for one notch of the wheel.</summary>
    const float Notch = 40;

    Vector2 _position;
    float? _distance;

    /// <summary>In the world; only when it has moved.</summary>
    public event Action<Vector2>? PointerPositionChanged;

    /// <summary>By how many pixels the fingers are farther apart than in the frame before.</summary>
    public event Action<float>? TwoTouchesMoving;

    public event Action? TwoTouchesEnded;

    protected override void OnUpdate()
    {
        HandleTouches();
        if (World.Input.Mouse.Wheel.Y is var notches && notches != 0 && !World.Pointers.IsOverCanvas(World.Input.Mouse.Position))
        {
            TwoTouchesMoving?.Invoke(notches * Notch);
            TwoTouchesEnded?.Invoke();
        }
        var position = InputProvider.Of(World).CurrentBoard is { IsSteered: true } board
            ? board.GetCursorPosition()
            : World.Camera.ToWorld(World.Input.Mouse.Position);
        if (position == _position)
            return;
        _position = position;
        PointerPositionChanged?.Invoke(position);
    }

    void HandleTouches()
    {
        if (
            World.Input.Touches.Now
            is [{ Phase: TouchPhase.Moved or TouchPhase.Resting } one, { Phase: TouchPhase.Moved or TouchPhase.Resting } other]
        )
        {
            float distance = Vector2.Distance(one.Position, other.Position);
            if (_distance is { } before && distance != before)
                TwoTouchesMoving?.Invoke(distance - before);
            _distance = distance;
        }
        else if (World.Input.Touches.Now.Count == 0 && _distance != null)
        {
            _distance = null;
            TwoTouchesEnded?.Invoke();
        }
    }
}
