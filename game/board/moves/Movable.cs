using System.Collections;
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Which way a pawn looks.</summary>
public enum Directions
{
    LookRight = 0,
    LookLeft = 1,
}

/// <summary>
/// A place that moves over time, for whoever listens. It shows nothing itself. A movement runs to its end: another that is asked for
/// meanwhile is left out.
/// </summary>
public sealed class Movable(IContext context) : Entity(context)
{
    bool _isMoving;

    public event Action<Vector3>? PositionChanged;

    /// <summary>Tells a scale, mirrored for who looks left.</summary>
    public event Action<Vector3>? LookDirectionChange;

    public event Action? StartMove;

    public event Action? EndMove;

    public Vector3 Position { get; private set; }

    public Vector3 LookDirection { get; private set; } = Vector3.One;

    /// <summary>Straight on.</summary>
    /// <param name="speed">A second's way.</param>
    public void Move(Vector3 from, Vector3 to, float speed)
    {
        if (speed > 0)
            Start([from, to], Eases.Linear, Vector3.Distance(from, to) / speed);
    }

    /// <summary>From point to point, beginning at the first.</summary>
    /// <param name="animationTime">Seconds between two points.</param>
    public void Move(IReadOnlyList<Vector3> points, Ease ease, float animationTime)
    {
        if (animationTime > 0 && Start(points, ease, animationTime))
            LookDirectionChange?.Invoke(LookDirection);
    }

    public void SetLookDirection(Directions direction)
    {
        LookDirection = new Vector3(direction == Directions.LookLeft ? -1 : 1, 1, 1);
        LookDirectionChange?.Invoke(LookDirection);
    }

    /// <summary>Forgets all listeners.</summary>
    public void Release()
    {
        PositionChanged = LookDirectionChange = null;
        StartMove = EndMove = null;
    }

    bool Start(IReadOnlyList<Vector3> points, Ease ease, float seconds)
    {
        if (_isMoving)
            return false;
        CoroutineManager.StartCoroutine(Walk(points, ease, seconds));
        return true;
    }

    IEnumerator Walk(IReadOnlyList<Vector3> points, Ease ease, float seconds)
    {
        _isMoving = true;
        Position = points[0];
        StartMove?.Invoke();
        for (int i = 1; i < points.Count; i++)
        for (double time = 0; time < seconds; )
        {
            yield return null;
            time += World.Clock.Delta;
            Position = Vector3.Lerp(points[i - 1], points[i], ease((float)Math.Min(1, time / seconds)));
            PositionChanged?.Invoke(Position);
        }
        yield return null;
        _isMoving = false;
        EndMove?.Invoke();
    }
}
