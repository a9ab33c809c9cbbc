using Mercavia.Engine;

namespace Mercavia;

/// <summary>Leads to the left or the right when the player swipes: what he pulls to the right comes from the left.</summary>
public sealed class XAxisSwipeArea : Component
{
    /// <summary>Fired by a swipe to the right.</summary>
    public ExecutableEventSource Left { get; } = new();

    /// <summary>Fired by a swipe to the left.</summary>
    public ExecutableEventSource Right { get; } = new();

    protected override void OnCreate() => Object.GetOrAdd<SwipeArea>().Swiped.Keep(direction =>
    {
        if (direction == SwipeDirection.Right)
            Left.Invoke();
        else if (direction == SwipeDirection.Left)
            Right.Invoke();
    });
}
