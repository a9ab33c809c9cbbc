using Mercavia.Engine;

namespace Mercavia;

/// <summary>Names of players who stand side by side.</summary>
public static class PlayerNames
{
    /// <summary>Smaller letters can't be read; the name moves instead.</summary>
    const float SmallestLetters = 18;

    /// <summary>Shows a name that can be told from those beside it, and read to its end.</summary>
    /// <param name="group">Whoever is called as one before him in it is numbered.</param>
    /// <param name="seat">By which all players see the same numbers.</param>
    public static void ShowName(this Text text, string group, int seat, string? name)
    {
        // Whatever it said before may have followed the language.
        text.Say(name);
        text.Smallest = Math.Min(1, SmallestLetters / text.Size);
        text.Object.GetOrAdd<RunningText>();
        var tags = text.Object.GetOrAdd<RepeatedTagsFixer>();
        (tags.GroupId, tags.Order, tags.Name, tags.Enabled) = (group, seat, name ?? "", true);
    }

    /// <summary>Says something else in the place of a name.</summary>
    public static void ShowNobody(this Text text, Phrase words)
    {
        text.Object.Get<RepeatedTagsFixer>()?.Enabled = false;
        text.Say(words);
    }
}
