/*
 * Holds a level as one float on a logarithmic scale and converts it to and from a linear amplitude
 * factor. The operators work on the decibel numbers themselves, so adding two levels multiplies
 * their amplitudes. The nested converter has Newtonsoft.Json write the struct as a bare number and
 * read it back from one.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>A loudness level in decibels; 0 leaves a sound as it is. In JSON it is a number.</summary>
[JsonConverter(typeof(Json))]
public readonly record struct Decibell(float Value) : IComparable<Decibell>
{
    public static readonly Decibell Zero = new(0);

    /// <summary>
    /// An amplitude of 1 gives 0, .5 gives about -6.02, and 0 gives negative infinity; a negative
    /// one gives NaN.
    /// </summary>
    public static Decibell FromAmplitude(float amplitude) => new(20 * MathF.Log10(amplitude));

    /// <summary>Whole decibels, without what lies behind the point.</summary>
    public int ToInt() => (int)Value;

    public float ToFloat() => Value;

    /// <summary>
    /// Undoes FromAmplitude: -20 gives .1, and negative infinity gives 0.
    /// </summary>
    public float ToAmplitude() => MathF.Pow(10, Value / 20);

    public int CompareTo(Decibell other) => Value.CompareTo(other.Value);

    public static Decibell operator +(Decibell a, Decibell b) => new(a.Value + b.Value);

    public static Decibell operator -(Decibell a, Decibell b) => new(a.Value - b.Value);

    public static Decibell operator -(Decibell a) => new(-a.Value);

    public static Decibell operator *(Decibell a, Decibell b) => new(a.Value * b.Value);

    public static Decibell operator /(Decibell a, Decibell b) => new(a.Value / b.Value);

    public static Decibell operator *(float factor, Decibell a) => new(factor * a.Value);

    public static Decibell operator /(Decibell a, float divisor) => new(a.Value / divisor);

    public static bool operator <(Decibell a, Decibell b) => a.Value < b.Value;

    public static bool operator >(Decibell a, Decibell b) => a.Value > b.Value;

    public static bool operator <=(Decibell a, Decibell b) => a.Value <= b.Value;

    public static bool operator >=(Decibell a, Decibell b) => a.Value >= b.Value;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Value} db");

    sealed class Json : JsonConverter
    {
        public override bool CanConvert(Type type) => type == typeof(Decibell) || type == typeof(Decibell?);

        /// <summary>
        /// Whole numbers arrive as long and fractions as double. Anything else, such as a text,
        /// doesn't throw but becomes null for the nullable type and Zero for the plain one.
        /// </summary>
        public override object? ReadJson(JsonReader reader, Type type, object? old, JsonSerializer serializer) =>
            reader.Value is long or double ? new Decibell(Convert.ToSingle(reader.Value, CultureInfo.InvariantCulture))
            : type == typeof(Decibell?) ? null
            : Zero;

        /// <summary>
        /// A boxed nullable is either null or the plain struct, so one cast serves both.
        /// </summary>
        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
            writer.WriteValue(((Decibell?)value)?.Value);
    }
}
