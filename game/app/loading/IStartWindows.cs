using Mercavia.Engine;

namespace Mercavia;

/// <summary>The windows that the road to the main menu needs: they must open before anything else of the game is there.</summary>
public interface IStartWindows
{
    /// <summary>The screen with the loading bar.</summary>
    void ShowConnecting();

    void CloseConnecting();

    /// <summary>Asks the player something. The dialog closes with the choice, unless that one keeps it.</summary>
    /// <param name="title">May be empty.</param>
    void ShowDialog(LocaleKey title, LocaleKey text, params DialogChoice[] choices);
}

/// <summary>One button of a dialog.</summary>
/// <param name="Keeps">The dialog stays open, as when a page opens in the browser.</param>
public sealed record DialogChoice(LocaleKey Text, Action? Chosen = null, bool Keeps = false);

/// <summary>Dialogs that several steps show.</summary>
public static class StartWindowsExtensions
{
    /// <summary>Tells that something went wrong, with a way to the community for help where there is one.</summary>
    public static void SomethingWentWrong(this IStartWindows windows, LocaleKey text, Action? chosen) =>
        windows.ShowDialog("loading_txt_error_header", text, [.. Page("btn_discord", Config.Read().DiscordUrl), new DialogChoice("gui_btn_ok", chosen)]);

    /// <summary>A button that opens a page; none without an address.</summary>
    public static IEnumerable<DialogChoice> Page(LocaleKey text, string? address) =>
        string.IsNullOrEmpty(address) ? [] : [new DialogChoice(text, () => Opener.Open(address), Keeps: true)];
}
