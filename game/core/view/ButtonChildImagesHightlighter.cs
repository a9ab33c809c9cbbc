using Mercavia.Engine;

namespace Mercavia;

/// <summary>Gives more pictures of a control the colours of its states: the control itself tints only one.</summary>
public sealed class ButtonChildImagesHightlighter : Component
{
    public List<Graphic> ImagesToHightlight { get; } = [];

    protected override void OnStart()
    {
        var control = Get<Selectable>()!;
        control.StateChanged += Show;
        Show(control.State);

        void Show(ControlState state)
        {
            if (control.Colors is { } colors)
                ImagesToHightlight.ForEach(image => image.Color = colors.Of(state));
        }
    }
}
