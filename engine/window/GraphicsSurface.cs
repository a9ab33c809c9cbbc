/*
 * Paints the world through OpenGL and Skia and brings the result into the window. TryCreate makes
 * the OpenGL context, judges the driver by its name and hands out a finished surface or null. Show
 * repaints the damaged areas in a lasting picture, _kept, copies all of that into the window's
 * buffer and swaps. The context has to be current on the calling thread, as SDL_GL_CreateContext
 * leaves it. Dispose destroys it last, since the Skia objects live in it.
 */
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Mercavia.Engine;

/// <summary>Draws with the graphics processor.</summary>
sealed unsafe class GraphicsSurface : WindowSurface
{
    /// <summary>Programs that only play a graphics processor: drawing through them is slower than drawing ourselves.</summary>
    static readonly string[] Emulators = ["llvmpipe", "softpipe", "swrast", "swiftshader", "software", "gdi generic", "basic render"];

    const uint GlRenderer = 0x1F01,
        GlVersion = 0x1F02,
        GlRgba8 = 0x8058;

    /// <summary>
    /// Belongs to the caller: neither Dispose nor a failed TryCreate destroys it.
    /// </summary>
    readonly SDL_Window* _window;
    readonly SDL_GLContextState* _context;
    readonly GRContext _graphics;
    readonly Crew _crew = new(Environment.ProcessorCount);
    readonly PictureSheet _sheet;
    readonly List<SKRectI> _changed = new();
    readonly SKPaint _paint = new(),
        _copy = new() { BlendMode = SKBlendMode.Src };
    GRBackendRenderTarget? _target;
    SKSurface? _surface;

    /// <summary>The picture drawn last. The window's own is another one each time.</summary>
    SKSurface? _kept;

    GraphicsSurface(SDL_Window* window, SDL_GLContextState* context, GRContext graphics, GraphicsDevice device)
    {
        _window = window;
        _context = context;
        _graphics = graphics;
        Device = device;
        _sheet = new PictureSheet(graphics);
    }

    public override GraphicsDevice Device { get; }

    /// <summary>False where the machine surely has none, and trying would only cost a tenth of a second.</summary>
    public static bool MayExist =>
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidia0") || File.Exists("/dev/dxg");

    /// <summary>Takes hold of the graphics processor; null, with the reason in the log, when there is none worth using.</summary>
    /// <param name="window">Made for OpenGL.</param>
    public static GraphicsSurface? TryCreate(SDL_Window* window, Log log, bool alsoEmulated)
    {
        var context = SDL_GL_CreateContext(window);
        if (context == null)
        {
            log.Info($"No graphics processor: {SDL_GetError()}");
            return null;
        }
        // Looked up through SDL, which needs a current context, so it can't come before the
        // context is made.
        var getString = (delegate* unmanaged<uint, nint>)SDL_GL_GetProcAddress("glGetString");
        string Read(uint name) => getString == null ? "" : Marshal.PtrToStringUTF8(getString(name)) ?? "";
        string renderer = Read(GlRenderer);
        // A part of the name is enough and case doesn't count: "GDI Generic" is caught by "gdi
        // generic". With alsoEmulated the name isn't examined.
        if (alsoEmulated || !Emulators.Any(name => renderer.Contains(name, StringComparison.OrdinalIgnoreCase)))
        {
            using var gl = GRGlInterface.Create();
            if (gl != null && GRContext.CreateGl(gl) is { } graphics)
            {
                log.Info($"Drawing with {renderer}.");
                return new GraphicsSurface(window, context, graphics, new GraphicsDevice(renderer, Read(GlVersion)));
            }
        }
        // Reached for an emulator, but also when Skia can't work with the context. Window then
        // destroys the window and makes one for PixelSurface.
        log.Info($"No graphics processor, only {renderer}.");
        SDL_GL_DestroyContext(context);
        return null;
    }

    /// <summary>
    /// True when a picture was swapped in; Window takes that as motion and chooses its waiting by
    /// it.
    /// </summary>
    public override bool Show(World world)
    {
        var drawing = world.Drawing;
        if (drawing.Dirty)
            drawing.Compose(still: false, _crew);
        // Lost alone is reason enough to go on: without damage nothing is repainted, but _kept is
        // copied and swapped in again.
        if (drawing.Damage.Empty && !Lost)
            return false;
        Lost = false;
        var screen = world.Screen;
        if (_target == null || _target.Width != screen.Width || _target.Height != screen.Height)
        {
            _surface?.Dispose();
            _target?.Dispose();
            // Framebuffer 0 is the window's own. The 8 stencil bits match those that Window
            // requests before creating the window.
            _target = new GRBackendRenderTarget(screen.Width, screen.Height, 0, 8, new GRGlFramebufferInfo(0, GlRgba8));
            _surface = SKSurface.Create(_graphics, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
            _kept?.Dispose();
            _kept = SKSurface.Create(_graphics, true, new SKImageInfo(screen.Width, screen.Height));
            if (_surface == null || _kept == null)
                throw new WindowException("The graphics processor gives no picture to draw into.");
            // The new _kept holds nothing of the old picture, so every area has to be drawn again.
            drawing.Damage.AddAll();
        }
        _changed.Clear();
        drawing.Damage.CopyJoinedTo(_changed);
        drawing.Damage.Clear();
        foreach (var area in _changed)
            drawing.DrawPart(_kept!.Canvas, area, _paint, _sheet);
        // After a swap the buffer's content is undefined, so the whole picture is copied, not just
        // the changed areas. Src replaces what is there instead of blending with it.
        _surface!.Canvas.DrawSurface(_kept, 0, 0, _copy);
        // Skia gathers its commands; unless they are sent before the swap, they miss this picture.
        _graphics.Flush();
        SDL_GL_SwapWindow(_window);
        _sheet.Update(drawing.Pieces);
        return true;
    }

    /// <summary>
    /// True only if the driver accepts the interval and it is above 0. Window then leaves out its
    /// own wait after a new picture.
    /// </summary>
    public override bool SetVSync(int pictures) => SDL_GL_SetSwapInterval(pictures) && pictures > 0;

    public override void Dispose()
    {
        _crew.Dispose();
        _sheet.Dispose();
        _kept?.Dispose();
        _surface?.Dispose();
        _target?.Dispose();
        _paint.Dispose();
        _copy.Dispose();
        _graphics.Dispose();
        SDL_GL_DestroyContext(_context);
    }
}
