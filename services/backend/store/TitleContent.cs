using System.Text.Json;

namespace Mercavia.Services;

/// <summary>
/// What the backend holds for the whole game, from the JSON files in <c>title/</c>: each feature brings a file of its own, whose
/// members are keys and values.
/// </summary>
static class TitleContent
{
    static readonly Dictionary<string, string> Texts = Load();

    /// <summary>The value of a key as JSON text, or null.</summary>
    public static string? Find(string key) => Texts.GetValueOrDefault(key);

    static Dictionary<string, string> Load()
    {
        var assembly = typeof(TitleContent).Assembly;
        var texts = new Dictionary<string, string>();
        foreach (var name in assembly.GetManifestResourceNames().Where(name => name.StartsWith("title/")))
        {
            using var file = JsonDocument.Parse(assembly.GetManifestResourceStream(name)!);
            foreach (var member in file.RootElement.EnumerateObject())
                texts.Add(member.Name, BackendJson.Write(member.Value));
        }
        return texts;
    }
}
