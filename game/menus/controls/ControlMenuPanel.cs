using Mercavia.Engine;

namespace Mercavia;

/// <summary>One thing to play with, such as mouse and keyboard.</summary>
public sealed class ControlMenuPanel : Component
{
    const float Height = 92;

    public Choice ControlButton { get; private set; } = null!;

    /// <param name="name">A gamepad tells its own.</param>
    public static ControlMenuPanel Add(SceneObject parent, Picture art, Phrase name)
    {
        var button = Kit.Choice(parent).Sized(0, Height);
        Kit.Art(button.Body, art, 64).At(0, .5f, 24, 0);
        Kit.Text(button.Body, TextStyle.Strong, name).Beside().Fill(112, 0, 40, 0);
        var panel = button.Object.Add<ControlMenuPanel>();
        panel.ControlButton = button;
        return panel;
    }
}
