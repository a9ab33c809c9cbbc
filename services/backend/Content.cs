using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Mercavia.Services;

/// <summary>
/// What the backend holds for the whole game: values by key from <c>content/backend/</c>, where each feature brings a file of its own.
/// Clients may ask for those in <c>title/</c>, by key; the others are the backend's alone.
/// </summary>
static class Content
{
    static readonly Dictionary<string, string> Title = Load("title/");
    static readonly Dictionary<string, string> Own = Load("content/");
    static readonly ConcurrentDictionary<(string, Type), object> Parsed = [];

    /// <summary>The value of a title key as JSON text, or null.</summary>
    public static string? FindTitle(string key) => Title.GetValueOrDefault(key);

    /// <summary>The value of any key, parsed once and shared by all calls.</summary>
    public static T Get<T>(string key)
        where T : notnull => (T)Parsed.GetOrAdd((key, typeof(T)), _ => BackendJson.Read<T>(Find(key)));

    /// <summary>The value of any key as JSON text.</summary>
    public static string Find(string key) =>
        Own.GetValueOrDefault(key) ?? Title.GetValueOrDefault(key) ?? throw new KeyNotFoundException(key);

    static Dictionary<string, string> Load(string folder)
    {
        var assembly = typeof(Content).Assembly;
        var values = new Dictionary<string, JsonNode?>();
        foreach (var name in assembly.GetManifestResourceNames().Where(name => name.StartsWith(folder, StringComparison.Ordinal)))
        {
            using var file = assembly.GetManifestResourceStream(name)!;
            foreach (var (key, value) in JsonNode.Parse(file)!.AsObject())
                // Several features sell things: lists of one name are one list.
                if (values.TryGetValue(key, out var list))
                    foreach (var entry in value!.AsArray())
                        list!.AsArray().Add(entry!.DeepClone());
                else
                    values.Add(key, value?.DeepClone());
        }
        return values.ToDictionary(pair => pair.Key, pair => JsonSerializer.Serialize(pair.Value, BackendJson.Options));
    }
}
