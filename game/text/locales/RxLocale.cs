using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>The live text that <see cref="TextService"/> makes and keeps up to date, from when somebody listens to it.</summary>
/// <param name="live">All that follow the language.</param>
public sealed class RxLocale(LocaleKey key, object?[] args, Func<LocaleKey, object?[], string> translate, LinkedList<RxLocale> live)
    : IRxLocale
{
    // Without a comparer, as equal texts count as news too.
    readonly ReactiveProperty<string> _text = new("", equalityComparer: null);
    object?[] _args = args;
    LinkedListNode<RxLocale>? _place;

    public LocaleKey Key { get; } = key;

    public string CurrentValue => _place == null ? Translation : _text.Value;

    public string Translation => translate(Key, _args);

    public Observable<string> Text
    {
        get
        {
            if (_place == null && !_text.IsDisposed)
            {
                _place = live.AddLast(this);
                UpdateTranslation();
            }
            return _text;
        }
    }

    public void UpdateReplacements(params object?[] args)
    {
        _args = args;
        UpdateTranslation();
    }

    internal void UpdateTranslation()
    {
        if (!_text.IsDisposed)
            _text.Value = Translation;
    }

    public void Dispose()
    {
        _place?.List?.Remove(_place);
        _place = null;
        _text.Dispose();
    }

    public IDisposable Subscribe(Action<string> show) => Text.Subscribe(show);

    /// <summary>Whatever the kit writes can be a live text.</summary>
    public static implicit operator Phrase(RxLocale? locale) => Phrase.Of(locale);

    public override string ToString() => Key.ToString();
}
