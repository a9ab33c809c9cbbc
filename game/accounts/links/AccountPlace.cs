using System.Text.RegularExpressions;

namespace Mercavia;

/// <summary>Tells a player where his account lies on this machine, so that he can keep a copy.</summary>
public static class AccountPlace
{
    /// <summary>On this machine's own server the account is more than its key.</summary>
    public static IRxLocale Describe(IContext context) =>
        context.Get<Launch>()?.OwnServer is { } folder
            ? Locales.GameUI.AccountTxtFolder(Write(folder))
            : Locales.GameUI.AccountTxtKey(Write(context.Get<IGooglePlayAuth>()?.KeyFile ?? Device.KeyFile));

    /// <summary>A long path needs places where its line may break, and reads from the left among Arabic words, too.</summary>
    static string Write(string path) => $"\u2066{Regex.Replace(path, @"[/\\]", "$0\u200b")}\u2069";
}
