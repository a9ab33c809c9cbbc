using Mercavia.Engine;

namespace Mercavia;

public static partial class UIExtensions
{
    /// <summary>Says that the contents of a list or panel didn't come, and offers to try again.</summary>
    /// <param name="words">What went wrong, where there is more to say than that something did.</param>
    public static void ShowFailure(this Placeholder placeholder, Action again, Phrase words = default) =>
        placeholder.ShowFailure(
            words.IsEmpty ? Locales.GameUI.LoadingTxtErrorDescription : words,
            Locales.GameUI.LoadingButtonError,
            again
        );
}
