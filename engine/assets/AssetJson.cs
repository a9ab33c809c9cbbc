using System.Collections;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// The JSON of configuration assets: fields under their own names, enums as numbers (names are read too), dictionaries as two lists
/// "m_keys" and "m_values" (plain objects are read too), colours as "#RRGGBB" or "#AARRGGBB", other assets as their paths. A field that
/// the class doesn't have is an error.
/// </summary>
public sealed class AssetJson
{
    // What it learns of a class takes longer than to read a file: all worlds share it.
    static readonly FieldResolver Resolver = new();

    readonly JsonSerializer _serializer,
        _tolerant;

    internal AssetJson(Assets assets)
    {
        _serializer = Create(assets);
        _tolerant = Create(assets);
        (_tolerant.MissingMemberHandling, _tolerant.NullValueHandling) = (MissingMemberHandling.Ignore, NullValueHandling.Ignore);
    }

    static JsonSerializer Create(Assets assets) =>
        JsonSerializer.Create(
            new JsonSerializerSettings
            {
                ContractResolver = Resolver,
                ObjectCreationHandling = ObjectCreationHandling.Replace,
                // A misspelt field would keep its default, and nobody would notice.
                MissingMemberHandling = MissingMemberHandling.Error,
                Converters = { new ReferenceConverter(assets), new MapConverter(), new ColorConverter() },
            }
        );

    public T Read<T>(string json) => (T)Read(typeof(T), json, "");

    internal object Read(Type type, string json, string path)
    {
        var value = Activator.CreateInstance(type, nonPublic: true)!;
        using var reader = new JsonTextReader(new StringReader(json));
        _serializer.Populate(reader, value);
        if (value is not Asset asset)
            return value;
        asset.Path = path;
        asset.OnLoaded();
        return value;
    }

    /// <summary>
    /// Reads a text from elsewhere, maybe of another version, into an object that exists. Lists and maps are replaced, fields that the text lacks stay.
    /// What the class doesn't have is skipped, and so is null.
    /// </summary>
    public void OverwriteKnown(object target, string json)
    {
        using var reader = new JsonTextReader(new StringReader(json));
        _tolerant.Populate(reader, target);
        (target as Asset)?.OnLoaded();
    }

    /// <summary>In one line without spaces.</summary>
    public string Write(object value)
    {
        var text = new StringWriter();
        // The top object itself must not shrink to its path.
        var json = new JObject();
        foreach (var field in FieldResolver.FieldsOf(value.GetType()))
            json[FieldResolver.NameOf(field)] = field.GetValue(value) is { } content ? JToken.FromObject(content, _serializer) : null;
        using var writer = new JsonTextWriter(text);
        json.WriteTo(writer);
        return text.ToString();
    }

    sealed class FieldResolver : DefaultContractResolver
    {
        public static IEnumerable<FieldInfo> FieldsOf(Type type)
        {
            const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            for (var t = type; t != null && t != typeof(object); t = t.BaseType)
                foreach (var field in t.GetFields(Own))
                    if (!field.IsDefined(typeof(NonSerializedAttribute)) && !typeof(Delegate).IsAssignableFrom(field.FieldType))
                        yield return field;
        }

        /// <summary>"public int Count { get; set; }" is stored as "Count".</summary>
        public static string NameOf(FieldInfo field) => field.Name[0] == '<' ? field.Name[1..field.Name.IndexOf('>')] : field.Name;

        protected override JsonObjectContract CreateObjectContract(Type objectType)
        {
            var contract = base.CreateObjectContract(objectType);
            contract.Properties.Clear();
            foreach (var field in FieldsOf(objectType))
            {
                var property = CreateProperty(field, MemberSerialization.Fields);
                property.Readable = property.Writable = true;
                property.PropertyName = NameOf(field);
                contract.Properties.AddProperty(property);
            }
            return contract;
        }
    }

    /// <summary>Assets inside assets are paths. One that nothing else refers to may stand there whole.</summary>
    sealed class ReferenceConverter(Assets assets) : JsonConverter
    {
        public override bool CanConvert(Type type) => type != typeof(string) && type != typeof(byte[]) && assets.CanLoad(type);

        public override object? ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer)
        {
            if (reader.TokenType == JsonToken.Null)
                return null;
            if (reader.TokenType == JsonToken.StartObject && typeof(Asset).IsAssignableFrom(type))
                return assets.Json.Read(type, JObject.Load(reader).ToString(), "");
            if (reader.TokenType != JsonToken.String)
                throw new JsonSerializationException($"{type.Name} is named by its path.");
            string path = (string)reader.Value!;
            return path.Length == 0 ? null : assets.Load(type, path);
        }

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
            writer.WriteValue(
                value is Asset asset ? asset.Path
                : value is Template template ? template.Name
                : assets.PathOf(value!)
            );
    }

    sealed class ColorConverter : JsonConverter<SKColor>
    {
        public override SKColor ReadJson(JsonReader reader, Type type, SKColor existing, bool hasExisting, JsonSerializer serializer) =>
            SKColor.Parse(reader.Value as string);

        public override void WriteJson(JsonWriter writer, SKColor value, JsonSerializer serializer) => writer.WriteValue(value.ToString());
    }

    sealed class MapConverter : JsonConverter
    {
        static Type[]? Types(Type type) =>
            type is { IsGenericType: true } && type.GetGenericTypeDefinition() == typeof(Dictionary<,>) ? type.GetGenericArguments() : null;

        public override bool CanConvert(Type type) => Types(type) != null;

        public override object? ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer)
        {
            if (reader.TokenType == JsonToken.Null)
                return null;
            var map = (IDictionary)Activator.CreateInstance(type)!;
            var (key, value) = (Types(type)![0], Types(type)![1]);
            var json = JObject.Load(reader);
            if (json["m_keys"] is JArray keys && json["m_values"] is JArray values)
            {
                if (keys.Count != values.Count)
                    throw new JsonSerializationException($"{keys.Count} keys and {values.Count} values.");
                for (int i = 0; i < keys.Count; i++)
                    map[keys[i].ToObject(key, serializer)!] = values[i].ToObject(value, serializer);
            }
            else
                foreach (var property in json.Properties())
                    map[new JValue(property.Name).ToObject(key, serializer)!] = property.Value.ToObject(value, serializer);
            return map;
        }

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
        {
            var map = (IDictionary)value!;
            writer.WriteStartObject();
            writer.WritePropertyName("m_keys");
            serializer.Serialize(writer, map.Keys);
            writer.WritePropertyName("m_values");
            serializer.Serialize(writer, map.Values);
            writer.WriteEndObject();
        }
    }
}
