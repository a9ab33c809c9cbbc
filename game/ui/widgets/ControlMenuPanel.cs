using Mercavia.Engine;

namespace Mercavia;

/// <summary>One way to play that can be looked up, such as mouse and keyboard.</summary>
public sealed class ControlMenuPanel : Component
{
    public Button ControlButton { get; set; } = null!;

    public Text? LabelText { get; set; }

    public void SetPanelLabelText(string text) => LabelText.SetText(text);

    public void SetPanelLabelByRxLocale(LocaleKey localeKey) => LabelText.Translate(localeKey);
}
