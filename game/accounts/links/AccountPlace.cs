using System.Text.RegularExpressions;

namespace Mercavia;

/// <summary>Tells a player where his account lies on this machine, so that he can keep a copy.</summary>
public static class AccountPlace
{
    /// <param name="launch">Says on which server it is: where that is this machine's own, the account is more than its key.</param>
    public static IRxLocale Describe(Launch? launch) =>
        launch?.OwnServer is { } folder
            ? Locales.GameUI.AccountTxtFolder(Write(folder))
            : Locales.GameUI.AccountTxtKey(Write(Device.FindKeyFile(launch?.Server ?? "")));

    /// <summary>A long path needs places where its line may break, and reads from the left among Arabic words, too.</summary>
    static string Write(string path) => $"\u2066{Regex.Replace(path, @"[/\\]", "$0\u200b")}\u2069";
}
