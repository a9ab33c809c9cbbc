namespace Mercavia;

/// <summary>Complains to the log when the picture stutters.</summary>
public sealed class FPSLogger : BaseFPSCounter
{
    public int MinimalFpsForWriting { get; set; } = 30;

    protected override void OnFPSChanged(int fps)
    {
        if (fps < MinimalFpsForWriting)
            World.Log.Error($"FPS is low: {fps} ({MinimalFpsForWriting} minimal)");
    }
}
