using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Makes the text on its object a link to a web page.</summary>
public sealed class TextWithURL : Button
{
    public string Url { get; set; } = "";

    public SKColor DefaultColor { get; set; } = SKColors.White;

    public SKColor HighlightedColor { get; set; } = SKColors.White;

    protected override void OnCreate()
    {
        base.OnCreate();
        Clicked.Add(() => Opener.Open(Url));
    }

    protected override void Show(ControlState state) =>
        Get<Text>()?.Color = state.HasFlag(ControlState.Hover) ? HighlightedColor : DefaultColor;
}
