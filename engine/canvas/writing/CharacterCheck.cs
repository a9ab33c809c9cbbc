namespace Mercavia.Engine;

/// <summary>
/// Looks at a character before it is typed into a text at an index, and gives it back, or another in its place, or '\0' for none.
/// </summary>
public delegate char CharacterCheck(string text, int index, char letter);

/// <summary>What may be typed into a field.</summary>
public enum InputKind
{
    Text,

    /// <summary>A whole number, perhaps below 0.</summary>
    Integer,

    /// <summary>A number with a point; a comma counts as one.</summary>
    Decimal,
}

static class InputKinds
{
    public static char Check(this InputKind kind, string text, int index, char letter)
    {
        if (kind == InputKind.Text || letter is >= '0' and <= '9')
            return letter;
        if (letter == '-')
            return index == 0 && !text.Contains('-') ? letter : '\0';
        return kind == InputKind.Decimal && letter is '.' or ',' && !text.Contains('.') ? '.' : '\0';
    }
}
