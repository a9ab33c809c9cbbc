using System.Diagnostics.CodeAnalysis;
using System.Text;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// What the running world's user keeps on this machine: the preferences and the data folder. Preferences reach the disk with
/// <see cref="Save"/>; <see cref="StoredVariable{T}"/> calls it by itself.
/// </summary>
public static class DataSaver
{
    static World World => World.Current ?? throw new InvalidOperationException("Data belong to a world, and none is running here");

    static Preferences Store => World.Preferences;

    /// <summary>The user's data folder. A world without one gets a folder that vanishes with it.</summary>
    public static string PersistentDataPath => World.Options.DataFolder ?? World.Item(_ => new PassingFolder()).Path;

    public static bool HasKey(string key) => Store.Has(key);

    public static int GetInt(string key, int defaultValue = 0) => Store.GetInt(key, defaultValue);

    public static void SetInt(string key, int value) => Store.Set(key, value);

    public static float GetFloat(string key, float defaultValue = 0) => Store.GetFloat(key, defaultValue);

    public static void SetFloat(string key, float value) => Store.Set(key, value);

    public static string GetString(string key, string defaultValue = "") => Store.GetString(key, defaultValue);

    public static void SetString(string key, string value) => Store.Set(key, value);

    public static void DeleteKey(string key) => Store.Delete(key);

    public static void DeleteAll() => Store.DeleteAll();

    public static void Save() => Store.Save();

    /// <summary>The text of a file. A missing file is no error; one that can't be read is logged.</summary>
    public static bool TryReadAllText(string path, [NotNullWhen(true)] out string? text)
    {
        text = null;
        if (!File.Exists(path))
            return false;
        try
        {
            text = File.ReadAllText(path, Encoding.UTF8);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            World.Log.Error($"\"{path}\" can't be read: {e.Message}");
            return false;
        }
    }

    /// <summary>Writes a whole file, folders included. A killed process leaves the old file or the new one, never half of it.</summary>
    /// <exception cref="IOException">The disk refuses.</exception>
    public static void WriteAllText(string path, string text) => WriteAllBytes(path, Encoding.UTF8.GetBytes(text));

    /// <inheritdoc cref="WriteAllText"/>
    public static void WriteAllBytes(string path, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string fresh = path + ".new";
        using (var stream = new FileStream(fresh, FileMode.Create, FileAccess.Write))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        File.Move(fresh, path, overwrite: true);
    }

    sealed class PassingFolder : IDisposable
    {
        public string Path { get; } = System.IO.Path.Combine(System.IO.Path.GetTempPath(), "mercavia-" + Guid.NewGuid().ToString("N"));

        public void Dispose()
        {
            if (Directory.Exists(Path))
                Directory.Delete(Path, recursive: true);
        }
    }
}
