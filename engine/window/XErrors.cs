using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Mercavia.Engine;

/// <summary>
/// Keeps the program alive on X11. A window manager may take away a frame just while the window's place is asked for, above all
/// around full screen, and X ends a program for asking about a window that is gone unless somebody else deals with it.
/// </summary>
static unsafe class XErrors
{
    [DllImport("libX11.so.6")]
    static extern nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);

    public static void Survive() => XSetErrorHandler(&Ignore);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Ignore(nint display, nint error) => 0;
}
