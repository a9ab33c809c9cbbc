using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Keeps the live text that a widget shows, and ends it with the widget or when another one takes its place.</summary>
sealed class LiveText : Component
{
    IRxLocale? _locale;

    public void Follow(IRxLocale locale, Action<string> show)
    {
        if (_locale == null)
            Disposable.Create(() => _locale?.Dispose()).AddTo(this);
        _locale?.Dispose();
        _locale = locale;
        locale.Subscribe(show);
    }
}
