using Mercavia.Engine;

namespace Mercavia;

/// <summary>Says how fast the picture moves, in the text on its own object.</summary>
public sealed class FPSVisualizer : BaseFPSCounter
{
    protected override void OnFPSChanged(int fps) => Get<Text>()!.Content = $"FPS: {fps}";
}
