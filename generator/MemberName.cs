namespace Mercavia.Generator;

/// <summary>Turns a text's key into the name of its member: "options_txt_FPS_30" into <c>OptionsTxtFPS30</c>.</summary>
public static class MemberName
{
    public static string Of(string key)
    {
        string name = string.Concat(key.Split('_').Select(Word));
        // A name can't begin with a digit: "5star_txt_new" becomes StarTxtNew5.
        int digits = name.TakeWhile(char.IsDigit).Count();
        return name.Substring(digits) + name.Substring(0, digits);
    }

    static string Word(string word)
    {
        var letters = word.Where(c => c is not ('#' or '?' or '}')).Select(c => c is '.' or ':' or '{' ? '_' : c).ToArray();
        int first = System.Array.FindIndex(letters, char.IsLetter);
        if (first >= 0)
            letters[first] = char.ToUpperInvariant(letters[first]);
        return new string(letters);
    }
}
