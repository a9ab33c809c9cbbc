using System.Reflection;

namespace Mercavia;

/// <summary>What a window is, besides what its controller does.</summary>
[Flags]
public enum WindowTraits
{
    None = 0,

    /// <summary>Opens and closes without a sound, as screens do and what is always there.</summary>
    Silent = 1,

    /// <summary>The lobby of a table. Other screens lie above it, and Back leads to it.</summary>
    Lobby = 2,

    /// <summary>Waits below other screens, too, with what the player has drawn.</summary>
    Editor = 4,

    /// <summary>Stays, maybe hidden, while the players of a match come together.</summary>
    MeetsMatch = 8,

    /// <summary>Stays open when the menus make way for a table or a match.</summary>
    Lasting = 16,

    /// <summary>Opens again when the player comes back from a match.</summary>
    ComesBack = 32,
}

/// <summary>Says beside its id what a window is. Nothing else lists windows of a kind.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TraitsAttribute(WindowTraits traits = WindowTraits.None) : Attribute
{
    public WindowTraits Traits { get; } = traits;

    /// <summary>Key of the title in the top panel. A window that has one is a screen, of which one is seen at a time.</summary>
    public string Title { get; init; } = "";

    /// <summary>To which screen Back leads when the player came from none. By itself it's the main menu.</summary>
    public LogicAtomWindowLobby Door { get; init; }

    /// <summary>Heard when it opens.</summary>
    public string Sound { get; init; } = Sounds.WindowOpen;
}

/// <summary>Reads what stands beside the ids of windows.</summary>
public static class WindowTraitsExtensions
{
    public static bool Is<TWindow>(this TWindow window, WindowTraits traits)
        where TWindow : struct, Enum => Known<TWindow>.Windows.GetValueOrDefault(window)?.Traits.HasFlag(traits) == true;

    public static LocaleKey GetTitle<TWindow>(this TWindow window)
        where TWindow : struct, Enum => Known<TWindow>.Windows.GetValueOrDefault(window)?.Title ?? "";

    /// <summary>The screen to which Back leads; null for the main menu.</summary>
    public static LogicAtomWindowLobby? GetDoor(this LogicAtomWindowLobby screen) =>
        Known<LogicAtomWindowLobby>.Windows.GetValueOrDefault(screen)?.Door is { } door and not LogicAtomWindowLobby.Undefined
            ? door
            : null;

    /// <summary>What is heard when it opens; null for nothing.</summary>
    public static string? GetSound<TWindow>(this TWindow window)
        where TWindow : struct, Enum =>
        window.Is(WindowTraits.Silent) ? null : Known<TWindow>.Windows.GetValueOrDefault(window)?.Sound ?? Sounds.WindowOpen;

    static class Known<TWindow>
        where TWindow : struct, Enum
    {
        public static readonly Dictionary<TWindow, TraitsAttribute> Windows = Enum.GetValues<TWindow>()
            .Select(window => (window, Traits: typeof(TWindow).GetField($"{window}")!.GetCustomAttribute<TraitsAttribute>()))
            .Where(each => each.Traits != null)
            .ToDictionary(each => each.window, each => each.Traits!);
    }
}
