namespace Mercavia;

/// <summary>Every name that others see passes through it.</summary>
public interface IProfanityFilter
{
    /// <summary>The text with disallowed words censored.</summary>
    string CheckAndReplace(string? text);
}
