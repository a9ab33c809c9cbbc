using SDL;
using static SDL.SDL3;

namespace Mercavia.Engine;

/// <summary>Draws with the processor, straight into the window's own memory.</summary>
sealed unsafe class PixelSurface : WindowSurface
{
    readonly SDL_Window* _window;
    readonly MemoryFrame _frame;
    SDL_Rect[] _changed = new SDL_Rect[32];

    public PixelSurface(SDL_Window* window, World world)
    {
        _window = window;
        _frame = new MemoryFrame(world);
    }

    public override bool Show(World world)
    {
        // After a change of size the window gets new memory, which may lie where the old one did.
        if (!SDL_WindowHasSurface(_window))
            world.Drawing.Damage.AddAll();
        var surface = SDL_GetWindowSurface(_window);
        if (surface == null)
            throw new WindowException($"The window can't be drawn into: {SDL_GetError()}");
        if (surface->w != world.Screen.Width || surface->h != world.Screen.Height)
            return false;
        var areas = _frame.Draw(surface->pixels, surface->w, surface->h, surface->pitch);
        if (Lost)
        {
            Lost = false;
            return SDL_UpdateWindowSurface(_window);
        }
        if (areas.Count == 0)
            return false;
        if (areas.Count > _changed.Length)
            _changed = new SDL_Rect[areas.Count];
        for (int i = 0; i < areas.Count; i++)
            _changed[i] = new SDL_Rect { x = areas[i].Left, y = areas[i].Top, w = areas[i].Width, h = areas[i].Height };
        fixed (SDL_Rect* changed = _changed)
            SDL_UpdateWindowSurfaceRects(_window, changed, areas.Count);
        return true;
    }

    public override void Dispose() => _frame.Dispose();
}
