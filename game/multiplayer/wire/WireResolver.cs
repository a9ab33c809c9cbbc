/*
 * Decides how a type is encoded. Instance asks this class first and MessagePack's own resolvers
 * afterwards; a null from GetFormatter passes the type on to them. Make picks by the type, and
 * Cache keeps its answer. The formatters for records and dice rolls fetch inner ones from the
 * options they're given, so with Instance in those options the same choice applies at each level.
 */
using System.Reflection;
using MessagePack;
using MessagePack.Formatters;
using MessagePack.Resolvers;

namespace Mercavia;

/// <summary>The encodings of the game's own types, ahead of those that come with MessagePack.</summary>
sealed class WireResolver : IFormatterResolver
{
    /// <summary>
    /// The first resolver with an answer wins, so this class has to stay in front to decide about
    /// the game's types.
    /// </summary>
    public static readonly IFormatterResolver Instance = CompositeResolver.Create(
        new WireResolver(),
        BuiltinResolver.Instance,
        DynamicGenericResolver.Instance
    );

    public IMessagePackFormatter<T>? GetFormatter<T>() => Cache<T>.Formatter;

    /// <summary>
    /// The runtime makes one such class per T and runs its initializer once, so reflection is paid
    /// for once per type. A null answer is kept as well.
    /// </summary>
    static class Cache<T>
    {
        public static readonly IMessagePackFormatter<T>? Formatter = (IMessagePackFormatter<T>?)Make(typeof(T));
    }

    /// <summary>
    /// An abstract type can't be constructed, so the attribute doesn't count on it; the dice
    /// interface therefore has a case of its own. The attribute is inherited, so a class derived
    /// from a marked one counts as marked.
    /// </summary>
    static object? Make(Type type) =>
        type.IsEnum ? Activator.CreateInstance(typeof(EnumFormatter<>).MakeGenericType(type))
        : type == typeof(GadgetID) ? new GadgetIDFormatter()
        : type == typeof(IDiceRollResult) ? new DiceRollFormatter()
        : !type.IsAbstract && type.IsDefined(typeof(WireRecordAttribute))
            ? Activator.CreateInstance(typeof(WireRecordFormatter<>).MakeGenericType(type))
        : null;

    /// <summary>Enumerations travel as their numbers.</summary>
    [ExcludeFormatterFromSourceGeneratedResolver]
    internal sealed class EnumFormatter<T> : IMessagePackFormatter<T>
        where T : struct, Enum
    {
        /// <summary>
        /// Throws OverflowException for a value outside the range of int, as an enumeration based
        /// on long may have.
        /// </summary>
        public void Serialize(ref MessagePackWriter writer, T value, MessagePackSerializerOptions options) =>
            writer.Write(Convert.ToInt32(value));

        /// <summary>
        /// Takes numbers that have no name too: 9 read as VoiceChatSpeakerMode gives a value equal
        /// to none of its members.
        /// </summary>
        public T Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options) =>
            (T)Enum.ToObject(typeof(T), reader.ReadInt32());
    }

    [ExcludeFormatterFromSourceGeneratedResolver]
    internal sealed class GadgetIDFormatter : IMessagePackFormatter<GadgetID>
    {
        public void Serialize(ref MessagePackWriter writer, GadgetID value, MessagePackSerializerOptions options) =>
            writer.Write(value.Value);

        public GadgetID Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options) => new(reader.ReadString());
    }

    /// <summary>The number of the kind of roll, of which there is one, before the roll.</summary>
    [ExcludeFormatterFromSourceGeneratedResolver]
    internal sealed class DiceRollFormatter : IMessagePackFormatter<IDiceRollResult?>
    {
        public void Serialize(ref MessagePackWriter writer, IDiceRollResult? value, MessagePackSerializerOptions options)
        {
            // Null and any other kind of result both become nil, and so are read back as null.
            if (value is not DiceRollResult roll)
            {
                writer.WriteNil();
                return;
            }
            // A roll travels as the pair [0, roll].
            writer.WriteArrayHeader(2);
            writer.Write(0);
            options.Resolver.GetFormatterWithVerify<DiceRollResult>().Serialize(ref writer, roll, options);
        }

        public IDiceRollResult? Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options)
        {
            if (reader.TryReadNil())
                return null;
            if (reader.ReadArrayHeader() != 2)
                throw new MessagePackSerializationException("Invalid Union data was detected. Type:global::Mercavia.IDiceRollResult");
            if (reader.ReadInt32() == 0)
                return options.Resolver.GetFormatterWithVerify<DiceRollResult>().Deserialize(ref reader, options);
            // The body of an unknown kind is consumed, so that whatever follows the pair can still
            // be read.
            reader.Skip();
            return null;
        }
    }
}
