using Mercavia.Engine;

namespace Mercavia;

/// <summary>The clicks of a button; one listener at a time.</summary>
/// <param name="addEventTrigger">Gives the button a <see cref="UIEventTrigger"/> if it has none, so that pointers going down and up are told too.</param>
public sealed class ButtonEventSource(Button button, bool addEventTrigger = false) : IEventSource
{
    Action? _actionPointerDown,
        _actionPointerUp;
    IUIEventTrigger? _uiEvent;

    public Component Control => button;

    public void AddListener(Action action)
    {
        button.Clicked.Set(action);
        if (_uiEvent != null)
            return;
        _uiEvent = button.Get<UIEventTrigger>() ?? (addEventTrigger ? button.Object.Add<UIEventTrigger>() : null);
        if (_uiEvent == null)
            return;
        _uiEvent.PointerDown += _ => _actionPointerDown?.Invoke();
        _uiEvent.PointerUp += _ => _actionPointerUp?.Invoke();
    }

    public void AddPointerDown(Action action) => _actionPointerDown = action;

    public void AddPointerUp(Action action) => _actionPointerUp = action;

    /// <summary>Calls this before whatever the click does, also after that was bound anew.</summary>
    public void AddPointerClick(Action action) => button.Clicked.Keep(action);

    /// <summary>Calls this when a pointer comes over the button.</summary>
    public void AddPointerEnter(Action<PointerEvent> action) => button.Object.GetOrAdd<UIEventTrigger>().PointerEnter += action;

    public void RemoveListener(Action action) => button.Clicked.Remove(action);

    public void RemoveAllListeners() => button.Clicked.Clear();

    public void Invoke() => button.Clicked.Raise();
}
