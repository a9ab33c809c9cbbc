namespace Mercavia;

/// <summary>Link codes as people read and type them: ABCD-EFGH-IJKL-MNOP.</summary>
static class LinkCodeFormat
{
    public const int Length = 16;
    const int ChunkLength = 4;
    const string ChunkDelimiter = "-";

    public static string GetFormattedCode(string code) =>
        string.Join(ChunkDelimiter, code.Chunk(ChunkLength).Select(chunk => new string(chunk)));

    /// <summary>What of a text can belong to a code.</summary>
    public static string Read(string text) => string.Concat(text.Where(char.IsAsciiLetterOrDigit).Take(Length)).ToUpperInvariant();
}
