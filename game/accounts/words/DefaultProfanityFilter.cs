using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Hides bad words behind asterisks, unless their letters belong to a good one: "classic" is no insult. The lists are read when the
/// first text comes.
/// </summary>
public sealed class DefaultProfanityFilter(IContext context) : Entity(context), IProfanityFilter
{
    const int StringsFilteredPerFrame = 5,
        ShortestWord = 2;
    const char CensorChar = '*';

    readonly Dictionary<string, string> _cachedStrings = [];
    (WordPrefixTree Bad, WordPrefixTree Good)? _words;

    public string CheckAndReplace(string? text)
    {
        if (text == null)
        {
            Log.Error("Trying to check Null with profanity filter");
            return "";
        }
        if (!_cachedStrings.TryGetValue(text, out string? clean))
            _cachedStrings[text] = clean = Censor(text);
        return clean;
    }

    public void CheckAndReplaceAsync(IReadOnlyList<string?> textList, Action<IReadOnlyList<string>> onDone) =>
        CoroutineManager.StartCoroutine(Filter(textList, onDone));

    IEnumerator Filter(IReadOnlyList<string?> texts, Action<IReadOnlyList<string>> onDone)
    {
        var clean = new List<string>(texts.Count);
        foreach (string? text in texts)
        {
            clean.Add(CheckAndReplace(text));
            if (clean.Count % StringsFilteredPerFrame == 0)
                yield return Wait.EndOfFrame;
        }
        onDone(clean);
    }

    string Censor(string text)
    {
        var (bad, good) = _words ??= Load();
        for (int i = 0; i + ShortestWord <= text.Length; i++)
        {
            int harmless = good.LongestAt(text.AsSpan(i)),
                harmful = bad.LongestAt(text.AsSpan(i));
            if (harmless >= Math.Max(harmful, ShortestWord))
                i += harmless - 1;
            else if (harmful >= ShortestWord)
                text = text.Replace(text.Substring(i, harmful), new string(CensorChar, harmful), StringComparison.Ordinal);
        }
        return text;
    }

    (WordPrefixTree, WordPrefixTree) Load()
    {
        var words = JsonParser.Deserialize<Dictionary<string, string[]>>(ResourceManager.Load<string>("TextData/BadWords") ?? "{}")!;
        return (new(words.GetValueOrDefault("BadWords", [])), new(words.GetValueOrDefault("GoodWords", [])));
    }
}
