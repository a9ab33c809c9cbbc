namespace Mercavia.Server;

/// <summary>What the server has to say, a line each with its time.</summary>
/// <param name="path">Of a new file; null for the console.</param>
sealed class ServerLog(string? path) : IDisposable
{
    readonly TextWriter _lines = path == null ? Console.Out : File.CreateText(path);

    public void Write(string line)
    {
        // Some of it players may have written: none of that looks like a line of the server's own, or steers a console.
        line = string.Concat(
            line.Select(sign =>
                sign == '\n' ? "\n    "
                : char.IsControl(sign) && sign != '\t' ? ""
                : $"{sign}"
            )
        );
        lock (_lines)
            try
            {
                _lines.WriteLine($"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {line}");
                _lines.Flush();
            }
            catch (IOException)
            {
                // A full disk must not keep anybody from being answered.
            }
    }

    public void Dispose()
    {
        if (path != null)
            _lines.Dispose();
    }
}
