namespace Mercavia;

/// <summary>Every name that others see passes through it.</summary>
public interface IProfanityFilter
{
    /// <summary>The text with disallowed words censored.</summary>
    string CheckAndReplace(string? text);

    /// <summary>The same for many texts, a few in each frame. A short list is done before the call returns.</summary>
    /// <param name="onDone">Gets them in the same order.</param>
    void CheckAndReplaceAsync(IReadOnlyList<string?> textList, Action<IReadOnlyList<string>> onDone);
}
