using System.Reflection;
using Mercavia.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Mercavia;

/// <summary>A record of settings that JSON files can overlay key by key, whatever the letter case of the keys.</summary>
public abstract class ConfigBase
{
    Dictionary<string, JsonProperty>? _properties;

    /// <summary>By JSON name in lower case.</summary>
    [JsonIgnore]
    public IReadOnlyDictionary<string, JsonProperty> Properties =>
        _properties ??= ((JsonObjectContract)JsonParser.Serializer.ContractResolver.ResolveContract(GetType()))
            .Properties.Where(property => !property.Ignored)
            .ToDictionary(property => property.PropertyName!.ToLowerInvariant());

    static Log? Log => World.Current?.Log;

    /// <param name="key">In lower case.</param>
    public Type? GetPropertyType(string key) => Properties.GetValueOrDefault(key)?.PropertyType;

    /// <summary>Sets every property that the text names. What can't be read is reported and changes nothing.</summary>
    public void AppendConfig(string json)
    {
        if (Parse(json) is { } values)
            foreach (var (key, value) in values)
                AppendValue(key, value);
    }

    public void AppendValue(string key, object? value)
    {
        if (!Properties.TryGetValue(key.ToLowerInvariant(), out var property))
        {
            Log?.Warning($"Can't find config property '{key}' for appending value".Highlight("aqua"));
            return;
        }
        string old = Describe(property.ValueProvider!.GetValue(this), v => JsonParser.Serialize(v));
        string fresh = Describe(value, v => v is JToken token ? token.ToString(Formatting.None) : v.ToString() ?? "");
        Log?.Info($"Trying to append config property '{key.Highlight("yellow")}' with value: {old} -> {fresh}");
        Set(property, value);
    }

    /// <summary>Like <see cref="AppendConfig"/>, for the values that the game ships with: without a word, null leaves the default.</summary>
    internal void Fill(string json)
    {
        if (Parse(json) is { } values)
            foreach (var (key, value) in values)
                if (!Properties.TryGetValue(key.ToLowerInvariant(), out var property))
                    Log?.Error($"There is no config property '{key}'");
                else if (value is { Type: not JTokenType.Null })
                    Set(property, value);
    }

    static JObject? Parse(string json)
    {
        try
        {
            return JObject.Parse(json);
        }
        catch (JsonException e)
        {
            Log?.Error("The config can't be read: " + e.Message);
            return null;
        }
    }

    static string Describe(object? value, Func<object, string> text)
    {
        if (value is null or JValue { Value: null })
            return "null";
        string plain = text(value).Replace("\n", "").Replace("\r", "");
        return $"{plain.Highlight("aqua")} ({(value is JToken token ? token.Type.ToString() : value.GetType().Name)})";
    }

    static bool CanBeNull(JsonProperty property) =>
        new NullabilityInfoContext().Create(property.DeclaringType!.GetProperty(property.UnderlyingName!)!).WriteState
        == NullabilityState.Nullable;

    void Set(JsonProperty property, object? value)
    {
        try
        {
            // Through text, so that numbers, names of enumerations and nested records find their way into every type.
            var converted = JsonParser.Deserialize(JsonParser.Serialize(value), property.PropertyType!);
            if (converted == null && !CanBeNull(property))
                throw new JsonSerializationException("null is no value for it");
            property.ValueProvider!.SetValue(this, converted);
        }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException or ArgumentException)
        {
            Log?.Warning($"Config property '{property.PropertyName}' keeps its value: {e.Message}");
        }
    }
}
