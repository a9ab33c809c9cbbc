/*
 * Writes the class Sounds at build time, with a constant for each additional file that ends in
 * .sound. Initialize reads a file's name and first line and collects them all, and Write sorts
 * them so that the order of files doesn't change the output.
 */
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Mercavia.Generator;

/// <summary>Writes the name of each recipe in <c>content/sounds</c> into <c>Sounds</c>, with its first line as the summary.</summary>
[Generator]
public sealed class SoundsGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // Even an empty file has one line in Lines, so taking the first can't fail.
        var sounds = context
            .AdditionalTextsProvider.Where(file => Path.GetExtension(file.Path) == ".sound")
            .Select((file, stop) => (Path.GetFileNameWithoutExtension(file.Path), file.GetText(stop)!.Lines[0].ToString()))
            .Collect();
        context.RegisterSourceOutput(sounds, static (output, found) => Write(output, found));
    }

    static void Write(SourceProductionContext output, IReadOnlyCollection<(string Name, string FirstLine)> sounds)
    {
        // Only the project that has the recipes gets the class.
        if (sounds.Count == 0)
            return;
        var code = new StringBuilder("namespace Mercavia;\n\n");
        code.Append("/// <summary>The sounds of <c>content/sounds</c>, for <see cref=\"IAudioManager\"/>.</summary>\n");
        code.Append("public static class Sounds\n{\n");
        foreach (var (name, line) in sounds.OrderBy(sound => sound.Name, StringComparer.Ordinal))
        {
            // Only a first line that begins with "#" becomes a summary. "&" is replaced before
            // "<", or else the "&" of "&lt;" would be escaped again.
            if (line.StartsWith("#"))
                code.Append($"    /// <summary>{line.Substring(1).Trim().Replace("&", "&amp;").Replace("<", "&lt;")}</summary>\n");
            // The value is the file's name unchanged, only the member's is converted:
            // "window_close" gives WindowClose.
            code.Append($"    public const string {MemberName.Of(name)} = \"{name}\";\n\n");
        }
        code.Append("}\n");
        output.AddSource("Sounds.g.cs", SourceText.From(code.ToString(), Encoding.UTF8));
    }
}
