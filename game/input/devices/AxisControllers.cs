namespace Mercavia;

/// <summary>Repeats an action while an axis is pushed: at once when it comes from its rest, then at intervals.</summary>
/// <param name="moveDelay">Seconds.</param>
/// <param name="axisBorder">From here on it counts as pushed.</param>
public sealed class TriggerController(Func<float> axis, Action action, float moveDelay, float axisBorder)
{
    float _waited;

    /// <summary>Call it once a frame.</summary>
    /// <param name="seconds">That the frame took.</param>
    public void CheckInput(float seconds)
    {
        if (axis() < axisBorder)
            _waited = moveDelay;
        else if (_waited < moveDelay)
            _waited += seconds;
        else
        {
            _waited = 0;
            action();
        }
    }
}

/// <summary>Makes steps in four directions of two axes, in that to which a stick is pushed farther.</summary>
/// <param name="step">Takes the direction.</param>
public sealed class DirectionalController(
    Func<float> vertical,
    Func<float> horizontal,
    Action<Direction> step,
    float axisBorder,
    float moveDelay
)
{
    readonly TriggerController[] _sides =
    [
        .. DirectionExtensions.All.Select(direction => new TriggerController(
            () => PushTo(direction, vertical(), horizontal()),
            () => step(direction),
            moveDelay,
            axisBorder
        )),
    ];

    static float PushTo(Direction direction, float vertical, float horizontal) =>
        direction switch
        {
            Direction.Up or Direction.Down when Math.Abs(vertical) < Math.Abs(horizontal) => 0,
            Direction.Left or Direction.Right when Math.Abs(vertical) >= Math.Abs(horizontal) => 0,
            Direction.Up => vertical,
            Direction.Down => -vertical,
            Direction.Left => -horizontal,
            _ => horizontal,
        };

    /// <inheritdoc cref="TriggerController.CheckInput"/>
    public void CheckInput(float seconds)
    {
        foreach (var side in _sides)
            side.CheckInput(seconds);
    }
}
