/*
 * Decides where Newtonsoft writes and reads type names, by adjusting the contracts for members,
 * collection items and dictionary values. All three overrides let the base class build the
 * contract, then ask IsOpen about the declared type.
 */
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Mercavia;

/// <summary>Asks for type names only where a member of our own kind may hold something else than it is declared as.</summary>
sealed class JsonContracts : DefaultContractResolver
{
    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization serialization)
    {
        var property = base.CreateProperty(member, serialization);
        // Auto writes a name only when the value's type differs from the declared one; ??= leaves
        // a setting that an attribute has made.
        if (IsOpen(property.PropertyType))
            property.TypeNameHandling ??= TypeNameHandling.Auto;
        return property;
    }

    protected override JsonArrayContract CreateArrayContract(Type type)
    {
        var contract = base.CreateArrayContract(type);
        if (IsOpen(contract.CollectionItemType))
            contract.ItemTypeNameHandling ??= TypeNameHandling.Auto;
        return contract;
    }

    protected override JsonDictionaryContract CreateDictionaryContract(Type type)
    {
        var contract = base.CreateDictionaryContract(type);
        if (IsOpen(contract.DictionaryValueType))
            contract.ItemTypeNameHandling ??= TypeNameHandling.Auto;
        return contract;
    }

    /// <summary>
    /// Sealed types can't hold a subtype. A generic such as a list is skipped itself, but its items
    /// are judged in CreateArrayContract; a missing item type counts as not open.
    /// </summary>
    static bool IsOpen(Type? type) => type is { IsSealed: false, IsGenericType: false } && type.Assembly == typeof(JsonContracts).Assembly;
}
