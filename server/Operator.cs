using System.Runtime.InteropServices;
using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>
/// Reads what whoever runs the server may change while it runs: the settings beside the program, and the certificate. At the start, and whenever
/// a SIGHUP comes.
/// </summary>
sealed class Operator : IDisposable
{
    public static readonly string Settings = Path.Combine(AppContext.BaseDirectory, "settings.json");

    readonly PosixSignalRegistration? _signal;

    /// <exception cref="IOException">The settings make no sense.</exception>
    public Operator(BackendService backend, Certificate? certificate, ServerLog log, ServerOptions options)
    {
        backend.Settings = ReadSettings();
        if (!OperatingSystem.IsWindows())
            _signal = PosixSignalRegistration.Create(PosixSignal.SIGHUP, ReadAgain);

        ServerSettings ReadSettings()
        {
            var settings = Read();
            if (!backend.HasAllRegions && RoomRegions.Codes.Except(settings.RoomServers.Keys).FirstOrDefault() is { } lost)
                throw new IOException(
                    $"Nobody would find the region {lost}: beside --regions, RoomServers in settings.json names all servers."
                );
            settings = settings with { HasResidents = options.Residents > 0, Pace = options.Pace, PacedSince = options.PacedSince };
            // Elsewhere they play with people who don't know each other.
            return options is { Linger: null, Residents: > 0 } ? settings : settings with { ChipsFromResidents = long.MaxValue };
        }

        void ReadAgain(PosixSignalContext signal)
        {
            signal.Cancel = true;
            try
            {
                var settings = ReadSettings();
                certificate?.ReadAgain();
                backend.Settings = settings;
                log.Write("Settings and certificate were read again");
                if (certificate?.FindFault(DateTime.Now) is { } fault)
                    log.Write(fault);
            }
            // Whatever is wrong there, people play on by what was right.
            catch (Exception e)
            {
                log.Write($"Not read again: {e.Message}");
            }
        }
    }

    /// <exception cref="IOException">The settings make no sense.</exception>
    public static ServerSettings Read() => File.Exists(Settings) ? ServerSettings.Read(Settings) : new ServerSettings();

    public void Dispose() => _signal?.Dispose();
}
