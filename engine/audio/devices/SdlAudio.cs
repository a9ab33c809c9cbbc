using SDL;
using static SDL.SDL3;

namespace Mercavia.Engine;

/// <summary>The machine's sound, which all worlds of a program share. It can't be started and ended on two threads at once.</summary>
static class SdlAudio
{
    static readonly Lock Switch = new();

    /// <summary>False on a machine without sound. Whoever got true calls <see cref="Stop"/> in the end.</summary>
    public static bool Start()
    {
        lock (Switch)
            return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    public static void Stop()
    {
        lock (Switch)
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }
}
