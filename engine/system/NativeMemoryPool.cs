using System.Runtime.InteropServices;

namespace Mercavia.Engine;

/// <summary>The C library's memory, where pictures lie.</summary>
static class NativeMemoryPool
{
    /// <summary>Gives back what is free. Left to itself, Linux keeps it in a pool for each thread that paints.</summary>
    public static void GiveBack()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = malloc_trim(0);
        }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException)
        {
            // Another C library has other habits.
        }
    }

    [DllImport("libc")]
    static extern int malloc_trim(nuint pad);
}
