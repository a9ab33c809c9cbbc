using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// A live text: says one key in the current language, and says it anew when the language or its arguments change. Whoever gets it
/// owns it and disposes it.
/// </summary>
public interface IRxLocale : ILivePhrase
{
    LocaleKey Key { get; }

    string CurrentValue { get; }

    /// <summary>The text worked out afresh, whatever <see cref="CurrentValue"/> holds.</summary>
    string Translation { get; }

    /// <summary>The current text at once, then each new one, even if it reads the same.</summary>
    Observable<string> Text { get; }

    void UpdateReplacements(params object?[] args);
}
