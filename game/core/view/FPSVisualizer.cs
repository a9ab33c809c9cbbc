using Mercavia.Engine;

namespace Mercavia;

/// <summary>Says how fast the picture moves, in the text on its own object.</summary>
public sealed class FPSVisualizer : Component
{
    protected override void OnEnable() => FrameRateMeter.Of(World).FPSChanged += OnFPSChanged;

    protected override void OnDisable() => FrameRateMeter.Of(World).FPSChanged -= OnFPSChanged;

    void OnFPSChanged(int fps) => Get<Text>()!.Content = $"FPS: {fps}";
}
