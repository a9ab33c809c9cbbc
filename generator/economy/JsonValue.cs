using System.Globalization;
using System.Text;

namespace Mercavia.Generator;

/// <summary>A value of a JSON text that knows where it stands there.</summary>
public sealed class JsonValue
{
    JsonValue(int start, string? text = null)
    {
        Start = start;
        Text = text;
    }

    public int Start { get; }

    /// <summary>Of a string its content, of a number or another word itself; null for an object or a list.</summary>
    public string? Text { get; }

    public double Number => double.TryParse(Text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) ? number : 0;

    /// <summary>Of an object, in their order.</summary>
    public List<(JsonValue Name, JsonValue Value)> Members { get; } = [];

    public List<JsonValue> Elements { get; } = [];

    public JsonValue? this[string name] => Members.Find(member => member.Name.Text == name).Value;

    /// <exception cref="JsonFault">The text is no JSON.</exception>
    public static JsonValue Read(string text)
    {
        int at = 0;
        var value = ReadValue(text, ref at);
        return Next(text, ref at) == '\0' ? value : throw new JsonFault(at);
    }

    static JsonValue ReadValue(string text, ref int at)
    {
        char first = Next(text, ref at);
        var value = new JsonValue(at);
        if (first is not ('{' or '['))
            return first == '"' ? ReadString(text, ref at) : ReadWord(text, ref at);
        char end = first == '{' ? '}' : ']';
        at++;
        for (bool isFirst = true; Next(text, ref at) != end; isFirst = false)
        {
            if (!isFirst)
                Take(text, ref at, ',');
            if (first == '[')
            {
                value.Elements.Add(ReadValue(text, ref at));
                continue;
            }
            Next(text, ref at);
            var name = ReadString(text, ref at);
            Take(text, ref at, ':');
            value.Members.Add((name, ReadValue(text, ref at)));
        }
        at++;
        return value;
    }

    static JsonValue ReadString(string text, ref int at)
    {
        int start = at;
        Take(text, ref at, '"');
        var content = new StringBuilder();
        for (; at < text.Length && text[at] != '"'; at++)
            // What an escape stands for is no letter of a name.
            content.Append(
                text[at] == '\\' && ++at < text.Length && text[at] is not ('"' or '\\' or '/') ? ' ' : text[Math.Min(at, text.Length - 1)]
            );
        Take(text, ref at, '"');
        return new(start, content.ToString());
    }

    static JsonValue ReadWord(string text, ref int at)
    {
        int start = at;
        while (at < text.Length && (char.IsLetterOrDigit(text[at]) || text[at] is '-' or '+' or '.'))
            at++;
        return at > start ? new(start, text.Substring(start, at - start)) : throw new JsonFault(at);
    }

    static void Take(string text, ref int at, char sign)
    {
        if (Next(text, ref at) != sign)
            throw new JsonFault(at);
        at++;
    }

    /// <summary>The next sign that isn't blank; zero at the end.</summary>
    static char Next(string text, ref int at)
    {
        while (at < text.Length && char.IsWhiteSpace(text[at]))
            at++;
        return at < text.Length ? text[at] : '\0';
    }
}

/// <summary>A text isn't JSON from here on.</summary>
public sealed class JsonFault(int at) : Exception
{
    public int At => at;
}
