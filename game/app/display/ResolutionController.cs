using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Shows the game full screen or in a window as the player chose, notes when the system changes it, and keeps where the window stood.
/// </summary>
sealed class ResolutionController : Component
{
    Variables? _variables;
    bool _wasFullScreen;

    /// <summary>The window belongs to the machine, whoever plays.</summary>
    static Variable<WindowPlace> KeptPlace => new("windowPlace");

    /// <summary>Opens the window as it was left. Called before there is one, so that it doesn't jump.</summary>
    public static void Restore(World world)
    {
        var place = KeptPlace.Value is { Width: > 0, Height: > 0 } kept ? kept : null;
        world.Screen.Begin(place, new BoolVariable(Variables.GetPath(Config.Read(), Variables.FullscreenKey), true).Value);
    }

    public void SetVariables(Variables variables)
    {
        _variables = variables;
        // The window opened as the setting says: whoever has changed it since then, on the terms or while loading, wants it so.
        variables.IsFullscreen = _wasFullScreen = World.Screen.FullScreen;
        variables.FullscreenOptionsChanged += OnFullscreenOptionsChanged;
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
        if (_variables == null)
            return;
        _variables.FullscreenOptionsChanged -= OnFullscreenOptionsChanged;
        if (World.Screen.Place is { } place && place != KeptPlace.Value)
            KeptPlace.Value = place;
    }

    void OnFullscreenOptionsChanged(object? sender, bool fullscreen)
    {
        // The system has already done what it tells.
        if (fullscreen != World.Screen.FullScreen)
            SetResolution(fullscreen);
    }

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

    /// <summary>As it was left, else by the shape of the monitor.</summary>
    Resolution GetWindowedResolution()
    {
        if (World.Screen.Place is { } place)
            return new(place.Width, place.Height);
        var monitor = World.Screen.Resolutions.FirstOrDefault();
        float scale = World.Screen.Scale;
        return monitor.Width * 3 == monitor.Height * 4
            ? new((int)(1024 * scale), (int)(768 * scale))
            : new((int)(1280 * scale), (int)(720 * scale));
    }
}
