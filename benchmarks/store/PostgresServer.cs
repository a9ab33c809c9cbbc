/*
 * Provides the address of a PostgreSQL for benchmarks, measures its processor time and can
 * interrupt it. The constructor either takes the address from the environment or starts a script
 * and reads it from there; Dispose lets that script end. Busy and Pause take the address's Host
 * for a local folder that holds the server's data.
 */
using System.Data.Common;
using System.Diagnostics;

namespace Mercavia.Benchmarks;

/// <summary>The PostgreSQL of MERCAVIA_POSTGRES, or else a fresh one that <c>.ci/postgres</c> starts.</summary>
sealed class PostgresServer : IDisposable
{
    /// <summary>
    /// Null when the address came from the environment; Dispose then leaves that server running.
    /// </summary>
    readonly Process? _process;

    public PostgresServer()
    {
        var address = Environment.GetEnvironmentVariable("MERCAVIA_POSTGRES");
        if (string.IsNullOrEmpty(address))
        {
            var folder = new DirectoryInfo(AppContext.BaseDirectory);
            while (!File.Exists(Path.Combine(folder.FullName, ".ci", "postgres")))
                folder = folder.Parent ?? throw new FileNotFoundException("Set MERCAVIA_POSTGRES to the address of a PostgreSQL.");
            // The script is given a command that prints the address and then sits in cat, which
            // lasts until its input is closed.
            var start = new ProcessStartInfo(Path.Combine(folder.FullName, ".ci", "postgres"), ["sh", "-c", "echo $MERCAVIA_POSTGRES; cat"])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
            };
            _process = Process.Start(start)!;
            address = _process.StandardOutput.ReadLine() ?? throw new InvalidOperationException("PostgreSQL doesn't start.");
        }
        Address = address;
    }

    public string Address { get; }

    /// <summary>Processor time of all its processes.</summary>
    public TimeSpan Busy
    {
        get
        {
            var folder = new DbConnectionStringBuilder { ConnectionString = Address }["Host"];
            // The first line of postmaster.pid is the number of the main process; the processes
            // that serve connections are its children.
            string head = File.ReadLines($"{folder}/data/postmaster.pid").First();
            // After the name: state, parent, …; the 12th and 13th are its own ticks, the next two those of children that have ended.
            string[][] all =
            [
                .. Directory.GetDirectories("/proc").Where(process => char.IsDigit(process[6])).Select(Read).OfType<string[]>(),
            ];
            // Counts a tick as 10 ms, so 150 ticks are 1.5 s. Backends that have ended drop out of
            // the sum.
            return TimeSpan.FromMilliseconds(
                10 * all.Where(stat => stat[0] == head || stat[2] == head).Sum(stat => stat[12..14].Sum(long.Parse))
            );

            static string[]? Read(string process)
            {
                // A process can end between the listing and the reading; null leaves it out.
                try
                {
                    string stat = File.ReadAllText($"{process}/stat");
                    // The name in parentheses may itself hold spaces or parentheses, so the split
                    // begins after the last one.
                    return [stat[..stat.IndexOf(' ')], .. stat[(stat.LastIndexOf(')') + 2)..].Split(' ')];
                }
                catch (Exception e) when (e is IOException or UnauthorizedAccessException)
                {
                    return null;
                }
            }
        }
    }

    /// <summary>Stops the database for a while, as an update or a full disk does.</summary>
    public void Pause(TimeSpan time)
    {
        var folder = new DbConnectionStringBuilder { ConnectionString = Address }["Host"];
        void Control(string action)
        {
            var command =
                $"$(ls -d /usr/lib/postgresql/*/bin | sort -V | tail -n 1)/pg_ctl -D {folder}/data -l {folder}/log -w -s {action}";
            // pg_ctl refuses to run as root, hence the change of user.
            using var shell = Process.Start("sh", ["-c", Environment.IsPrivilegedProcess ? $"runuser -u postgres -- {command}" : command]);
            shell.WaitForExit();
            if (shell.ExitCode != 0)
                throw new InvalidOperationException($"PostgreSQL doesn't {action}.");
        }
        Control("stop -m fast");
        Thread.Sleep(time);
        Control("start");
    }

    public void Dispose()
    {
        // Closing the input ends cat; waiting before that would hang.
        _process?.StandardInput.Close();
        _process?.WaitForExit();
        _process?.Dispose();
    }
}
