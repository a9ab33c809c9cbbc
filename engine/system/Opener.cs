using System.Diagnostics;

namespace Mercavia.Engine;

/// <summary>Hands addresses to the programs that the user has for them.</summary>
public static class Opener
{
    /// <summary>
    /// Opens a web page or a new mail. The address may come from outside, so it goes to the system's opener as one argument, never
    /// through a shell, and nothing but http, https and mailto passes. False when it can't be opened.
    /// </summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https" or "mailto"))
            return false;
        try
        {
            var start = OperatingSystem.IsWindows()
                ? new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true }
                : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open")
                {
                    ArgumentList = { uri.AbsoluteUri },
                    UseShellExecute = false,
                };
            using var process = Process.Start(start);
            return true;
        }
        catch (Exception e) when (e is System.ComponentModel.Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            World.Current?.Log.Error($"FAILED Open Url {uri.AbsoluteUri} exception : {e.Message}");
            return false;
        }
    }
}
