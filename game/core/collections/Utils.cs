using System.Reflection;

namespace Mercavia;

/// <summary>For records that travel as tables, by the names of their public properties.</summary>
public static class Utils
{
    public static Dictionary<string, object?> ToTable(this object record) =>
        Properties(record).ToDictionary(property => property.Name, property => property.GetValue(record));

    /// <summary>Sets the properties that the table names; the others stay.</summary>
    public static void UpdateByTable(this object record, IReadOnlyDictionary<string, object?> table)
    {
        foreach (var property in Properties(record))
            if (table.TryGetValue(property.Name, out var value))
                property.SetValue(record, value);
    }

    static PropertyInfo[] Properties(object record) => record.GetType().GetProperties(BindingFlags.Public | BindingFlags.Instance);
}
