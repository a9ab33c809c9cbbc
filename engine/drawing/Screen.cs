namespace Mercavia.Engine;

/// <summary>Width and height in pixels.</summary>
public readonly record struct Resolution(int Width, int Height);

/// <summary>How a window stands when it isn't full screen: its size in pixels, its corner in the system's own units. Without a corner the system chooses.</summary>
public sealed record WindowPlace(int Width, int Height, int? X = null, int? Y = null, bool Maximised = false);

/// <summary>A graphics processor, as its driver describes it.</summary>
public sealed record GraphicsDevice(string Name, string Version);

/// <summary>
/// The surface that the world is shown on, in pixels, and how the program wants it to be. A window follows what is set here and
/// tells what came of it; without a window everything is as it was set.
/// </summary>
public sealed class Screen(int width, int height)
{
    /// <summary>Dots per inch where the system shows everything in its own size.</summary>
    internal const float PlainMonitor = 96;

    IReadOnlyList<Resolution>? _resolutions;

    public int Width { get; private set; } = width;

    public int Height { get; private set; } = height;

    public bool FullScreen { get; private set; }

    /// <summary>Pixels for each that a window has on a plain monitor: 2 where the system shows everything twice as large.</summary>
    public float Scale { get; internal set; } = 1;

    /// <summary>How close the monitor's dots lie, as the system judges them.</summary>
    public float DotsPerInch { get; internal set; } = PlainMonitor;

    /// <summary>The window's last place; while it is full screen, the one to which it returns.</summary>
    public WindowPlace? Place { get; internal set; }

    /// <summary>What the monitor can show full screen, the largest first.</summary>
    public IReadOnlyList<Resolution> Resolutions
    {
        get => _resolutions ?? [new Resolution(Width, Height)];
        internal set => _resolutions = value;
    }

    /// <summary>What draws; null where the processor does it.</summary>
    public GraphicsDevice? Graphics { get; internal set; }

    /// <summary>For how many pictures of the monitor each frame stays, where that is possible; 0 waits for none.</summary>
    public int VSync
    {
        get;
        set
        {
            field = value;
            Asked?.Invoke();
        }
    } = 1;

    /// <summary>Frames a second at most; 0 takes what the monitor shows.</summary>
    public int FrameRate { get; set; }

    /// <summary>Nothing moves that anybody follows closely: fewer frames will do, and the processor rests between them.</summary>
    public bool Calm { get; set; }

    public Cursor Cursor
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Asked?.Invoke();
        }
    }

    public event Action? Resized;

    /// <summary>The program wants the screen to be different.</summary>
    internal event Action? Asked;

    /// <summary>What was asked for last, until the window has taken it.</summary>
    internal (Resolution Size, bool FullScreen)? Wish { get; set; }

    /// <summary>Says how a window is to open. Called before there is one, it opens that way at once.</summary>
    public void Begin(WindowPlace? place, bool fullScreen)
    {
        Place = place;
        FullScreen = fullScreen;
        if (place != null)
            Resize(place.Width, place.Height);
    }

    /// <summary>Asks for another size, full screen or in a window.</summary>
    public void Set(int width, int height, bool fullScreen)
    {
        if (width <= 0 || height <= 0)
            return;
        if (Asked == null)
        {
            FullScreen = fullScreen;
            Resize(width, height);
            return;
        }
        Wish = (new Resolution(width, height), fullScreen);
        Asked.Invoke();
    }

    /// <summary>The surface has another size now.</summary>
    public void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0 || (width == Width && height == Height))
            return;
        Width = width;
        Height = height;
        Resized?.Invoke();
    }

    internal void Became(bool fullScreen) => FullScreen = fullScreen;
}
