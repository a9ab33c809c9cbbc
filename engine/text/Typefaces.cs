using System.Collections.Concurrent;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Font files, each read once for the whole process: the large ones take megabytes, and the text library keeps what it derived from
/// them for good. They never change, so worlds share them safely.
/// </summary>
static class Typefaces
{
    static readonly ConcurrentDictionary<string, Lazy<SKTypeface?>> Files = new();

    /// <summary>Null when the file is missing or no font.</summary>
    public static SKTypeface? Read(string file) =>
        Files.GetOrAdd(file, static f => new Lazy<SKTypeface?>(() => File.Exists(f) ? SKTypeface.FromFile(f) : null)).Value;
}
