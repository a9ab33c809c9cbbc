using Mercavia.Engine;

namespace Mercavia;

/// <summary>Moves a slider a little, and farther each time while the input comes in every frame.</summary>
/// <param name="acceleration">What each change grows by in a second of that.</param>
/// <param name="maxDelta">The largest change at once.</param>
[LinkAction(NavigationLink.ActionType.ChangeSliderValue)]
public sealed class ChangeSliderValueAction(Slider slider, float delta, float acceleration = 0, float maxDelta = float.MaxValue)
    : NavigationAction
{
    double _lastCallTime = double.MinValue;
    float _curentDelta;

    /// <summary>A twentieth of the range, or the next whole number, in the direction in which it lies on the screen.</summary>
    public static ChangeSliderValueAction Towards(Slider slider, Direction direction) => new(slider, slider.StepTowards(direction.Way()));

    public override void Do()
    {
        if (!ActivityIndicator.IsActive || !slider.CanInteract)
            return;
        var clock = World.Clock;
        _curentDelta = clock.RealTime - _lastCallTime < 2 * clock.RealDelta ? _curentDelta + acceleration * clock.RealDelta : 0;
        slider.Value += Math.Clamp(delta + _curentDelta, -Math.Abs(maxDelta), Math.Abs(maxDelta));
        _lastCallTime = clock.RealTime;
    }
}
