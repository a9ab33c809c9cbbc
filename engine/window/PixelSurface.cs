/*
 * Has MemoryFrame paint the changed areas into memory and passes them on to the window. Target
 * decides whether that memory is the window's own or _between, from which Show still has to copy.
 * Show must get the same world as the constructor, because _frame draws that one.
 */
using SDL;
using static SDL.SDL3;

namespace Mercavia.Engine;

/// <summary>Draws with the processor, straight into the window's own memory.</summary>
sealed unsafe class PixelSurface(SDL_Window* window, World world) : WindowSurface
{
    readonly MemoryFrame _frame = new(world);
    /// <summary>
    /// Grows when needed and is reused; entries beyond the current count are left from earlier
    /// pictures.
    /// </summary>
    SDL_Rect[] _changed = new SDL_Rect[32];
    SDL_Surface* _between;

    public override bool Show(World world)
    {
        // After a change of size the window gets new memory, which may lie where the old one did.
        if (!SDL_WindowHasSurface(window))
            world.Drawing.Damage.AddAll();
        // Creates the memory if there is none, so the test above has to come first.
        var surface = SDL_GetWindowSurface(window);
        if (surface == null)
            throw new WindowException($"The window can't be drawn into: {SDL_GetError()}");
        // The world hasn't taken on the new size yet. Damage and Lost stay as they are for a later
        // call.
        if (surface->w != world.Screen.Width || surface->h != world.Screen.Height)
            return false;
        var target = Target(surface);
        var areas = _frame.Draw(target->pixels, target->w, target->h, target->pitch);
        if (areas.Count > _changed.Length)
            _changed = new SDL_Rect[areas.Count];
        for (int i = 0; i < areas.Count; i++)
            _changed[i] = new SDL_Rect
            {
                x = areas[i].Left,
                y = areas[i].Top,
                w = areas[i].Width,
                h = areas[i].Height,
            };
        fixed (SDL_Rect* changed = _changed)
        {
            // SDL converts the colours while copying. Nothing is copied when the frame was drawn
            // straight into the window's memory.
            for (int i = 0; target != surface && i < areas.Count; i++)
                SDL_BlitSurface(target, changed + i, surface, changed + i);
            // What the system lost may lie outside the changed areas, so the whole window is
            // updated.
            if (Lost)
            {
                Lost = false;
                return SDL_UpdateWindowSurface(window);
            }
            return areas.Count > 0 && SDL_UpdateWindowSurfaceRects(window, changed, areas.Count);
        }
    }

    /// <summary>The window's memory, or one like it for a screen of few colours.</summary>
    SDL_Surface* Target(SDL_Surface* surface)
    {
        if (surface->format is SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888)
            return surface;
        if (_between == null || _between->w != surface->w || _between->h != surface->h)
        {
            SDL_DestroySurface(_between);
            _between = SDL_CreateSurface(surface->w, surface->h, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
        }
        return _between;
    }

    public override void Dispose()
    {
        _frame.Dispose();
        SDL_DestroySurface(_between);
    }
}
