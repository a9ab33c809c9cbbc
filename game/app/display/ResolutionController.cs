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
        var target = fullscreen ? GetFullscreenResolution() : GetWindowedResolution();
        World.Log.Info(
            $"Setting resolution: isFullscrene {fullscreen}, currentResolution = {screen.Width}x{screen.Height} newResolution = {target.Width}x{target.Height}"
        );
        screen.Set(target.Width, target.Height, fullscreen);
    }

    Resolution GetFullscreenResolution()
    {
        foreach (var resolution in World.Screen.Resolutions)
            World.Log.Info($"Available resolution: {resolution.Width} x {resolution.Height}");
        return World.Screen.Resolutions.FirstOrDefault();
    }

    /// <summary>By the shape of the monitor.</summary>
    Resolution GetWindowedResolution()
    {
        var monitor = World.Screen.Resolutions.FirstOrDefault();
        return monitor.Width * 3 == monitor.Height * 4 ? new(1024, 768) : new(1280, 720);
    }
}
