using System.Text;

namespace Mercavia;

/// <summary>For the tables of named values that rooms carry.</summary>
public static class HashtableExtensions
{
    /// <summary>Makes the table hold just what the other one holds.</summary>
    public static IDictionary<string, object?> UseValues(
        this IDictionary<string, object?> table,
        IEnumerable<KeyValuePair<string, object?>> other
    )
    {
        var values = other.ToArray();
        table.Clear();
        foreach (var (key, value) in values)
            table[key] = value;
        return table;
    }

    /// <summary>A readable list for the log, ordered by key.</summary>
    public static string ToSortedString(this IReadOnlyDictionary<string, object?> table, string title)
    {
        var text = new StringBuilder($"{title} ({table.Count}):");
        foreach (var (key, value) in table.OrderBy(entry => entry.Key, StringComparer.Ordinal))
            text.Append($"\n\t {key}: {JsonParser.Serialize(value)}");
        return text.ToString();
    }

    /// <summary>Both missing, or the same keys with values that read the same as JSON.</summary>
    public static bool IsEqualTo(this IReadOnlyDictionary<string, object?>? a, IReadOnlyDictionary<string, object?>? b) =>
        a == null || b == null
            ? a == b
            : a.Count == b.Count
                && a.All(entry =>
                    b.TryGetValue(entry.Key, out var other) && JsonParser.Serialize(entry.Value) == JsonParser.Serialize(other)
                );
}
