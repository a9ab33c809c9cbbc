using System.Globalization;
using System.IO.Compression;
using System.Net.NetworkInformation;
using System.Text;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Writes everything that its world logs into the session files of the data folder, each line at once, so that a crash loses nothing.
/// A full file is followed by the next; the oldest ones go when there are too many.
/// </summary>
public sealed class Logger : IDisposable
{
    const string FullLogName = "FullSessions.log";
    const int DefaultMaxFiles = 20;
    const int DefaultMaxSizeInKb = 256;

    static readonly string[] Tags =
    [
        "<color=white>",
        "<color=yellow>",
        "<color=aqua>",
        "<color=red>",
        "<color=lime>",
        "<color=magenta>",
        "<color=green>",
        "<color=cyan>",
        "</color>",
        "<b>",
        "</b>",
    ];

    readonly World _world;
    readonly string _folder;
    readonly Lock _lock = new();
    readonly List<string> _files = new();
    readonly StringBuilder _buffer = new();
    int _maxFiles = DefaultMaxFiles;
    int _maxBytes = DefaultMaxSizeInKb * 1024;
    int _index = -1;
    string? _startName;
    string _deviceId = "";
    FileStream? _stream;
    StreamWriter? _writer;

    Logger(World world)
    {
        _world = world;
        _folder = Path.Combine(DataSaver.PersistentDataPath, "Logs");
        Directory.CreateDirectory(_folder);
        world.Log.Written += OnWritten;
    }

    /// <summary>The running world's logger. It listens from the first call on.</summary>
    public static Logger LoggerInstance =>
        (World.Current ?? throw new InvalidOperationException("A log belongs to a world, and none is running here")).Item(w => new Logger(
            w
        ));

    public static CrashListener CrashListenerInstance => LoggerInstance.CrashListener;

    /// <summary>There from <see cref="Initialize"/> on.</summary>
    public CrashListener CrashListener { get; private set; } = null!;

    public string CurrentLogFileName
    {
        get
        {
            _startName ??= Now.ToString("yyyy-MM-dd_HH-mm-ss", CultureInfo.InvariantCulture);
            return $"{_startName}#{_index + 1:D2}.log";
        }
    }

    DateTime Now => _world.Time.GetUtcNow().UtcDateTime;

    string TimeZone
    {
        get
        {
            int hours = (int)Math.Round(TimeZoneInfo.Local.GetUtcOffset(Now).TotalHours, MidpointRounding.ToEven);
            return $"{(hours > 0 ? "+" : "")}{hours:D2}:00";
        }
    }

    /// <summary>Opens the session and looks at how the last one ended.</summary>
    public void Initialize()
    {
        _files.Clear();
        _files.AddRange(ExistingFiles());
        CrashListener = new CrashListener(_world.Log, _files.LastOrDefault());
        lock (_lock)
            StartFile();
    }

    public void SetDeviceID(string? id) => _deviceId = id?.Trim() ?? "";

    /// <summary>Sets how much is kept, and removes what is too much.</summary>
    public void SetupLogFiles(int maxLogFilesCount, int maxLogFileSizeInKb)
    {
        if (maxLogFilesCount < 1)
        {
            _world.Log.Error($"Unexpected max log files count: {maxLogFilesCount}. Setting to default: {DefaultMaxFiles}");
            maxLogFilesCount = DefaultMaxFiles;
        }
        if (maxLogFileSizeInKb < 1)
        {
            _world.Log.Error($"Unexpected max log file size in kb: {maxLogFileSizeInKb}. Setting to default: {DefaultMaxSizeInKb}");
            maxLogFileSizeInKb = DefaultMaxSizeInKb;
        }
        lock (_lock)
        {
            _maxFiles = maxLogFilesCount;
            _maxBytes = maxLogFileSizeInKb * 1024;
            Prune();
        }
    }

    /// <summary>All sessions in one gzip file, with a description of the machine at the top; null when there are none.</summary>
    public byte[]? CompressLogs(string? playerId)
    {
        string[] files = [.. ExistingFiles()];
        if (files.Length == 0)
        {
            _world.Log.Error("There is no log files to compress");
            return null;
        }
        _world.Log.Info($"Compressing log files. Files count: {files.Length}");
        // The running session's file must be whole, so the session goes on in a new one.
        lock (_lock)
        {
            CloseFile();
            StartFile();
        }
        using var memory = new MemoryStream();
        using (var gzip = new GZipStream(memory, CompressionLevel.Optimal, leaveOpen: true))
        {
            gzip.Write(Encoding.UTF8.GetBytes(DeviceDescription.Of(_world, _deviceId, playerId)));
            foreach (string file in files)
                if (File.Exists(file))
                    gzip.Write(File.ReadAllBytes(file));
                else
                    _world.Log.Error($"Can't read log file bytes: {Path.GetFileName(file)}. It does not exist at: {file}");
        }
        return WithName(memory.ToArray(), FullLogName);
    }

    /// <summary>Closes the file and notes that the run ended by itself. Lines that still come are lost.</summary>
    public void Dispose()
    {
        lock (_lock)
            CloseFile();
        CrashListener?.StopCrashListening();
    }

    IEnumerable<string> ExistingFiles() =>
        new DirectoryInfo(_folder)
            .EnumerateFiles()
            .OrderBy(file => file.CreationTimeUtc)
            .ThenBy(file => file.Name, StringComparer.Ordinal)
            .Select(file => file.FullName);

    /// <summary>A line without the marks for colours that some have.</summary>
    public static string Plain(string message) => message.Remove(Tags);

    void OnWritten(LogLine line)
    {
        string mark = line.Kind switch
        {
            LogKind.Error => "E",
            LogKind.Assert => "A",
            LogKind.Warning => "W",
            LogKind.Info => "L",
            LogKind.Exception => "EXCEPTION",
            _ => "UNKNOWN",
        };
        string entry = $"{mark}:{Now.ToString("HH:mm:ss.fff", CultureInfo.InvariantCulture)}: {Plain(line.Message)}";
        if (line.Kind is LogKind.Error or LogKind.Exception)
            entry += "\n\t" + line.Stack.Replace("\n", "\n\t");
        lock (_lock)
        {
            if (_stream != null && _stream.Length + 2L * entry.Length > _maxBytes)
                RollOver();
            Write(entry);
        }
    }

    void RollOver()
    {
        Write("-------------   to be continue   --------------->");
        Prune();
        CloseFile();
        StartFile();
        Write(
            string.Create(
                CultureInfo.InvariantCulture,
                $"\n\r######### Last log file was overfilled. Index: {_index + 1:D2} at {Now} TimeZone: {TimeZone} #########\n\r"
            )
        );
    }

    void StartFile()
    {
        string path;
        // Another run may have begun in the same second.
        do
        {
            _index++;
            path = Path.Combine(_folder, CurrentLogFileName);
        } while (File.Exists(path));
        try
        {
            _stream = new FileStream(path, FileMode.Create, FileAccess.ReadWrite, FileShare.ReadWrite);
            _writer = new StreamWriter(_stream, new UTF8Encoding(false)) { AutoFlush = true };
            _files.Add(path);
            _writer.WriteLine(
                string.Create(CultureInfo.InvariantCulture, $"\n\r######### Session started at {Now} TimeZone: {TimeZone} #########\n\r")
            );
            string connection = NetworkInterface.GetIsNetworkAvailable() ? "ReachableViaLocalAreaNetwork" : "NotReachable";
            _writer.WriteLine($"\n\r######### Connection: {connection} #########\n\r");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            GiveUp(e);
        }
    }

    void Write(string entry)
    {
        if (_writer == null)
        {
            // Without a file nobody empties this; a session's worth is enough.
            if (_buffer.Length < _maxBytes)
                _buffer.AppendLine(entry);
            return;
        }
        try
        {
            _writer.Write(_buffer.ToString());
            _buffer.Clear();
            _writer.WriteLine(entry);
        }
        catch (IOException e)
        {
            GiveUp(e);
        }
    }

    /// <summary>A full disk must not stop the game, nor can it be told to this log.</summary>
    void GiveUp(Exception e)
    {
        _stream = null;
        _writer = null;
        Console.Error.WriteLine("The session log can't be written: " + e.Message);
    }

    /// <summary>The oldest files go. One place is left free for the file that comes next, and the current one always stays.</summary>
    void Prune()
    {
        int tooMany = _files.Count - _maxFiles + 1;
        string current = CurrentLogFileName;
        foreach (string file in _files.Take(Math.Max(0, tooMany)).ToArray())
        {
            if (Path.GetFileName(file) == current)
                continue;
            try
            {
                File.Delete(file);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Console.Error.WriteLine("An old session log stays: " + e.Message);
            }
            _files.Remove(file);
        }
    }

    void CloseFile()
    {
        var writer = _writer;
        _stream = null;
        _writer = null;
        try
        {
            writer?.Dispose();
        }
        catch (IOException e)
        {
            _world.Log.Warning($"Exception in Dispose: {e.Message}\n{e.StackTrace}");
        }
    }

    /// <summary>Puts a file's name into the head of its gzip form, which .NET leaves out.</summary>
    static byte[] WithName(byte[] gzip, string name)
    {
        const int HeadLength = 10,
            FlagsAt = 3,
            HasName = 8;
        gzip[FlagsAt] |= HasName;
        return [.. gzip[..HeadLength], .. Encoding.Latin1.GetBytes(name), 0, .. gzip[HeadLength..]];
    }
}
