using System.Security.Cryptography;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Text;

namespace Mercavia.Generator;

/// <summary>
/// Makes <c>MatchVersion</c> from all files that the project shares with those who play or serve a match, as its file says by "Shared": "all" that stands
/// there, or only the "form" of what travels. Comments, blanks, the files' places and the system make no difference.
/// </summary>
[Generator]
public sealed class MatchVersionGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var files = context
            .AdditionalTextsProvider.Combine(context.AnalyzerConfigOptionsProvider)
            .Select(
                static (file, stop) =>
                    file.Right.GetOptions(file.Left).TryGetValue("build_metadata.AdditionalFiles.Shared", out string? shared)
                    && shared != ""
                        ? Hash(Describe(file.Left.GetText(stop)!.ToString(), shared == "form"))
                        : null
            )
            .Where(static hash => hash != null)
            .Collect();
        context.RegisterSourceOutput(files, static (output, hashes) => Write(output, hashes!));
    }

    /// <summary>What counts of a file.</summary>
    /// <param name="isForm">Of code that only one side runs, the records and functions by which the other one speaks to it.</param>
    public static string Describe(string text, bool isForm)
    {
        var tokens = isForm
            ? CSharpSyntaxTree.ParseText(text).GetRoot().DescendantNodes().SelectMany(DescribeForm)
            : SyntaxFactory.ParseTokens(text);
        return string.Join(" ", tokens.Select(token => token.Text)).Replace("\r", "");
    }

    static IEnumerable<SyntaxToken> DescribeForm(SyntaxNode node) =>
        node switch
        {
            EnumDeclarationSyntax names when IsPublic(names) => names.DescendantTokens(),
            RecordDeclarationSyntax record when IsPublic(record) => new SyntaxNode?[] { record.ParameterList, record.BaseList }
                .Concat(record.Members.OfType<PropertyDeclarationSyntax>().Where(member => member.ExpressionBody == null))
                .OfType<SyntaxNode>()
                .SelectMany(part => part.DescendantTokens())
                .Prepend(record.Identifier),
            MethodDeclarationSyntax function when function.AttributeLists.ToString().Contains("CloudFunction") => function
                .AttributeLists.SelectMany(list => list.DescendantTokens())
                .Concat(function.ReturnType.DescendantTokens())
                .Concat(function.ParameterList.DescendantTokens()),
            _ => [],
        };

    static bool IsPublic(MemberDeclarationSyntax member) => member.Modifiers.Any(SyntaxKind.PublicKeyword);

    static void Write(SourceProductionContext output, IReadOnlyCollection<string> hashes)
    {
        // Only the project that has a match gets the class.
        if (hashes.Count == 0)
            return;
        string version = Hash(string.Join(" ", hashes.OrderBy(hash => hash, StringComparer.Ordinal))).Substring(0, 8);
        output.AddSource(
            "MatchVersion.g.cs",
            SourceText.From(
                $$"""
                namespace Mercavia;

                /// <summary>
                /// Tells apart games and servers that can't play together. The build makes it from what they say to each other, and from all that decides a match.
                /// </summary>
                public static class MatchVersion
                {
                    public static string Current => "{{version}}";
                }

                """,
                Encoding.UTF8
            )
        );
    }

    static string Hash(string text)
    {
        using var hash = SHA256.Create();
        return BitConverter.ToString(hash.ComputeHash(Encoding.UTF8.GetBytes(text))).Replace("-", "");
    }
}
