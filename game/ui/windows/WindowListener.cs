namespace Mercavia;

/// <summary>Lets windows be heard as they open and close, and the boosters beside the dice when they are touched.</summary>
public abstract class WindowListener<TWindow> : Entity
    where TWindow : struct, Enum
{
    protected WindowListener(IContext context, IUIManager<TWindow> uiManager)
        : base(context)
    {
        uiManager.WindowOpened += window =>
        {
            if (window.Sound is { } sound)
                AudioManager?.PlayFx(sound);
        };
        uiManager.BeforeWindowClosed += (window, _) =>
        {
            // Screens make no sound, nor does what is always there.
            if (!window.TypeWindow.Is(WindowTraits.Silent))
                AudioManager?.PlayFxIfSilent(Sounds.WindowClose);
        };
        uiManager.EventFromEventSource += (control, _) =>
        {
            if (GetButtonSound(control) is { } sound)
                AudioManager?.PlayFx(sound);
        };
    }

    static string? GetButtonSound(EventSource type) =>
        type switch
        {
            EventSource.WndDiceThrowReRollBtn
            or EventSource.WndDiceThrowEvenBtn
            or EventSource.WndDiceThrowOddBtn
            or EventSource.WndDiceThrowPairBtn => Sounds.GadgetClick,
            EventSource.WndDiceThrowEvenHighlightOn or EventSource.WndDiceThrowOddHighlightOn or EventSource.WndDiceThrowPairHighlightOn =>
                Sounds.GadgetOver,
            _ => null,
        };
}
