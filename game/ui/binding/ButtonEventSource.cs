using Mercavia.Engine;

namespace Mercavia;

/// <summary>The clicks of a button.</summary>
public sealed class ButtonEventSource(Button button) : IEventSource
{
    Action? _action;

    public Component Control => button;

    public void Listen(Action action)
    {
        if (_action != null)
            button.Clicked.Remove(_action);
        button.Clicked.Add(_action = action);
    }

    public void Invoke() => button.Click();
}
