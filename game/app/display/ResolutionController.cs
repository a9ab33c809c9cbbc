using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows the game full screen or in a window as the player chose, and notes when the system changes it.</summary>
sealed class ResolutionController : Component
{
    Variables? _variables;
    bool _wasFullScreen;

    public void SetVariables(Variables variables)
    {
        _variables = variables;
        variables.FullscreenOptionsChanged += OnFullscreenOptionsChanged;
        SetResolution(variables.IsFullscreen);
    }

    protected override void OnUpdate()
    {
        // Only a change counts: a window takes its time to follow the setting, and some never do.
        if (_variables == null || _wasFullScreen == World.Screen.FullScreen)
            return;
        _wasFullScreen = World.Screen.FullScreen;
        _variables.IsFullscreen = _wasFullScreen;
    }

    protected override void OnDestroy()
    {
        if (_variables != null)
            _variables.FullscreenOptionsChanged -= OnFullscreenOptionsChanged;
    }

    void OnFullscreenOptionsChanged(object? sender, bool fullscreen) => SetResolution(fullscreen);

    void SetResolution(bool fullscreen)
    {
        var screen = World.Screen;
        var target = fullscreen ? screen.Resolutions.FirstOrDefault() : Windowed(screen.Resolutions.FirstOrDefault());
        World.Log.Info($"Setting resolution: isFullscreen {fullscreen}, currentResolution = {screen.Width}x{screen.Height} newResolution = {target.Width}x{target.Height}");
        screen.Set(target.Width, target.Height, fullscreen);
    }

    static Resolution Windowed(Resolution monitor) => monitor.Width * 3 == monitor.Height * 4 ? new(1024, 768) : new(1280, 720);
}
