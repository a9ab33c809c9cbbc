using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Clicks a button that answers and shows, wherever the focus is.</summary>
[LinkAction(NavigationLink.ActionType.ButtonClick)]
public class ButtonClickAction(Button button) : NavigationAction
{
    public override void Do() => button.Click();
}

/// <summary>Clicks the first button of several that is switched on itself.</summary>
[LinkAction(NavigationLink.ActionType.ButtonClick)]
public sealed class ButtonClickFirstActiveAction(params Button[] buttons) : NavigationAction
{
    public override void Do() => Array.Find(buttons, static button => button is { Object.Active: true })?.Click();
}

/// <summary>Clicks a button only while another input comes in the same frame, before the link's own.</summary>
[LinkAction(NavigationLink.ActionType.CompositeButtonClick)]
public sealed class CompositeButtonClickAction(Button button, InputEventType additionalEvent) : ButtonClickAction(button)
{
    bool _listens;
    long _frame = -1;

    public override void Initialize(NavigationLink? link, IActivatableNavigation activityIndicator)
    {
        base.Initialize(link, activityIndicator);
        if (_listens || InputProvider.Of(World).InputModule is not { } input)
            return;
        _listens = true;
        input.AddEvent(additionalEvent, OnAddtitionalEvent, InputAvaliability.MainContollerOnly);
        Disposable
            .Create(() => input.RemoveEvent(additionalEvent, OnAddtitionalEvent, InputAvaliability.MainContollerOnly))
            .AddTo(activityIndicator.Mono);
    }

    void OnAddtitionalEvent() => _frame = World.Clock.Frame;

    public override void Do()
    {
        if (_frame == World.Clock.Frame)
            base.Do();
    }
}
