namespace Mercavia;

/// <summary>The letters that change with their place in a word, and the forms that stand for them alone.</summary>
static class ArabicLetters
{
    public const char Hamza = '\uFE80',
        Lam = '\uFEDD';

    /// <summary>From U+0621 to U+064A, without the signs between them.</summary>
    const string Isolated =
        "\uFE80\uFE81\uFE83\uFE85\uFE87\uFE89\uFE8D\uFE8F\uFE93\uFE95\uFE99\uFE9D\uFEA1\uFEA5\uFEA9\uFEAB\uFEAD\uFEAF\uFEB1\uFEB5\uFEB9\uFEBD\uFEC1\uFEC5\uFEC9\uFECD";

    /// <summary>From U+0641 on.</summary>
    const string IsolatedFromFeh = "\uFED1\uFED5\uFED9\uFEDD\uFEE1\uFEE5\uFEE9\uFEED\uFEEF\uFEF1";

    /// <summary>Forms of letters that never join the one after them.</summary>
    const string Ending = "\uFE80\uFE81\uFE83\uFE85\uFE87\uFE8D\uFEA9\uFEAB\uFEAD\uFEAF\uFB8A\uFEED\uFE93\uFEEF";

    /// <summary>The form of a letter that stands alone; anything else stays as it is.</summary>
    public static char Isolate(char letter) =>
        letter switch
        {
            >= '\u0621' and <= '\u063A' => Isolated[letter - '\u0621'],
            >= '\u0641' and <= '\u064A' => IsolatedFromFeh[letter - '\u0641'],
            '\u067E' => '\uFB56',
            '\u0686' => '\uFB7A',
            '\u0698' => '\uFB8A',
            '\u06A9' => '\uFB8E',
            '\u06AF' => '\uFB92',
            _ => letter,
        };

    /// <summary>A vowel or another sign that stands over or under a letter.</summary>
    public static bool IsMark(char c) => c is >= '\u064B' and <= '\u065F' or '\u0670';

    public static bool JoinsNext(char letter) => !Ending.Contains(letter);

    /// <summary>What lam and the alef after it become together, before the place in the word is counted in; none for other letters.</summary>
    public static char? WithLam(char alef) =>
        alef switch
        {
            '\uFE81' => '\uFEF3',
            '\uFE83' => '\uFEF5',
            '\uFE87' => '\uFEF7',
            '\uFE8D' => '\uFEF9',
            _ => null,
        };
}
