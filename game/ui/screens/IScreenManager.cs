namespace Mercavia;

/// <summary>What the top panel shows on its left.</summary>
public enum ButtonState
{
    Undefined = 0,
    Home = 1,
    Back = 2,
}

/// <summary>Leads through the screens of the menus: windows with a title, of which one is seen at a time.</summary>
public interface IScreenManager
{
    /// <summary>Another screen is seen: its title and the button that leads away from it.</summary>
    event Action<LocaleKey, ButtonState>? ScreenChanged;

    event Action? ScreenInitialized;

    void BackNavigation();

    /// <summary>What Back does on a screen: it leads to what waits below, or to the screen from which the player came.</summary>
    void GoBack();

    void HomeNavigation();

    void PlayerProfileNavigation();

    /// <summary>Goes elsewhere. Whoever would give up a seat by that, or send others away, is asked first.</summary>
    void Leave(Action go);

    /// <summary>Opens the top panel and the main menu, and a moment later the windows that <see cref="Reset"/> remembered.</summary>
    void Initialize(bool restoreWindows);

    /// <summary>Closes all screens, as when a match starts.</summary>
    void Reset();

    /// <summary>While it isn't allowed, <see cref="Initialize"/> opens nothing.</summary>
    void AllowInitialization(bool isAllowed);
}
