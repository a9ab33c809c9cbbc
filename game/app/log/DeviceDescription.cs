/*
 * Builds the text block that Logger.CompressLogs writes into the archive ahead of the session
 * files, from the world, the runtime and the ids handed in.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What support wants to know about the machine that a log comes from.</summary>
static class DeviceDescription
{
    /// <summary>
    /// The device id must not be null, because its length is read; Logger.SetDeviceID turns null
    /// into an empty string. A null player id leaves its label with nothing behind it.
    /// </summary>
    public static string Of(World world, string deviceId, string? playerId)
    {
        // An empty device id drops its line altogether. The shift by 20 turns bytes into whole
        // mebibytes: 8589934592 becomes 8192.
        string[] lines =
        [
            .. deviceId.Length > 0 ? ["Device ID: " + deviceId] : Array.Empty<string>(),
            "Runtime: " + RuntimeInformation.FrameworkDescription,
            "",
            "Platform: " + RuntimeInformation.RuntimeIdentifier,
            "Mercavia Version: " + Config.Read().Version,
            "",
            "Device Type: Desktop",
            "Device Model: " + (Machine.Model ?? "unknown"),
            "Device Name: " + Environment.MachineName,
            "",
            "Operating System: " + RuntimeInformation.OSDescription,
            "Operating System Family: "
                + (
                    OperatingSystem.IsWindows() ? "Windows"
                    : OperatingSystem.IsMacOS() ? "MacOSX"
                    : "Linux"
                ),
            "",
            $"Processor Type: {Machine.Processor ?? "unknown"} ({RuntimeInformation.ProcessArchitecture})",
            "Processor Count: " + Environment.ProcessorCount.ToString(CultureInfo.InvariantCulture),
            "",
            "Graphics Device Name: " + (world.Screen.Graphics?.Name ?? "none"),
            "Graphics Device Version: " + world.Screen.Graphics?.Version,
            $"Screen: {world.Screen.Width} x {world.Screen.Height}",
            "",
            "System Memory Size: " + (GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20).ToString(CultureInfo.InvariantCulture),
            "",
            "Player PlayFab ID: " + playerId,
        ];
        // The last line gets its line break too, so the first session file starts on a line of its
        // own.
        return string.Concat(lines.Select(line => line + Environment.NewLine));
    }
}
