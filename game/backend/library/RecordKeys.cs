using System.Globalization;
using System.Reflection;

namespace Mercavia.Backend;

/// <summary>Under which key the backend keeps a property of a record.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class KeyAttribute(object key) : Attribute
{
    public object Key { get; } = key;
}

/// <summary>Where the backend keeps a player's record. Without it the player writes it himself, and nobody else reads it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SourceAttribute : Attribute
{
    /// <summary>Other players may read it.</summary>
    public bool Public { get; init; }

    /// <summary>Only the backend writes it.</summary>
    public bool ReadOnly { get; init; }
}

/// <summary>A property of a record and its key. The backend keeps it as a text.</summary>
sealed class Accessor(PropertyInfo property, KeyAttribute attribute)
{
    public string Key { get; } = Convert.ToString(attribute.Key, CultureInfo.InvariantCulture)!;

    /// <summary>Those of a record and of its bases, each once.</summary>
    public static IReadOnlyList<Accessor> Of(Type record)
    {
        var accessors = new List<Accessor>();
        var seen = new HashSet<MethodInfo>();
        for (var type = record; type != null; type = type.BaseType)
            foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
                if (
                    property is { CanRead: true, CanWrite: true }
                    && seen.Add(property.GetMethod!.GetBaseDefinition())
                    && property.GetCustomAttribute<KeyAttribute>() is { } key
                )
                    accessors.Add(new Accessor(property, key));
        return accessors;
    }

    /// <exception cref="NotSupportedException">The property is of a kind that has no text.</exception>
    public string? Read(object record) =>
        property.GetValue(record) switch
        {
            null => null,
            string text => text,
            DateTime time => time.ToUniversalTime().ToString("O", CultureInfo.InvariantCulture),
            (bool or int or float) and var value => Convert.ToString(value, CultureInfo.InvariantCulture),
            var other => throw new NotSupportedException($"{this} is a {other.GetType()}."),
        };

    /// <exception cref="FormatException">The text isn't what the property holds.</exception>
    /// <exception cref="OverflowException">It's a number that the property has no room for.</exception>
    /// <exception cref="NotSupportedException"/>
    public void Write(object record, string text)
    {
        var culture = CultureInfo.InvariantCulture;
        object value =
            property.PropertyType == typeof(string) ? text
            : property.PropertyType == typeof(bool) ? bool.Parse(text)
            : property.PropertyType == typeof(int) ? int.Parse(text, NumberStyles.Number, culture)
            : property.PropertyType == typeof(float) ? float.Parse(text, NumberStyles.Float | NumberStyles.AllowThousands, culture)
            : property.PropertyType == typeof(DateTime) ? DateTime.Parse(text, culture, DateTimeStyles.AssumeUniversal)
            : throw new NotSupportedException($"{this} is a {property.PropertyType}.");
        property.SetValue(record, value);
    }

    public override string ToString() => $"{property.DeclaringType!.Name}.{property.Name}";
}
