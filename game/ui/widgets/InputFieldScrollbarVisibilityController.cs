using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows the scroll bar of a field for long texts once there is something to scroll.</summary>
public sealed class InputFieldScrollbarVisibilityController : Component
{
    /// <summary>As many as fit into the field.</summary>
    const int Lines = 7;

    public InputField InputField { get; set; } = null!;

    public SceneObject ScrollBar { get; set; } = null!;

    protected override void OnStart()
    {
        InputField.Changed.Keep(_ => Refresh());
        ScrollBar.Active = false;
    }

    void Refresh()
    {
        bool needed = InputField.Label?.LineCount > Lines;
        if (ScrollBar.Active && !needed)
            InputField.Label?.Rect.AnchoredPosition = default;
        ScrollBar.Active = needed;
    }
}
