namespace Mercavia;

/// <summary>Gives the window the frame rate that the player chose, and lets it rest when he does.</summary>
sealed class FrameRateController(IContext context) : Entity(context)
{
    /// <summary>Seconds after which all is done that somebody has set going in the menus.</summary>
    const double Moment = 3;

    bool _isInMatch;
    double _lastUse;

    public void Start()
    {
        SetFrameRate(Variables.TargetFrameRate);
        Variables.FrameRateChanged += (_, rate) => SetFrameRate(rate);
        _lastUse = World.Clock.RealTime;
        GameStateNotifier.NotifyEvent += (_, state) => _isInMatch = state is GameState.Start or GameState.Tutorial;
        GameLoop.Tick += (_, _) => Rest();
    }

    void SetFrameRate(FrameRate rate)
    {
        Log.Info($"SetFrameRate {rate}");
        World.Screen.FrameRate = (int)rate;
        Log.Info($"TargetRate: {rate}; vSyncCount: {World.Screen.VSync}");
    }

    void Rest()
    {
        double now = World.Clock.RealTime;
        if (_isInMatch || World.Input.InUse)
            _lastUse = now;
        World.Screen.Calm = !World.Focused || now > _lastUse + Moment;
    }
}
