using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Keeps a widget's live text, and ends it with the widget or when another one takes its place.</summary>
sealed class LiveText : Component
{
    IRxLocale? _locale;

    public void Follow(IRxLocale locale, Text text)
    {
        if (_locale == null)
            Disposable.Create(() => _locale?.Dispose()).AddTo(this);
        _locale?.Dispose();
        _locale = locale;
        locale.Subscribe(content => text.Content = content);
    }
}
