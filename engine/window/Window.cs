using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Mercavia.Engine;

/// <summary>
/// Shows a world in a window of the system and lets it live: takes what the devices report, steps the world by the time that passed,
/// brings what changed onto the screen. One window at a time, on the thread that made it.
/// </summary>
public sealed unsafe class Window : IDisposable
{
    const int SmallestWidth = 640,
        SmallestHeight = 360;

    /// <summary>As many as a film has: what drifts and breathes by itself needs no more.</summary>
    const float CalmRate = 24;

    const float MinimisedRate = 10;

    readonly World _world;
    readonly WindowOptions _options;
    readonly WindowInput _input;
    readonly FrameTimer _timer = new();
    readonly Dictionary<Cursor, nint> _cursors = new();
    SDL_Window* _window;
    WindowSurface _surface;
    WindowPlace? _place;
    double _placedAt;
    bool _minimised,
        _moves,
        _synced,
        _waitsForMonitor,
        _begun;

    /// <exception cref="WindowException">There is no display.</exception>
    public Window(World world, WindowOptions options)
    {
        _world = world;
        _options = options;
        // Whoever was in another window when his turn came clicks once.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new WindowException($"{options.Title} needs a display: {SDL_GetError()}.");
        if (SDL_GetCurrentVideoDriver() == "x11")
            XErrors.Survive();
        // Pads are welcome, but nothing depends on them.
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD))
            world.Log.Warning($"Gamepads can't be used: {SDL_GetError()}.");
        options.BeforeOpening?.Invoke();
        _surface = Open();
        world.Screen.Graphics = _surface.Device;
        // Where the system chooses the size, the first picture already has it. Elsewhere nobody waits for an answer that may never come.
        if (world.Screen.FullScreen || world.Screen.Place is { Maximised: true })
            SDL_SyncWindow(_window);
        int width,
            height;
        if (SDL_GetWindowSizeInPixels(_window, &width, &height))
        {
            var size = new Resolution(width, height);
            world.Do(() => world.Screen.Resize(size.Width, size.Height));
        }
        _input = new WindowInput(world, _window);
        world.Clipboard.Read = static () => SDL_GetClipboardText() ?? "";
        world.Clipboard.Write = static text => SDL_SetClipboardText(text);
        world.Screen.Resolutions = FullScreenSizes();
        world.Screen.Asked += Follow;
        world.Drawn += Show;
        Follow();
    }

    WindowSurface Open()
    {
        if (_options.Graphics == Graphics.OpenGl || (_options.Graphics == Graphics.Best && GraphicsSurface.MayExist))
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
            // Hidden, for it may turn out to be of no use.
            Create(SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
            if (_window != null && GraphicsSurface.TryCreate(_window, _world.Log, _options.Graphics == Graphics.OpenGl) is { } graphics)
            {
                SDL_ShowWindow(_window);
                return graphics;
            }
            if (_window != null)
                SDL_DestroyWindow(_window);
        }
        // These systems take pixels as they are; going through a graphics interface would cost ten times as much.
        if (SDL_GetCurrentVideoDriver() is "x11" or "windows")
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        Create(SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        if (_window == null)
            throw new WindowException($"{_options.Title} can't open a window: {SDL_GetError()}.");
        SDL_ShowWindow(_window);
        _world.Log.Info("Drawing with the processor.");
        return new PixelSurface(_window, _world);
    }

    void Create(SDL_WindowFlags kind)
    {
        var flags = kind | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        var place = _world.Screen.Place ?? new WindowPlace(_world.Screen.Width, _world.Screen.Height);
        if (_world.Screen.FullScreen)
            flags |= SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;
        else if (place.Maximised)
            flags |= SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;
        _window = SDL_CreateWindow(_options.Title, place.Width, place.Height, flags);
        if (_window == null)
            return;
        float density = Density;
        SDL_SetWindowMinimumSize(_window, (int)(SmallestWidth / density), (int)(SmallestHeight / density));
        _world.Screen.Scale = ScaleFor(place.Width, place.Height);
        _world.Screen.DotsPerInch = Math.Max(1, SDL_GetWindowDisplayScale(_window)) * Screen.PlainMonitor;
        // A place from before was measured in pixels, a new window is as large as the others on the monitor.
        if (_world.Screen.Place == null)
            density /= _world.Screen.Scale;
        if (density != 1)
            SDL_SetWindowSize(_window, (int)(place.Width / density), (int)(place.Height / density));
        if (place is { X: { } x, Y: { } y } && IsInSight(x, y))
            SDL_SetWindowPosition(_window, x, y);
    }

    /// <summary>By how much the system enlarges what it shows, as far as a window of this size then still fits beside the system's own bars.</summary>
    float ScaleFor(int width, int height)
    {
        const float Room = .9f;
        SDL_Rect free;
        float scale = SDL_GetWindowDisplayScale(_window);
        if (SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(_window), &free))
            scale = Math.Min(scale, Room * Density * Math.Min((float)free.w / width, (float)free.h / height));
        return Math.Max(scale, 1);
    }

    /// <summary>The monitor on which a window stood may be gone.</summary>
    static bool IsInSight(int x, int y)
    {
        const int Grip = 100;
        SDL_Rect corner =
                new()
                {
                    x = x,
                    y = y,
                    w = Grip,
                    h = Grip,
                },
            monitor,
            common;
        return SDL_GetDisplayBounds(SDL_GetDisplayForRect(&corner), &monitor)
            && SDL_GetRectIntersection(&corner, &monitor, &common)
            && common.w == Grip
            && common.h == Grip;
    }

    /// <summary>Notes where the window stands, once it has stood there for a moment: on its way to full screen it is large already.</summary>
    void FollowPlace()
    {
        const SDL_WindowFlags Elsewhere =
            SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        const double Moment = .5;
        var flags = SDL_GetWindowFlags(_window);
        if ((flags & Elsewhere) != 0)
        {
            _place = null;
            return;
        }
        var screen = _world.Screen;
        WindowPlace place;
        if ((flags & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0)
            place = (screen.Place ?? new WindowPlace(screen.Width, screen.Height)) with { Maximised = true };
        else
        {
            int x,
                y;
            SDL_GetWindowPosition(_window, &x, &y);
            place = new WindowPlace(screen.Width, screen.Height, x, y);
        }
        if (place != _place)
            (_place, _placedAt) = (place, _world.Clock.RealTime);
        else if (_world.Clock.RealTime > _placedAt + Moment)
            screen.Place = place;
    }

    void SetIcon(Sprite icon)
    {
        const int Size = 256;
        using var image = icon.ToImage(Size, Size);
        var info = new SKImageInfo(Size, Size, SKColorType.Bgra8888, SKAlphaType.Unpremul);
        using var pixels = new SKBitmap(info);
        image.ReadPixels(info, pixels.GetPixels());
        var surface = SDL_CreateSurfaceFrom(Size, Size, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, pixels.GetPixels(), info.RowBytes);
        SDL_SetWindowIcon(_window, surface);
        SDL_DestroySurface(surface);
    }

    /// <summary>Lives until the world or the person wants to quit.</summary>
    public void Run()
    {
        Action<SDL_Event> handle = Handle;
        for (int frame = 0; !_world.QuitAsked && (_options.Frames == 0 || frame < _options.Frames); frame++)
        {
            SDL_Event e;
            while (SDL_PollEvent(&e))
                _world.Guard(e, handle);
            if (!_begun && _world.Clock.Frame > 0)
            {
                // Nobody waits for it, as he would if it were drawn first.
                if (_options.Icon != null)
                    SetIcon(_options.Icon);
                // Now everybody is there to hear it.
                _begun = true;
                _world.SetFocus(true);
            }
            _world.Step(_timer.Next());
            _input.FollowWriting();
            FollowPlace();
            // Waiting to the microsecond keeps the processor awake: that is for motion which somebody follows.
            if (RestingRate is { } rate)
                _timer.Wait(Math.Min(rate, FrameRate()), exactly: false);
            else
                _timer.Wait(_synced ? 0 : FrameRate(), exactly: _moves);
        }
    }

    void Show()
    {
        _moves = false;
        if (_minimised)
            return;
        // Only a new picture waits for the monitor.
        try
        {
            _moves = _surface.Show(_world);
            _synced = _moves && _waitsForMonitor;
        }
        catch (Exception e) when (e is not WindowException)
        {
            _world.Log.Exception(e);
        }
    }

    void Handle(SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                _world.Close();
                break;
            // The system wants the program to end.
            case SDL_EventType.SDL_EVENT_QUIT:
                _world.Quit();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                int width = e.window.data1,
                    height = e.window.data2;
                _world.Do(() => _world.Screen.Resize(width, height));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                _surface.ShowAgain();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN:
            case SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                _world.Screen.Became(e.Type == SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN);
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED:
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED:
                _world.Do(_world.Audio.ChangeDevices);
                break;
            // As players of other games expect it; the button under the focus isn't pressed by it.
            case SDL_EventType.SDL_EVENT_KEY_DOWN
                when e.key.scancode == SDL_Scancode.SDL_SCANCODE_RETURN && (e.key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0:
                if (!e.key.repeat)
                    SDL_SetWindowFullscreen(_window, !_world.Screen.FullScreen);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                Minimise(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
            case SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                Minimise(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                bool focused = e.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED;
                if (_begun && focused != _world.Focused)
                    _world.SetFocus(focused);
                if (!focused)
                    _input.LetGo();
                break;
            default:
                _input.Take(e);
                break;
        }
    }

    void Minimise(bool minimised)
    {
        if (_minimised == minimised)
            return;
        _minimised = minimised;
        _world.SetPaused(minimised);
    }

    /// <summary>Makes the window what the program asked for.</summary>
    void Follow()
    {
        var screen = _world.Screen;
        _waitsForMonitor = _surface.SetVSync(screen.VSync);
        if (screen.Cursor == Cursor.None)
            SDL_HideCursor();
        else
        {
            SDL_SetCursor((SDL_Cursor*)CursorOf(screen.Cursor));
            SDL_ShowCursor();
        }
        if (screen.Wish is not { } wish)
            return;
        screen.Wish = null;
        if (wish.FullScreen)
        {
            // The monitor keeps its own size unless another was chosen: switching it is slow and may fail.
            var display = SDL_GetDisplayForWindow(_window);
            var own = SDL_GetDesktopDisplayMode(display);
            SDL_DisplayMode mode;
            bool other =
                own != null
                && SizeOf(*own) != wish.Size
                && SDL_GetClosestFullscreenDisplayMode(display, wish.Size.Width, wish.Size.Height, 0, true, &mode);
            SDL_SetWindowFullscreenMode(_window, other ? &mode : null);
        }
        if (!SDL_SetWindowFullscreen(_window, wish.FullScreen))
            _world.Log.Warning($"The window can't change to or from full screen: {SDL_GetError()}");
        if (!wish.FullScreen)
        {
            float density = Density;
            SDL_SetWindowSize(_window, (int)(wish.Size.Width / density), (int)(wish.Size.Height / density));
        }
    }

    float Density => SDL_GetWindowPixelDensity(_window) is > 0 and var density ? density : 1;

    nint CursorOf(Cursor cursor)
    {
        if (!_cursors.TryGetValue(cursor, out nint made))
            _cursors[cursor] = made = (nint)SDL_CreateSystemCursor(
                cursor switch
                {
                    Cursor.Hand => SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER,
                    Cursor.Text => SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT,
                    Cursor.Wait => SDL_SystemCursor.SDL_SYSTEM_CURSOR_WAIT,
                    Cursor.Move => SDL_SystemCursor.SDL_SYSTEM_CURSOR_MOVE,
                    _ => SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT,
                }
            );
        return made;
    }

    Resolution[] FullScreenSizes()
    {
        using var modes = SDL_GetFullscreenDisplayModes(SDL_GetDisplayForWindow(_window));
        var sizes = new List<Resolution>();
        for (int i = 0; modes != null && i < modes.Count; i++)
            sizes.Add(SizeOf(modes[i]));
        return sizes.Distinct().OrderByDescending(size => size.Width * size.Height).ToArray();
    }

    static Resolution SizeOf(in SDL_DisplayMode mode) => new((int)(mode.w * mode.pixel_density), (int)(mode.h * mode.pixel_density));

    /// <summary>Frames a second that will do. A world out of sight goes on living, since others may play with it, but needs no haste.</summary>
    float? RestingRate =>
        _minimised ? MinimisedRate
        : _world.Screen.Calm ? CalmRate
        : null;

    float FrameRate()
    {
        if (_world.Screen.FrameRate > 0)
            return _world.Screen.FrameRate;
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window));
        return mode != null && mode->refresh_rate > 0 ? mode->refresh_rate : 60;
    }

    public void Dispose()
    {
        _world.Drawn -= Show;
        _world.Screen.Asked -= Follow;
        _world.Clipboard.Read = null;
        _world.Clipboard.Write = null;
        _input.Dispose();
        _surface.Dispose();
        foreach (nint cursor in _cursors.Values)
            SDL_DestroyCursor((SDL_Cursor*)cursor);
        SDL_DestroyWindow(_window);
        // Sound may go on a little longer.
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO | SDL_InitFlags.SDL_INIT_GAMEPAD);
    }
}
