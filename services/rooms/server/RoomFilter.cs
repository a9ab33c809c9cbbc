using System.Globalization;
using System.Text.RegularExpressions;

namespace Mercavia.Services;

/// <summary>
/// A condition on a room's listed properties, such as <c>C0 &lt; 2 AND (C8 = True OR C4 == "Any") AND C6 NOT LIKE "%some id%"</c>.
/// A condition on a property that the room doesn't list fails. With <c>C6 LIKE "%some id%"</c> somebody looks for a table where that user sits.
/// </summary>
sealed partial class RoomFilter
{
    const int MaxDepth = 32;

    readonly List<string> _tokens;
    readonly HashSet<(string Key, string Value)> _names = [];
    readonly HashSet<string> _members = [];
    readonly Predicate<IReadOnlyDictionary<string, object?>> _matches;
    int _next;
    int _depth;

    /// <summary>An empty text lets every room pass.</summary>
    /// <exception cref="FormatException">The text is no condition.</exception>
    public RoomFilter(string text)
    {
        _tokens = [.. Token().Matches(text).Select(token => token.Value)];
        _matches = _tokens.Count == 0 ? _ => true : Either();
        if (_next < _tokens.Count)
            throw Unexpected();
    }

    /// <summary>Somebody looks for a table by its number, or by the name on which its players have agreed.</summary>
    public bool IsByNumber => _names.Count > 0;

    /// <summary>He may have made the number up. Who says whose table it is finds no other, and so guesses nothing.</summary>
    public bool IsGuess => IsByNumber && _members.Count == 0;

    /// <summary>Hidden tables are found only by who names them, and no other: lest somebody tries them all.</summary>
    /// <param name="isOwn">Whether who asks plays there. That may take a while: no other table is asked.</param>
    public bool Matches(IReadOnlyDictionary<string, object?> properties, Func<bool>? isOwn = null) =>
        _matches(properties)
        && _members.IsSubsetOf((properties.GetValueOrDefault(MatchProtocol.Members) as string ?? "").Split(' '))
        && (!MatchProtocol.IsHidden(properties) || _names.Count == 1 && Names(properties, _names.First()) || isOwn?.Invoke() == true);

    static bool Names(IReadOnlyDictionary<string, object?> room, (string Key, string Value) name) =>
        room.GetValueOrDefault(name.Key) is string own && own == name.Value;

    Predicate<IReadOnlyDictionary<string, object?>> Either()
    {
        var choices = new List<Predicate<IReadOnlyDictionary<string, object?>>> { All() };
        while (Take("OR"))
            choices.Add(All());
        return choices.Count == 1 ? choices[0] : room => choices.Exists(choice => choice(room));
    }

    Predicate<IReadOnlyDictionary<string, object?>> All()
    {
        var conditions = new List<Predicate<IReadOnlyDictionary<string, object?>>> { Condition() };
        while (Take("AND"))
            conditions.Add(Condition());
        return conditions.Count == 1 ? conditions[0] : room => conditions.TrueForAll(condition => condition(room));
    }

    Predicate<IReadOnlyDictionary<string, object?>> Condition()
    {
        if (Take("("))
        {
            if (++_depth > MaxDepth)
                throw new FormatException("The filter is nested too deeply.");
            var inner = Either();
            _depth--;
            return Take(")") ? inner : throw Unexpected();
        }
        var key = Next();
        if (!char.IsLetter(key[0]) && key[0] != '_')
            throw new FormatException($"\"{key}\" is no property.");
        bool isWithout = Take("NOT");
        if (Take("LIKE"))
        {
            if (Value(Next()) is not string { Length: >= 2 } pattern || pattern[0] != '%' || pattern[^1] != '%')
                throw Unexpected();
            var part = pattern[1..^1];
            if (isWithout)
                return room => room.GetValueOrDefault(key) is string text && !text.Contains(part, StringComparison.Ordinal);
            if (key != MatchProtocol.Members)
                throw Unexpected();
            _members.Add(part);
            return static _ => true;
        }
        if (isWithout)
            throw Unexpected();
        var comparison = Next();
        var value = Value(Next());
        if (key is MatchProtocol.ShortName or MatchProtocol.Meeting && value is string name)
            _names.Add((key, name));
        return comparison switch
        {
            "=" or "==" => room => Compare(room.GetValueOrDefault(key), value) == 0,
            "<>" => room => room.GetValueOrDefault(key) is { } own && Compare(own, value) != 0,
            "<" => room => Compare(room.GetValueOrDefault(key), value) < 0,
            _ => throw new FormatException($"\"{comparison}\" is no comparison."),
        };
    }

    /// <summary>Null when the two can't be compared.</summary>
    static int? Compare(object? own, object value) =>
        (own, value) switch
        {
            (string a, string b) => string.CompareOrdinal(a, b),
            (bool a, bool b) => a.CompareTo(b),
            (byte or short or int or long or float or double, double b) => Convert.ToDouble(own, CultureInfo.InvariantCulture).CompareTo(b),
            _ => null,
        };

    static object Value(string token) =>
        token switch
        {
            ['"' or '\'', _, ..] => token[1..^1],
            _ when bool.TryParse(token, out var truth) => truth,
            _ when double.TryParse(token, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) => number,
            _ => throw new FormatException($"\"{token}\" is no value."),
        };

    bool Take(string token)
    {
        var found = _next < _tokens.Count && _tokens[_next].Equals(token, StringComparison.OrdinalIgnoreCase);
        if (found)
            _next++;
        return found;
    }

    string Next() => _next < _tokens.Count ? _tokens[_next++] : throw Unexpected();

    FormatException Unexpected() =>
        new(_next < _tokens.Count ? $"The filter makes no sense at \"{_tokens[_next]}\"." : "The filter ends too early.");

    [GeneratedRegex(
        """
            "[^"]*"|'[^']*'|[\w.-]+|<>|==|\S
            """
    )]
    private static partial Regex Token();
}
