using R3;

namespace Mercavia.Engine;

/// <summary>A text that changes by itself, as one that follows the language. Whoever shows it owns it.</summary>
public interface ILivePhrase : IDisposable
{
    /// <summary>Tells the present text at once, then each new one.</summary>
    IDisposable Subscribe(Action<string> show);
}

/// <summary>Something to say: plain words, or a live text. All that the kit writes is given as one.</summary>
public readonly struct Phrase
{
    readonly string? _words;
    readonly ILivePhrase? _live;

    Phrase(string? words, ILivePhrase? live) => (_words, _live) = (words, live);

    public static implicit operator Phrase(string? words) => new(words, null);

    public static Phrase Of(ILivePhrase? live) => new(null, live);

    /// <summary>It comes from the game's own texts, so it may have tags.</summary>
    public bool IsLive => _live != null;

    public bool IsEmpty => _live == null && string.IsNullOrEmpty(_words);

    /// <summary>The key of a live text. What shows it may be called so, that tests and lessons find it.</summary>
    public string? Key => _live?.ToString();

    /// <summary>Hands on the words, a live text's again whenever it changes, until the owner ends or says something else.</summary>
    public void Tell(Component owner, Action<string> show)
    {
        if (_live != null)
        {
            owner.Object.GetOrAdd<LivePhrase>().Follow(_live, show);
            return;
        }
        owner.Object.Get<LivePhrase>()?.Release();
        show(_words ?? "");
    }
}

/// <summary>Keeps the live text that an object shows, and ends it with the object or when another one takes its place.</summary>
sealed class LivePhrase : Component
{
    ILivePhrase? _phrase;
    IDisposable? _subscription,
        _end;

    public void Follow(ILivePhrase phrase, Action<string> show)
    {
        Release();
        // Objects that were never shown end without a word to their components.
        _end ??= Disposable.Create(Release).AddTo(this);
        _phrase = phrase;
        _subscription = phrase.Subscribe(show);
    }

    public void Release()
    {
        _subscription?.Dispose();
        _phrase?.Dispose();
        (_subscription, _phrase) = (null, null);
    }
}
