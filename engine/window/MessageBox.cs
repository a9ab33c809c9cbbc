using static SDL.SDL3;

namespace Mercavia.Engine;

/// <summary>A few words of the system's own making, for a program that can't open its window.</summary>
public static unsafe class MessageBox
{
    /// <summary>Returns when the person has closed it; at once where there is no screen.</summary>
    public static void Show(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL.SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
}
