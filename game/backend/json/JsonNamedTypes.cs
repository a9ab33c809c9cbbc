/*
 * Translates between type names in JSON and classes that carry JsonNamedAttribute, refusing others
 * in both directions.
 */
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Mercavia;

/// <summary>The types that JSON may name, by their plain names.</summary>
sealed class JsonNamedTypes : ISerializationBinder
{
    /// <summary>
    /// Inherited marks count too. Marked classes need distinct simple names even across namespaces,
    /// since ToDictionary throws on a duplicate key.
    /// </summary>
    readonly Dictionary<string, Type> _types = typeof(JsonNamedTypes)
        .Assembly.GetTypes()
        .Where(type => type.IsDefined(typeof(JsonNamedAttribute)))
        .ToDictionary(type => type.Name);

    public Type BindToType(string? assemblyName, string typeName) =>
        _types.TryGetValue(typeName, out var type) ? type : throw new JsonSerializationException($"JSON may not name the type {typeName}.");

    public void BindToName(Type type, out string? assemblyName, out string? typeName)
    {
        if (!type.IsDefined(typeof(JsonNamedAttribute)))
            throw new JsonSerializationException($"{type.Name} needs the mark {nameof(JsonNamedAttribute)} to be read back.");
        // Only the plain name is written, and BindToType looks at nothing else.
        assemblyName = null;
        typeName = type.Name;
    }
}
