using static SDL.SDL3;

namespace Mercavia.Engine;

/// <summary>
/// The language and the country for which the person's system is set up. The runtime would need a library for it that not every Linux has.
/// </summary>
/// <param name="Language">Such as "de"; empty when the system tells none.</param>
/// <param name="Country">Such as "AT", or empty.</param>
public sealed record SystemLocale(string Language, string Country)
{
    /// <summary>What the person prefers before all else.</summary>
    public static unsafe SystemLocale Read()
    {
        using var locales = SDL_GetPreferredLocales();
        if (locales is not { Count: > 0 })
            return new("", "");
        var first = locales[0];
        return new(PtrToStringUTF8(first.language) ?? "", PtrToStringUTF8(first.country) ?? "");
    }
}
