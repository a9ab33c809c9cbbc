namespace Mercavia;

/// <summary>Where a window stands. From below: Background, Windows, TopPanel, Loader, TopWindows, ModalDialog, Splash.</summary>
public enum GUILayer
{
    /// <summary>The view stays where it was made.</summary>
    Undefined = 0,
    Windows = 1,
    TopWindows = 2,
    Loader = 3,
    Splash = 4,
    Background = 5,
    ModalDialog = 6,
    TopPanel = 7,
}
