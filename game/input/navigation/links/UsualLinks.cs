using Mercavia.Engine;

namespace Mercavia;

/// <summary>What pads do in every window, unless it says otherwise.</summary>
static class UsualLinks
{
    static readonly MoveLinkInput[] Steps = [MoveLinkInput.LSS, MoveLinkInput.DPad];

    /// <summary>At a control: steps lead to what lies nearest, the lower button presses.</summary>
    public static IEnumerable<NavigationLink> Of(Selectable control)
    {
        foreach (var direction in DirectionExtensions.All)
        foreach (var input in Steps)
            yield return Usual(
                NavigationUtils.DirectionToInputEventType(direction, input),
                control is Slider slider && slider.TakesStep(direction.Way()) ? ChangeSliderValueAction.Towards(slider, direction)
                    : input == MoveLinkInput.LSS ? new MoveToBoardAction(direction)
                    : new MoveToNeighbourAction(direction)
            );
        yield return Usual(InputEventType.SouthButtonPressed, new PressAction(control));
    }

    /// <summary>Anywhere in a window: the right button closes it, Start pauses the match, the shoulders turn its pages, the right stick hurries through its lists.</summary>
    public static IEnumerable<NavigationLink> Of(NavigationMap map)
    {
        yield return Usual(InputEventType.EastButtonPressed, new EscapeClickAction());
        yield return Usual(InputEventType.StartButtonPressed, new PauseAction());
        yield return Usual(InputEventType.LeftBumperPressed, new TurnPageAction(-1));
        yield return Usual(InputEventType.RightBumperPressed, new TurnPageAction(1));
        foreach (var direction in new[] { Direction.Up, Direction.Down })
            yield return Usual(NavigationUtils.DirectionToInputEventType(direction, MoveLinkInput.RSS), new HurryAction(direction));
    }

    static NavigationLink Usual(InputEventType input, NavigationAction action) => new(input, action) { IsUsual = true };
}
