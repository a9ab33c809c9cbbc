namespace Mercavia;

/// <summary>Gives the window the frame rate that the player chose.</summary>
sealed class FrameRateController(IContext context) : Entity(context)
{
    public void Start()
    {
        SetFrameRate(Variables.TargetFrameRate);
        Variables.FrameRateChanged += (_, rate) => SetFrameRate(rate);
    }

    void SetFrameRate(FrameRate rate)
    {
        Log.Info($"SetFrameRate {rate}");
        World.Screen.FrameRate = (int)rate;
        Log.Info($"TargetRate: {rate}; vSyncCount: {World.Screen.VSync}");
    }
}
