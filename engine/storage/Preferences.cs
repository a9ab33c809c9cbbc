using System.Globalization;
using Newtonsoft.Json;

namespace Mercavia.Engine;

/// <summary>
/// Small values that outlive the program, by key. They go to disk with <see cref="Save"/>, into a new file that then takes the old
/// one's place: a killed process leaves either the old values or the new ones.
/// </summary>
public sealed class Preferences
{
    readonly Log _log;
    readonly string? _file;
    readonly SortedDictionary<string, object> _values = new(StringComparer.Ordinal);
    bool _changed,
        _unread;

    internal Preferences(Log log, string? folder)
    {
        _log = log;
        if (folder == null)
            return;
        _file = Path.Combine(folder, "preferences.json");
        try
        {
            Read();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _unread = true;
            ReadFault = $"The preferences can't be read: {e.Message}";
        }
    }

    /// <summary>What went wrong while reading, for a log that starts later than the preferences.</summary>
    public string? ReadFault { get; private set; }

    public bool Has(string key) => _values.ContainsKey(key);

    public int GetInt(string key, int otherwise = 0) =>
        _values.GetValueOrDefault(key) switch
        {
            long number and >= int.MinValue and <= int.MaxValue => (int)number,
            _ => otherwise,
        };

    public float GetFloat(string key, float otherwise = 0) =>
        _values.GetValueOrDefault(key) switch
        {
            double number => (float)number,
            long number => number,
            _ => otherwise,
        };

    public string GetString(string key, string otherwise = "") => _values.GetValueOrDefault(key) as string ?? otherwise;

    public void Set(string key, int value) => Put(key, (long)value);

    // Through text, so that 0.1 is stored as 0.1 and not as the nearest double of a float.
    public void Set(string key, float value) =>
        Put(key, double.Parse(value.ToString("R", CultureInfo.InvariantCulture), CultureInfo.InvariantCulture));

    public void Set(string key, string value) => Put(key, value);

    public void Delete(string key) => _changed |= _values.Remove(key);

    public void DeleteAll()
    {
        _changed |= _values.Count > 0;
        _values.Clear();
    }

    /// <summary>Writes what changed since the last time. A disk that refuses is logged and asked again at the next save.</summary>
    public void Save()
    {
        if (!_changed || _file == null)
            return;
        string fresh = _file + ".new";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(_file)!);
            // What couldn't be read at the start must not be lost now.
            if (_unread)
            {
                Read();
                _unread = false;
            }
            using (var stream = new FileStream(fresh, FileMode.Create, FileAccess.Write))
            {
                using (var writer = new StreamWriter(stream, leaveOpen: true))
                    writer.Write(JsonConvert.SerializeObject(_values, Formatting.Indented));
                stream.Flush(flushToDisk: true);
            }
            File.Move(fresh, _file, overwrite: true);
            _changed = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Error($"The preferences can't be saved: {e.Message}");
        }
    }

    void Put(string key, object value)
    {
        if (_values.TryGetValue(key, out var old) && old.Equals(value))
            return;
        _values[key] = value;
        _changed = true;
    }

    void Read()
    {
        try
        {
            if (!File.Exists(_file))
                return;
            var values = JsonConvert.DeserializeObject<Dictionary<string, object?>>(
                File.ReadAllText(_file!),
                new JsonSerializerSettings { DateParseHandling = DateParseHandling.None }
            );
            foreach (var (key, value) in values ?? [])
                if (value is long or double or string)
                    _values.TryAdd(key, value);
        }
        catch (JsonException e)
        {
            // Kept aside: somebody may want to mend it by hand.
            File.Copy(_file!, _file + ".broken", overwrite: true);
            ReadFault = $"The preferences were broken and start anew: {e.Message}";
        }
    }
}
