using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Mercavia.Engine;

/// <summary>A few words of the system's own making, for a program that can't open its window.</summary>
public static unsafe partial class MessageBox
{
    const uint Error = 0x10,
        InFront = 0x10000;

    /// <summary>Returns when the person has closed it; at once where there is no screen.</summary>
    public static void Show(string title, string text)
    {
        // A program whose own libraries are missing has to say so, too.
        if (OperatingSystem.IsWindows())
            ShowOnWindows(0, text, title, Error | InFront);
        else if (NativeLibrary.TryLoad("SDL3", typeof(SDL.SDL3).Assembly, null, out _))
            SDL_ShowSimpleMessageBox(SDL.SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowOnWindows(nint owner, string text, string title, uint kind);
}
