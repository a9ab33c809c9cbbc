using Mercavia.Engine;

namespace Mercavia;

/// <summary>A switch with words beside it.</summary>
public class LabelToggle : Toggle
{
    public Text? Text { get; set; }

    public string Label
    {
        get => Text?.Content ?? "";
        set => Text.SetText(value);
    }
}
