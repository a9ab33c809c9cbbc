using System.Text.RegularExpressions;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Finds the game's texts on a screen: which key each one has, and how it fits its place.</summary>
sealed partial class ScreenReader
{
    readonly World _world;
    readonly HashSet<string> _asked = [];
    readonly Dictionary<string, Pattern> _patterns = [];

    public ScreenReader(World world)
    {
        _world = world;
        world.Do(() => Localization.Tables.Asked += key => _asked.Add(key));
    }

    public IReadOnlyList<SeenText> Read(string scene)
    {
        List<SeenText> seen = [];
        _world.Do(() =>
        {
            var tables = Localization.Tables;
            foreach (string key in _asked.Except(_patterns.Keys).ToArray())
                _patterns[key] = new Pattern(key, Plain(tables.Find(key) ?? ""));
            // What says the most itself first: "{0}" fits everything.
            var patterns = _patterns
                .Values.OrderByDescending(pattern => pattern.OwnLetters)
                .ThenByDescending(pattern => tables.HasOwn(pattern.Key))
                .ToArray();
            // What the gallery itself puts beside the game has other places there.
            bool isGame = Context.Instance.Get<IUIRoot>() != null;
            var roots = _world.Scenes.Top.Where(root => isGame && !root.Name.StartsWith(Show.Ground)).ToArray();
            foreach (var text in roots.SelectMany(root => root.GetAllInChildren<Text>()))
            {
                string words = Plain(text.Content);
                if (words.Any(char.IsLetter) && Array.Find(patterns, pattern => pattern.Fits(words)) is { } found)
                    seen.Add(Look(scene, found, text, tables.HasOwn(found.Key)));
            }
        });
        return seen;
    }

    static SeenText Look(string scene, Pattern pattern, Text text, bool isOwn)
    {
        var layout = text.Layout;
        // What stands on the board can be looked at from nearer.
        float? scale = text is SceneText ? null : ScaleOf(text.Rect);
        float size = scale is { } pixels ? text.Size * pixels * layout.Scale : SeenText.SmallestSize,
            // The share of its size that a text may have here and still be read.
            least = text.Overflow != Overflow.Shrink ? 1
            : scale == null ? text.Smallest
            : Math.Clamp(SeenText.SmallestSize / (text.Size * scale.Value), text.Smallest, 1);
        bool isCut =
            !layout.Complete
            || text.Overflow == Overflow.Cut && (layout.Width > text.Rect.Width + 1 || layout.Height > text.Rect.Height + 1)
            || layout.Lines.Any(line => IsWithinWord(text.Content, line.First));
        return new SeenText(scene, pattern.Key, text.Content, isOwn, isCut, size, RoomOf(pattern, text, least));
    }

    /// <summary>Chinese and Japanese lines may break everywhere.</summary>
    static bool IsWithinWord(string words, int place)
    {
        static bool IsLetter(char letter) => char.IsLetter(letter) && letter < '\u2E80';
        return place > 0 && place < words.Length && IsLetter(words[place - 1]) && IsLetter(words[place]);
    }

    /// <summary>How many letters such as these find room.</summary>
    static int RoomOf(Pattern pattern, Text text, float least)
    {
        string words = Plain(text.Content);
        var layout = text.Layout;
        float width = text.Rect.Width,
            line = layout.Lines[0].Height / layout.Scale * least,
            all = layout.Lines.Sum(each => each.Width) / layout.Scale;
        if (
            all <= 0
            || width <= 0
            || text is { Wrap: false, Overflow: Overflow.Show }
            || !text.Wrap && width < all + 3 && layout.Scale == 1
        )
            return 0;
        int lines =
            !text.Wrap ? 1
            // A title.
            : text.Unbroken < 1 ? 2
            : Math.Max(layout.Lines.Count, (int)(text.Rect.Height / line + .3f));
        // Lines that break leave some of their width.
        float letters = lines * width / (all / words.Length * least) * (lines > 1 ? .9f : 1);
        // A place in which the words do fit, though there is no room for them, grows with them.
        return letters < words.Length && layout.Complete && layout.Scale > least - .01f
            ? 0
            : Math.Max(1, (int)letters - words.Length + pattern.Words.Length);
    }

    /// <summary>Pixels of a unit on a screen 1080 high; null for what doesn't hang before the camera.</summary>
    static float? ScaleOf(RectTransform rect)
    {
        var canvas = rect.Object.GetInParents<Canvas>();
        while (canvas is { IsRoot: false })
            canvas = canvas.Object.Parent!.GetInParents<Canvas>();
        return canvas is { FollowsCamera: true } && rect.Height > 0 ? HeightOf(rect) / HeightOf(canvas.Rect) : null;
    }

    static float HeightOf(RectTransform rect) => (rect.WorldCorners[1] - rect.WorldCorners[0]).Length() / rect.Height;

    /// <summary>Without tags, and as a line of the table stands there.</summary>
    static string Plain(string words) => Tag().Replace(words.Replace("&#10", "\n"), "").Trim();

    sealed record Pattern(string Key, string Words)
    {
        readonly Regex? _filled = Place().IsMatch(Words)
            ? new Regex(
                $"^{string.Join("(.+?)", Place().Split(Words).Select(Regex.Escape))}$",
                RegexOptions.Singleline | RegexOptions.IgnoreCase
            )
            : null;

        public int OwnLetters { get; } = Place().Replace(Words, "").Count(char.IsLetter);

        public bool Fits(string words) =>
            OwnLetters > 0 && (_filled?.IsMatch(words) ?? Words.Equals(words, StringComparison.OrdinalIgnoreCase));
    }

    [GeneratedRegex(@"</?\w[^<>]*>|\[/?b\]")]
    private static partial Regex Tag();

    [GeneratedRegex(@"\{\d[^}]*\}")]
    private static partial Regex Place();
}
