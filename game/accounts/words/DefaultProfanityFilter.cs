using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Hides bad words behind asterisks, unless their letters belong to a good one: "classic" is no insult. Some are bad only where they stand
/// alone, since other languages are full of their letters. The lists are read when the first text comes.
/// </summary>
/// <param name="decoratedFilter">Another one, such as a platform's, that every text passes too.</param>
public sealed class DefaultProfanityFilter(IContext context, IProfanityFilter? decoratedFilter = null) : Entity(context), IProfanityFilter
{
    const int StringsFilteredPerFrame = 5,
        ShortestWord = 2;

    readonly Dictionary<string, string> _cachedStrings = [];
    (WordPrefixTree Bad, WordPrefixTree BadAlone, WordPrefixTree Good)? _words;

    public string CheckAndReplace(string? text)
    {
        string clean = Check(text);
        return decoratedFilter?.CheckAndReplace(clean) ?? clean;
    }

    string Check(string? text)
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

    public void CheckAndReplaceAsync(IReadOnlyList<string?> textList, Action<IReadOnlyList<string>> onDone)
    {
        if (decoratedFilter == null)
            CoroutineManager.StartCoroutine(Filter(textList, onDone));
        else
            decoratedFilter.CheckAndReplaceAsync(textList, texts => CoroutineManager.StartCoroutine(Filter(texts, onDone)));
    }

    IEnumerator Filter(IReadOnlyList<string?> texts, Action<IReadOnlyList<string>> onDone)
    {
        var clean = new List<string>(texts.Count);
        foreach (string? text in texts)
        {
            clean.Add(Check(text));
            if (clean.Count % StringsFilteredPerFrame == 0)
                yield return Wait.EndOfFrame;
        }
        onDone(clean);
    }

    string Censor(string text)
    {
        var (bad, badAlone, good) = _words ??= Load();
        var clean = text.ToCharArray();
        for (int i = 0; i + ShortestWord <= text.Length; i++)
        {
            int harmless = good.LongestAt(text.AsSpan(i)),
                harmful = bad.LongestAt(text.AsSpan(i));
            if (WordAt(text, i) is var word and > 0 && badAlone.LongestAt(text.AsSpan(i, word)) == word)
                harmful = Math.Max(harmful, word);
            if (harmless >= Math.Max(harmful, ShortestWord))
                i += harmless - 1;
            else if (harmful >= ShortestWord)
            {
                clean.AsSpan(i, harmful).Fill(StringCencorer.CensorChar);
                i += harmful - 1;
            }
        }
        return new string(clean);
    }

    /// <summary>Length of the word that begins at a place; 0 where none begins. A capital after a small letter begins one: NamesAreWrittenSo.</summary>
    static int WordAt(string text, int start)
    {
        bool IsWithin(int i) =>
            char.IsLetter(text[i]) && char.IsLetter(text[i - 1]) && !(char.IsUpper(text[i]) && char.IsLower(text[i - 1]));
        if (!char.IsLetter(text[start]) || start > 0 && IsWithin(start))
            return 0;
        int end = start + 1;
        while (end < text.Length && IsWithin(end))
            end++;
        return end - start;
    }

    (WordPrefixTree, WordPrefixTree, WordPrefixTree) Load()
    {
        var words = JsonParser.Deserialize<Dictionary<string, string[]>>(ResourceManager.Load<string>("TextData/BadWords") ?? "{}")!;
        WordPrefixTree Read(string list) => new(words.GetValueOrDefault(list, []));
        return (Read("BadWords"), Read("BadWholeWords"), Read("GoodWords"));
    }
}
