using System.Globalization;
using System.Text;

namespace Mercavia.Services;

/// <summary>Names by which others would take a player for somebody who runs the game, however he writes them.</summary>
static class HouseNames
{
    /// <summary>Each letter of these names, and what looks like it or stands for it.</summary>
    static readonly Dictionary<int, char> Letters = new[]
    {
        "aàáâãäåāăąаαά4@ᴀ",
        "cçćčсϲ¢ᴄ",
        "dďđԁᴅ",
        "eèéêëēėęěеёєεέ3€ᴇ",
        "iìíîïīįıİіїιίl1|!ɪ",
        "mмμᴍ",
        "nñńňпηɴ",
        "oòóôõöøōőоοό0ᴏ",
        "pрρᴘ",
        "rŕřгʀ",
        "sśšşșѕ5$ꜱ",
        "tťţțтτ7ᴛ",
        "uùúûüūůűųυύᴜ",
        "vνѵᴠ",
    }
        .SelectMany(alike => alike.Select(letter => ((int)letter, alike[0])))
        .ToDictionary();

    /// <summary>Wide, circled, mathematical and boxed alphabets: where each begins and ends, and after how many signs its A comes again.</summary>
    static readonly (int First, int Last, int Period)[] Alphabets =
    [
        (0xFF21, 0xFF5A, 32),
        (0x24B6, 0x24E9, 26),
        (0x1D400, 0x1D6A3, 26),
        (0x1F130, 0x1F189, 32),
    ];

    /// <summary>Nobody has them in his name.</summary>
    static readonly string[] Games = [Simplify("Mercavia"), Simplify("Меркавия"), Simplify("Меркавія")];

    /// <summary>No word of a name begins so, whatever the language. Within a word they mean nothing: Padmini is no admin.</summary>
    static readonly string[] Offices =
    [
        .. "admin moderator support админ адмін модератор поддержка підтримка 管理 官方 客服 运营 運営 サポート 관리자 운영자 고객센터 مشرف الدعم แอดมิน ผู้ดูแล"
            .Split(' ')
            .Select(Simplify),
    ];

    public static bool Include(string name)
    {
        var words = Simplify(name).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        string all = string.Concat(words);
        return Array.Exists(Games, game => all.Contains(game, StringComparison.Ordinal))
            || words.Append(all).Any(word => Array.Exists(Offices, office => word.StartsWith(office, StringComparison.Ordinal)));
    }

    /// <summary>Small plain letters, with blanks for all that is neither letter nor number.</summary>
    static string Simplify(string name)
    {
        var plain = new StringBuilder();
        foreach (var sign in name.EnumerateRunes())
        {
            var (first, _, period) = Array.Find(Alphabets, alphabet => sign.Value >= alphabet.First && sign.Value <= alphabet.Last);
            var letter = Rune.ToLowerInvariant(period == 0 ? sign : new Rune('a' + (sign.Value - first) % period));
            if (Letters.TryGetValue(letter.Value, out char alike))
                plain.Append(alike);
            else if (Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.Format))
                plain.Append(Rune.IsLetterOrDigit(letter) ? letter : new Rune(' '));
        }
        return plain.Replace("rn", "m").ToString();
    }
}
