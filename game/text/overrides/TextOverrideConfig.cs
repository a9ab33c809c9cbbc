using System.Diagnostics.CodeAnalysis;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Texts that a board says in place of others.</summary>
public interface ITextOverrideConfig
{
    /// <param name="keyStr">In lower case.</param>
    bool TryGet(string keyStr, [NotNullWhen(true)] out string? newStr);
}

public sealed class TextOverrideConfig : Asset, ITextOverrideConfig
{
    readonly Dictionary<string, string> _textPairs = [];

    public bool TryGet(string keyStr, [NotNullWhen(true)] out string? newStr) => _textPairs.TryGetValue(keyStr, out newStr);
}
