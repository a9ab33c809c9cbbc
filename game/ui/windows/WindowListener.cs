namespace Mercavia;

/// <summary>Lets windows be heard as they open and close, and the boosters beside the dice when they are touched.</summary>
public abstract class WindowListener<TWindow> : Entity
    where TWindow : struct, Enum
{
    const string OPEN_SOUND = "window_open",
        CLOSE_SOUND = "window_close",
        GADGET_CLICK_SOUND = "gadget_click",
        GADGET_HIGHLITED_SOUND = "gadget_over";

    protected WindowListener(IContext context, IUIManager<TWindow> uiManager)
        : base(context)
    {
        uiManager.WindowOpened += window => Play(window.TypeWindow, OPEN_SOUND);
        uiManager.BeforeWindowClosed += (window, _) => Play(window.TypeWindow, CLOSE_SOUND);
        uiManager.EventFromEventSource += (control, _) =>
        {
            if (GetButtonSound(control) is { } sound)
                AudioManager?.PlayFx(sound);
        };
    }

    /// <summary>Screens make no sound, nor does what is always there.</summary>
    static bool IsWindow(TWindow type) => !type.Is(WindowTraits.Silent);

    void Play(TWindow window, string sound)
    {
        if (IsWindow(window))
            AudioManager?.PlayFx(sound);
    }

    static string? GetButtonSound(EventSource type) =>
        type switch
        {
            EventSource.WndDiceThrowReRollBtn
            or EventSource.WndDiceThrowEvenBtn
            or EventSource.WndDiceThrowOddBtn
            or EventSource.WndDiceThrowPairBtn => GADGET_CLICK_SOUND,
            EventSource.WndDiceThrowEvenHighlightOn or EventSource.WndDiceThrowOddHighlightOn or EventSource.WndDiceThrowPairHighlightOn =>
                GADGET_HIGHLITED_SOUND,
            _ => null,
        };
}
