using Mercavia.Engine;

namespace Mercavia;

/// <summary>A keyboard on the screen, for platforms that need one. A desktop has none.</summary>
public interface IVirtualKeyboardDisplayer
{
    void SetFocus(bool focused);

    void OnStateChanged();
}

/// <summary>Calls the keyboard on the screen while its field is written in.</summary>
public sealed class InputFieldVirtualKeyboardDisplayer : Component
{
    public IVirtualKeyboardDisplayer? KeyboardDisplayer { get; set; }

    public bool IsCurrentlyFocused
    {
        get;
        set
        {
            field = value;
            KeyboardDisplayer?.SetFocus(value);
        }
    }

    protected override void OnUpdate()
    {
        if (KeyboardDisplayer == null || Get<InputField>()!.Typing is var typing && typing == IsCurrentlyFocused)
            return;
        IsCurrentlyFocused = typing;
        KeyboardDisplayer.OnStateChanged();
    }
}
