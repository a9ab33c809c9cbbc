/*
 * Turns a record into a MessagePack map and back by reflection. The constructor pairs each key
 * with a property and, if the names match, with a constructor parameter; this table of fields then
 * serves writing, reading and the listing of fields alike. Writing walks the table in order.
 * Reading gathers values by parameter place, invokes the constructor, then sets the properties
 * that were no parameters. Values go through the resolver of the given options, so a nested record
 * meets a formatter of its own type.
 */
using System.Reflection;
using System.Text;
using MessagePack;
using MessagePack.Formatters;

namespace Mercavia;

/// <summary>
/// Reads and writes a <see cref="WireRecordAttribute"/> type. Every key is always written, in its order. Reading takes keys in any
/// order, skips unknown ones, and leaves what is missing at its default.
/// </summary>
[ExcludeFormatterFromSourceGeneratedResolver]
sealed class WireRecordFormatter<T> : IMessagePackFormatter<T?>, IWireRecord
    where T : class
{
    /// <summary>
    /// Its order is the order of the keys in a written map.
    /// </summary>
    readonly Field[] _fields;
    readonly ConstructorInvoker _constructor;
    readonly int _parameterCount;

    public WireRecordFormatter()
    {
        const BindingFlags AnyCase = BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase;
        var type = typeof(T);
        // A constructor qualifies only if each parameter has a public property of its name,
        // whatever the case, because the parameter names may have to serve as keys to be read from
        // properties. The longest that qualifies wins.
        var constructor = type.GetConstructors()
            .Where(other => other.GetParameters().All(parameter => type.GetProperty(parameter.Name!, AnyCase) != null))
            .MaxBy(other => other.GetParameters().Length)!;
        _constructor = ConstructorInvoker.Create(constructor);
        var parameters = constructor.GetParameters().Select(parameter => parameter.Name!).ToList();
        _parameterCount = parameters.Count;
        var keys = type.GetCustomAttribute<WireRecordAttribute>()!.Keys;
        // The key keeps the spelling of the attribute or the parameter, not that of the property.
        // With keys "Id" and "Note" and a constructor (int id), the places are 0 and -1.
        _fields =
        [
            .. from key in keys.Count > 0 ? keys : parameters
            let property = type.GetProperty(key, AnyCase) ?? throw new InvalidOperationException($"{type.Name} has no {key} to write.")
            let place = parameters.FindIndex(parameter => parameter.Equals(key, StringComparison.OrdinalIgnoreCase))
            select (Field)Activator.CreateInstance(typeof(Field<>).MakeGenericType(type, property.PropertyType), key, property, place)!,
        ];
    }

    public void Serialize(ref MessagePackWriter writer, T? value, MessagePackSerializerOptions options)
    {
        if (value == null)
        {
            writer.WriteNil();
            return;
        }
        // The count has to match the pairs that follow, so a null value is written too and never
        // left out.
        writer.WriteMapHeader(_fields.Length);
        foreach (var field in _fields)
        {
            writer.WriteString(field.Key);
            field.Write(ref writer, value, options);
        }
    }

    public T? Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options)
    {
        if (reader.TryReadNil())
            return null;
        // Counts one more level of nesting and throws where the options' limit is passed. The
        // decrement after the loop has to balance it, or sibling records would add up as if they
        // were nested.
        options.Security.DepthStep(ref reader);
        // A slot whose key never comes stays null, which the invoker turns into zero for a value
        // type. A default value declared on the parameter isn't used.
        object?[] arguments = new object?[_parameterCount];
        Dictionary<Field, object?>? others = null;
        for (int i = reader.ReadMapHeader(); i > 0; i--)
        {
            if (!reader.TryReadStringSpan(out var key))
                throw new MessagePackSerializationException("A key is no text.");
            // An unknown key's value still has to be consumed, or the next read would take it for
            // a key. If a key comes twice, the later value wins.
            var field = FindField(key);
            if (field == null)
                reader.Skip();
            else if (field.Place >= 0)
                arguments[field.Place] = field.Read(ref reader, options);
            else
                (others ??= [])[field] = field.Read(ref reader, options);
        }
        reader.Depth--;
        var record = (T)_constructor.Invoke(arguments.AsSpan());
        // These need the finished record. They are set in the table's order, not in the order of
        // arrival.
        if (others != null)
            foreach (var field in _fields)
                if (others.TryGetValue(field, out object? value))
                    field.Set(record, value);
        return record;
    }

    /// <summary>
    /// Goes by the property's name rather than the key: key "id" of property Id is listed as "Id".
    /// </summary>
    IEnumerable<KeyValuePair<string, object?>> IWireRecord.Fields(object record) =>
        _fields.Select(field => KeyValuePair.Create(field.Name, field.Get((T)record)));

    /// <summary>
    /// Compares UTF-8 bytes, so case counts here, though it didn't when keys were matched with
    /// properties.
    /// </summary>
    Field? FindField(ReadOnlySpan<byte> key)
    {
        foreach (var field in _fields)
            if (key.SequenceEqual(field.Key))
                return field;
        return null;
    }

    /// <param name="place">Of its constructor parameter; -1 for a property that is set afterwards, if it can be.</param>
    abstract class Field(string key, PropertyInfo property, int place)
    {
        public string Name => property.Name;
        public byte[] Key { get; } = Encoding.UTF8.GetBytes(key);
        public int Place => place;

        public object? Get(T record) => property.GetValue(record);

        public void Set(T record, object? value)
        {
            // An init-only property counts as writable. For one without a setter the value has
            // been read, which keeps the reader in step, and is dropped here.
            if (property.CanWrite)
                property.SetValue(record, value);
        }

        public abstract void Write(ref MessagePackWriter writer, T record, MessagePackSerializerOptions options);
        public abstract object? Read(ref MessagePackReader reader, MessagePackSerializerOptions options);
    }

    /// <summary>
    /// Knows the property's type, so writing boxes nothing. The formatter is looked up at each call
    /// and not on construction, so a record may contain its own type.
    /// </summary>
    sealed class Field<TValue>(string key, PropertyInfo property, int place) : Field(key, property, place)
    {
        readonly Func<T, TValue> _get = property.GetMethod!.CreateDelegate<Func<T, TValue>>();

        public override void Write(ref MessagePackWriter writer, T record, MessagePackSerializerOptions options) =>
            options.Resolver.GetFormatterWithVerify<TValue>().Serialize(ref writer, _get(record), options);

        public override object? Read(ref MessagePackReader reader, MessagePackSerializerOptions options) =>
            options.Resolver.GetFormatterWithVerify<TValue>().Deserialize(ref reader, options);
    }
}
