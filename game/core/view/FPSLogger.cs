using Mercavia.Engine;

namespace Mercavia;

/// <summary>Complains to the log when the picture stutters.</summary>
public sealed class FPSLogger : Component
{
    public int MinimalFpsForWriting { get; set; } = 30;

    protected override void OnEnable() => FrameRateMeter.Of(World).FPSChanged += OnFPSChanged;

    protected override void OnDisable() => FrameRateMeter.Of(World).FPSChanged -= OnFPSChanged;

    void OnFPSChanged(int fps)
    {
        if (fps < MinimalFpsForWriting)
            World.Log.Error($"FPS is low: {fps} ({MinimalFpsForWriting} minimal)");
    }
}
