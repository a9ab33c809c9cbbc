using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// Words that no table has, such as short sums. Wherever they are shown, alone or in the place of a text, they are written anew when the
/// language changes. Many may show the same.
/// </summary>
public sealed class LiveWords(Func<string> write) : ILivePhrase
{
    public IDisposable Subscribe(Action<string> show) => Localization.Language.Subscribe(_ => show(write()));

    public void Dispose() { }

    /// <summary>The words now.</summary>
    public override string ToString() => write();

    public static implicit operator string(LiveWords words) => words.ToString();

    public static implicit operator Phrase(LiveWords words) => Phrase.Of(words);
}
