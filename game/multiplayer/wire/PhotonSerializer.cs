using MessagePack;

namespace Mercavia;

/// <summary>
/// What the clients of a room send each other. Some values the room service carries as they are; all others travel as MessagePack
/// bytes, records as <see cref="WireRecordAttribute"/> says.
/// </summary>
public static class PhotonSerializer
{
    static readonly MessagePackSerializerOptions Options = MessagePackSerializerOptions
        .Standard.WithResolver(WireResolver.Instance)
        .WithSecurity(MessagePackSecurity.UntrustedData);

    static readonly HashSet<Type> Native =
    [
        typeof(bool),
        typeof(byte),
        typeof(short),
        typeof(int),
        typeof(long),
        typeof(float),
        typeof(double),
        typeof(string),
        typeof(int[]),
        typeof(byte[]),
    ];

    /// <summary>A value as the content of a game message. Its declared type decides its form.</summary>
    public static object? Serialize<T>(T value) => value == null || Native.Contains(typeof(T)) ? value : ToBytes(value);

    /// <summary>The value of a received message's content; a default where there was none.</summary>
    /// <exception cref="MessagePackSerializationException">The bytes are damaged, or hold something else.</exception>
    /// <exception cref="InvalidCastException">The content isn't of this type.</exception>
    public static T? Deserialize<T>(object? content) =>
        content is byte[] bytes && typeof(T) != typeof(byte[]) ? FromBytes<T>(bytes)
        : content == null ? default
        : (T)content;

    /// <summary>
    /// How many entries a received list begins to tell of, before any of them is read: who means harm sends hundreds. 0 for whatever is no list.
    /// </summary>
    public static int CountEntries(object? content)
    {
        if (content is not byte[] { Length: > 0 } bytes)
            return 0;
        var reader = new MessagePackReader(bytes);
        return reader.NextMessagePackType == MessagePackType.Array && reader.TryReadArrayHeader(out int count) ? count : 0;
    }

    public static byte[] ToBytes<T>(T value) => MessagePackSerializer.Serialize(value, Options);

    public static byte[] ToBytes(Type type, object value) => MessagePackSerializer.Serialize(type, value, Options);

    public static T? FromBytes<T>(ReadOnlyMemory<byte> bytes) => MessagePackSerializer.Deserialize<T?>(bytes, Options);

    public static object? FromBytes(Type type, ReadOnlyMemory<byte> bytes) => MessagePackSerializer.Deserialize(type, bytes, Options);

    /// <summary>The keys and values that a record travels with.</summary>
    public static IEnumerable<KeyValuePair<string, object?>> Fields(object record) =>
        ((IWireRecord)Options.Resolver.GetFormatterDynamic(record.GetType())!).Fields(record);
}
