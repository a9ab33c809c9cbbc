/*
 * Writes the classes Emoji and Symbol at build time from the additional files whose folder is
 * called art. Initialize collects their texts into one call of Write, so a picture that several
 * files list gets a single member. Write finds the lists by pattern and doesn't parse the files.
 */
using System.Text;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Mercavia.Generator;

/// <summary>
/// Writes a member for each picture that the lists in <c>content/art</c> pick: coloured ones into <c>Emoji</c>, signs of one colour into
/// <c>Symbol</c>.
/// </summary>
[Generator]
public sealed class PicturesGenerator : IIncrementalGenerator
{
    /// <summary>
    /// Set is both the name of a list in the files and the folder in the picture's path. Lists
    /// under other names are read but give no member.
    /// </summary>
    static readonly (string Set, string Class, string Summary)[] Sets =
    [
        ("fluent-emoji", "Emoji", "Coloured pictures of things, animals and faces."),
        ("ph", "Symbol", "Signs of one colour."),
    ];

    /// <summary>
    /// List takes a quoted name and what stands between the brackets up to the first "]", so lists
    /// can't be nested. Name then takes the quoted strings in there: "ph": ["star"] gives the set
    /// ph and the picture star.
    /// </summary>
    static readonly Regex List = new("\"([\\w-]+)\"\\s*:\\s*\\[([^\\]]*)\\]"),
        Name = new("\"([^\"]+)\"");

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var lists = context
            .AdditionalTextsProvider.Where(file => Path.GetFileName(Path.GetDirectoryName(file.Path)) == "art")
            .Select((file, stop) => file.GetText(stop)!.ToString())
            .Collect();
        context.RegisterSourceOutput(lists, static (output, texts) => Write(output, texts));
    }

    static void Write(SourceProductionContext output, IEnumerable<string> texts)
    {
        var picked = texts
            .SelectMany(text => List.Matches(text).Cast<Match>())
            .SelectMany(
                list => Name.Matches(list.Groups[2].Value).Cast<Match>(),
                (list, name) => (Set: list.Groups[1].Value, name.Groups[1].Value)
            )
            .Distinct()
            .ToLookup(picture => picture.Set, picture => picture.Value);
        // Only the project that has the lists gets the classes.
        if (picked.Count == 0)
            return;
        var code = new StringBuilder("namespace Mercavia.Engine;\n");
        foreach (var (set, type, summary) in Sets)
        {
            code.Append($"\n/// <summary>{summary} Those listed in <c>content/art</c> are there.</summary>\n");
            code.Append($"public static class {type}\n{{\n");
            // Sorting makes the output independent of the order of files. A set that nobody lists
            // gives an empty class. Only the member's name loses its hyphens: "arrow-left" becomes
            // ArrowLeft, while the path keeps "arrow-left".
            foreach (string name in picked[set].OrderBy(name => name, System.StringComparer.Ordinal))
                code.Append(
                    $"    public static Picture {MemberName.Of(name.Replace('-', '_'))} => Picture.At(\"pictures/{set}/{name}\");\n"
                );
            code.Append("}\n");
        }
        output.AddSource("Pictures.g.cs", SourceText.From(code.ToString(), Encoding.UTF8));
    }
}
