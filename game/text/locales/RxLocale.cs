using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>The live text that <see cref="TextService"/> makes and keeps up to date.</summary>
public sealed class RxLocale(LocaleKey key, object?[] args, Func<LocaleKey, object?[], string> translate) : IRxLocale
{
    // Without a comparer, as equal texts count as news too.
    readonly ReactiveProperty<string> _text = new("", equalityComparer: null);
    object?[] _args = args;

    /// <summary>The place among the texts that follow the language; none once disposed.</summary>
    internal LinkedListNode<RxLocale>? Place { get; set; }

    public LocaleKey Key { get; } = key;

    public string CurrentValue { get; private set; } = "";

    public string Translation => translate(Key, _args);

    public Observable<string> Text => _text;

    public void UpdateReplacements(params object?[] args)
    {
        _args = args;
        UpdateTranslation();
    }

    internal void UpdateTranslation()
    {
        CurrentValue = Translation;
        if (!_text.IsDisposed)
            _text.Value = CurrentValue;
    }

    public void Dispose()
    {
        Place?.List?.Remove(Place);
        _text.Dispose();
    }

    public IDisposable Subscribe(Action<string> show) => Text.Subscribe(show);

    /// <summary>Whatever the kit writes can be a live text.</summary>
    public static implicit operator Phrase(RxLocale? locale) => Phrase.Of(locale);

    public override string ToString() => Key.ToString();
}
