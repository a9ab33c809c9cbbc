/*
 * Asks the system for the names of the processor and the model, each in the way of the platform at
 * hand: the registry on Windows, sysctl on macOS, files of the kernel elsewhere.
 */
using System.Runtime.InteropServices;
using System.Text;
using Microsoft.Win32;

namespace Mercavia;

/// <summary>What the system calls this machine and its processor; null where it doesn't tell.</summary>
static class Machine
{
    /// <summary>
    /// Only the first colon splits the line, so a name with a colon in it stays whole: "model name
    /// : A: B" gives "A: B".
    /// </summary>
    public static string? Processor =>
        OperatingSystem.IsWindows() ? Read(@"CentralProcessor\0", "ProcessorNameString")
        : OperatingSystem.IsMacOS() ? Ask("machdep.cpu.brand_string")
        : ReadLines("/proc/cpuinfo")
            .FirstOrDefault(line => line.StartsWith("model name", StringComparison.Ordinal))
            ?.Split(':', 2)[^1]
            .Trim();

    public static string? Model =>
        OperatingSystem.IsWindows() ? Read("BIOS", "SystemProductName")
        : OperatingSystem.IsMacOS() ? Ask("hw.model")
        : ReadLines("/sys/class/dmi/id/product_name").FirstOrDefault();

    static string? Read(string key, string name) =>
        OperatingSystem.IsWindows()
            ? (Registry.GetValue(@"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\" + key, name, null) as string)?.Trim()
            : null;

    static string? Ask(string name)
    {
        // The call takes the buffer's size in length and puts the number of bytes written there,
        // with the closing zero that TrimEnd cuts off. A longer answer makes it fail, which gives
        // null.
        var value = new byte[256];
        nint length = value.Length;
        return sysctlbyname(name, value, ref length, 0, 0) == 0 ? Encoding.UTF8.GetString(value, 0, (int)length).TrimEnd('\0') : null;
    }

    static IEnumerable<string> ReadLines(string file)
    {
        try
        {
            return File.ReadAllLines(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return [];
        }
    }

    [DllImport("libc")]
    static extern int sysctlbyname(string name, byte[] value, ref nint length, nint newValue, nint newLength);
}
