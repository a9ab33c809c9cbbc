/*
 * Turns each message into bytes for a line and back. Write puts the record's type name before its
 * JSON; Read takes that name, finds the type in a table built once by reflection, and deserializes
 * the rest as that type. Both share the same options, whose converter handles members declared as
 * object, such as event contents and room properties. RoomLine reads what arrives through here,
 * and ends the line when a JsonException comes out.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>Turns the messages of rooms into bytes: the name of the message, a blank, and its JSON.</summary>
static class RoomWire
{
    /// <summary>
    /// The class name is the name on the wire, so renaming a record changes what both ends must
    /// understand. Two subclasses with the same simple name would make ToDictionary throw.
    /// </summary>
    static readonly Dictionary<string, Type> Messages = typeof(RoomMessage)
        .Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(RoomMessage)))
        .ToDictionary(type => type.Name);

    /// <summary>Values of properties and events keep their types.</summary>
    public static readonly JsonSerializerOptions Options = new(BackendJson.Options) { Converters = { new ValueConverter() } };

    /// <summary>
    /// Serialized by its runtime type: as a plain RoomMessage it would lose the members that its
    /// record declares.
    /// </summary>
    public static byte[] Write(RoomMessage message) =>
        [
            .. Encoding.UTF8.GetBytes(message.GetType().Name),
            (byte)' ',
            .. JsonSerializer.SerializeToUtf8Bytes(message, message.GetType(), Options),
        ];

    /// <exception cref="JsonException">The bytes are no message.</exception>
    public static RoomMessage Read(ReadOnlySpan<byte> bytes)
    {
        // Only the first blank divides, since a type name has none; later ones belong to the JSON.
        // In LeaveRoom {"KeepSeat":true} it is at 9.
        var blank = bytes.IndexOf((byte)' ');
        if (blank < 0 || !Messages.TryGetValue(Encoding.UTF8.GetString(bytes[..blank]), out var type))
            throw new JsonException("The message has no known name.");
        return (RoomMessage?)JsonSerializer.Deserialize(bytes[(blank + 1)..], type, Options)
            ?? throw new JsonException("The message is null.");
    }

    /// <summary>Keeps the types of values: plain JSON for texts, truths and ints, and an object with a letter for the others.</summary>
    sealed class ValueConverter : JsonConverter<object>
    {
        /// <summary>
        /// Null doesn't come here: the serializer handles it itself unless a converter asks for it.
        /// </summary>
        public override void Write(Utf8JsonWriter writer, object value, JsonSerializerOptions options)
        {
            switch (value)
            {
                case bool truth:
                    writer.WriteBooleanValue(truth);
                    return;
                case int number:
                    writer.WriteNumberValue(number);
                    return;
                case string text:
                    writer.WriteStringValue(text);
                    return;
            }
            // The property's name tells the type: a long 5 becomes {"l":"5"}, while an int 5 stays
            // a bare 5.
            writer.WriteStartObject();
            switch (value)
            {
                case byte[] bytes:
                    writer.WriteBase64String("x", bytes);
                    break;
                case int[] numbers:
                    writer.WritePropertyName("a");
                    JsonSerializer.Serialize(writer, numbers);
                    break;
                default:
                    // As text, for JSON numbers know no infinity.
                    writer.WriteString(Letter(value), Convert.ToString(value, CultureInfo.InvariantCulture));
                    break;
            }
            writer.WriteEndObject();
        }

        static string Letter(object value) =>
            value switch
            {
                byte => "b",
                short => "s",
                long => "l",
                float => "f",
                double => "d",
                _ => throw new JsonException($"A {value.GetType()} can't be sent."),
            };

        public override object Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            switch (reader.TokenType)
            {
                case JsonTokenType.True or JsonTokenType.False:
                    return reader.GetBoolean();
                case JsonTokenType.Number:
                    return reader.GetInt32();
                case JsonTokenType.String:
                    return reader.GetString()!;
                // Steps from the brace to the letter, to the value, and past it. The reader must
                // end on the closing brace, so a second property is refused.
                case JsonTokenType.StartObject:
                    reader.Read();
                    var letter = reader.GetString();
                    reader.Read();
                    var value = ReadMarked(letter, ref reader);
                    reader.Read();
                    return reader.TokenType == JsonTokenType.EndObject ? value : throw new JsonException();
                default:
                    throw new JsonException();
            }
        }

        static object ReadMarked(string? letter, ref Utf8JsonReader reader)
        {
            if (letter == "a")
                return JsonSerializer.Deserialize<int[]>(ref reader) ?? throw new JsonException();
            if (letter == "x")
                return reader.GetBytesFromBase64();
            // May be null in spite of the mark; Parse then throws ArgumentNullException, which is
            // caught below.
            var text = reader.GetString()!;
            var culture = CultureInfo.InvariantCulture;
            try
            {
                // The cast to object keeps each number's type. Without it the arms would share the
                // type double, and a byte would come back as one.
                return letter switch
                {
                    "b" => (object)byte.Parse(text, culture),
                    "s" => short.Parse(text, culture),
                    "l" => long.Parse(text, culture),
                    "f" => float.Parse(text, culture),
                    "d" => double.Parse(text, culture),
                    _ => throw new JsonException(),
                };
            }
            catch (Exception e) when (e is FormatException or OverflowException or ArgumentNullException)
            {
                // A "b" with "300" overflows and ends here. RoomLine.Run catches JsonException,
                // but none of the three caught here.
                throw new JsonException("A value doesn't fit its type.", e);
            }
        }
    }
}
