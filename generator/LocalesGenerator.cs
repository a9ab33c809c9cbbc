/*
 * Turns each additional file named keys.tsv into C# source at build time. Initialize picks the
 * tables, and Write passes the rows of one to Read, which either adds a finished member to the
 * list or returns a fault that Write reports as MRC001 at that row. A bad row loses only its own
 * member, and the rest of the source is still written. The list and the set of names live for one
 * Write call and must be full before the classes are put together. The output has a fixed name,
 * which a generator may add once, so a project can have one such table.
 */
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;

namespace Mercavia.Generator;

/// <summary>
/// Writes the static class <c>Locales</c> from the key table <c>keys.tsv</c>: one member for each row of class, key and arguments.
/// </summary>
[Generator]
public sealed class LocalesGenerator : IIncrementalGenerator
{
    static readonly DiagnosticDescriptor BadRow = new(
        "MRC001",
        "Bad row in the key table",
        "{0}",
        "Texts",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true
    );

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var tables = context.AdditionalTextsProvider.Where(file => Path.GetFileName(file.Path) == "keys.tsv");
        context.RegisterSourceOutput(tables, static (output, table) => Write(output, table));
    }

    static void Write(SourceProductionContext output, AdditionalText table)
    {
        var members = new List<(string Class, string Code)>();
        // Names that differ only in case count as the same, though C# would take both: in one
        // class, "a_bc" gives ABc and "a_bC" gives ABC, so the second is refused.
        var names = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        foreach (var line in table.GetText(output.CancellationToken)!.Lines)
        {
            string row = line.ToString();
            // Empty lines are skipped without a fault, such as the one that follows a line break
            // at the end of the table.
            if (row.Length > 0 && Read(row, members, names) is { } fault)
                output.ReportDiagnostic(Diagnostic.Create(BadRow, Place(table, line), fault));
        }

        var code = new StringBuilder("#nullable enable\nnamespace Mercavia;\n\n");
        code.Append("/// <summary>Every text of the game by name: each read gives a new live text.</summary>\n");
        code.Append("public static class Locales\n{\n");
        // Groups come in the order in which their classes first appear, so the rows of a class
        // needn't stand together.
        foreach (var type in members.GroupBy(member => member.Class))
        {
            code.Append("    public class ").Append(type.Key).Append(" : LocalesDictionary\n    {\n");
            foreach (var (_, member) in type)
                code.Append("        ").Append(member).Append('\n');
            code.Append("    }\n\n");
        }
        code.Append("}\n");
        output.AddSource("Locales.g.cs", SourceText.From(code.ToString(), Encoding.UTF8));
    }

    /// <summary>Adds the member of one row; gives what is wrong with the row, or nothing.</summary>
    static string? Read(string row, List<(string Class, string Code)> members, HashSet<string> names)
    {
        // Split keeps empty columns, so a text without arguments still needs its "0" in the third
        // one.
        string[] columns = row.Split('\t');
        if (columns.Length != 3)
            return $"A row has three columns (class, key, arguments) with tabs between them, this one has {columns.Length}";
        string type = columns[0],
            key = columns[1];
        if (ParameterTypes(columns[2]) is not { } parameters)
            return $"\"{key}\" takes 0 to 4 arguments, or one \"string\", not \"{columns[2]}\"";
        string name = MemberName.Of(key);
        // A key of digits alone fails here: "30" stays "30" when MemberName moves leading digits
        // to the end.
        if (!SyntaxFacts.IsValidIdentifier(type) || !SyntaxFacts.IsValidIdentifier(name))
            return $"\"{type}\" and \"{key}\" don't give a class and a member name";
        // Only rows that passed the checks above take a name, so a faulty row can't block a later
        // one.
        if (!names.Add($"{type}.{name}"))
            return $"\"{key}\" gives the name {type}.{name}, which another key has already";
        // FormatLiteral adds the quotes and escapes the key, so Member can put it into the code as
        // it is.
        members.Add((type, Member(name, SymbolDisplay.FormatLiteral(key, quote: true), parameters)));
        return null;
    }

    /// <summary>
    /// Null means a wrong column, while "0" gives an empty array, which is valid. A digit's
    /// distance from '0' is the count: "2" gives two "object?".
    /// </summary>
    static string[]? ParameterTypes(string arguments) =>
        arguments switch
        {
            "string" => new[] { "string" },
            "0" or "1" or "2" or "3" or "4" => Enumerable.Repeat("object?", arguments[0] - '0').ToArray(),
            _ => null,
        };

    /// <summary>
    /// Without parameters the member is a property, otherwise a method: two of "object?" give
    /// (object? a1, object? a2), passed on as { a1, a2 }.
    /// </summary>
    static string Member(string name, string key, string[] parameters)
    {
        if (parameters.Length == 0)
            return $"public static RxLocale {name} => Create({key});";
        string declared = string.Join(", ", parameters.Select((type, i) => $"{type} a{i + 1}"));
        string passed = string.Join(", ", parameters.Select((_, i) => $"a{i + 1}"));
        return $"public static RxLocale {name}({declared}) => Create({key}, new object?[] {{ {passed} }});";
    }

    /// <summary>
    /// Marks the whole row without its line break. Lines and columns count from zero here, as
    /// TextLine does.
    /// </summary>
    static Location Place(AdditionalText table, TextLine line) =>
        Location.Create(table.Path, line.Span, new LinePositionSpan(new(line.LineNumber, 0), new(line.LineNumber, line.Span.Length)));
}
