/*
 * Checks the backend's JSON files at build time and reports what is wrong as error MRC002.
 * Initialize takes them from four folders by name and collects them for a single Report, because
 * what one file mentions may be defined in another. Each ContentFile parses its text when it is
 * made. Report gives the files to EconomyCheck only if all could be parsed, and then turns each
 * fault's offset into a line and column.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Mercavia.Generator;

/// <summary>Ends the build where the backend's content can't be right. It writes no code.</summary>
[Generator]
public sealed class EconomyAnalyzer : IIncrementalGenerator
{
    static readonly DiagnosticDescriptor Wrong = new(
        "MRC002",
        "Wrong content",
        "{0}",
        "Economy",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true
    );

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var files = context
            .AdditionalTextsProvider.Where(static file => RoomOf(file.Path) is "backend" or "title" or "cosmetics" or "texts")
            .Where(static file => file.Path.EndsWith(".json"))
            .Select(static (file, stop) => new ContentFile(file.Path, file.GetText(stop)!))
            .Collect();
        context.RegisterSourceOutput(files, static (output, all) => Report(output, all));
    }

    /// <summary>The name of a file's folder.</summary>
    static string RoomOf(string path) => Path.GetFileName(Path.GetDirectoryName(path));

    static void Report(SourceProductionContext output, IReadOnlyCollection<ContentFile> files)
    {
        IEnumerable<EconomyFault> faults = files
            .Where(file => file.Json == null)
            .Select(file => new EconomyFault(file.Path, file.Fault, "This is no JSON"));
        // Content is checked only when no file has a JSON fault. That is what makes each Json!
        // below valid, and it keeps an unreadable list from making its items look unknown.
        if (!faults.Any())
            faults = EconomyCheck.Run(
                [.. files.Where(file => file.Room is "backend" or "title").Select(file => (file.Path, file.Json!))],
                files.Where(file => file.Room == "cosmetics").Select(file => file.Json!),
                files.Where(file => file.Room == "texts").Select(file => file.Json!)
            );
        foreach (var fault in faults)
        {
            // A fault knows only its path and offset, so the file is looked up again for its
            // lines. Both kinds of fault take their path from these files, so First finds one.
            var lines = files.First(file => file.Path == fault.Path).Text.Lines;
            var place = lines.GetLinePosition(fault.At);
            var span = new TextSpan(fault.At, 0);
            output.ReportDiagnostic(Diagnostic.Create(Wrong, Location.Create(fault.Path, span, new(place, place)), fault.Text));
        }
    }

    sealed class ContentFile
    {
        public ContentFile(string path, SourceText text)
        {
            (Path, Text) = (path, text);
            Room = RoomOf(path);
            // A parse error is kept as a value, so that Report can show the faults of several
            // files at once.
            try
            {
                Json = JsonValue.Read(text.ToString());
            }
            catch (JsonFault fault)
            {
                Fault = fault.At;
            }
        }

        public string Path { get; }

        public string Room { get; }

        public SourceText Text { get; }

        /// <summary>Null when it has a fault.</summary>
        public JsonValue? Json { get; }

        /// <summary>
        /// Offset at which reading failed. It's 0 for a file without a fault too, so ask Json
        /// whether there is one.
        /// </summary>
        public int Fault { get; }
    }
}
