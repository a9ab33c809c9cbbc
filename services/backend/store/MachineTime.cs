using System.Runtime.InteropServices;

namespace Mercavia.Services;

/// <summary>The machine's clocks. Timestamps go on while it sleeps; those of .NET do so on Windows only.</summary>
sealed class MachineTime : TimeProvider
{
    const int LinuxBootTime = 7,
        MacMonotonic = 6;

    public override long GetTimestamp() =>
        !OperatingSystem.IsWindows() && clock_gettime(OperatingSystem.IsMacOS() ? MacMonotonic : LinuxBootTime, out var time) == 0
            ? time.Seconds * TimestampFrequency + time.Nanoseconds
            : base.GetTimestamp();

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out UnixTime time);

    [StructLayout(LayoutKind.Sequential)]
    struct UnixTime
    {
        public nint Seconds,
            Nanoseconds;
    }
}
