using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Names a kind of booster. A plain string in JSON and on the wire.</summary>
[JsonConverter(typeof(Json))]
public readonly record struct GadgetID(string? Value)
{
    public static readonly GadgetID Empty = new("");

    /// <summary>The dice will show an odd sum.</summary>
    public static readonly GadgetID Odd = new("odd");

    public static readonly GadgetID Even = new("even");

    /// <summary>The item behind both <see cref="Odd"/> and <see cref="Even"/>.</summary>
    public static readonly GadgetID OddEven = new("booster_odd_even");

    /// <summary>The dice will show a double.</summary>
    public static readonly GadgetID Double = new("booster_double");

    /// <summary>Another chance card.</summary>
    public static readonly GadgetID Chance = new("booster_chance");

    /// <summary>Another throw with another sum.</summary>
    public static readonly GadgetID ThrowAgain = new("booster_throw_again");

    public bool IsEmpty => string.IsNullOrEmpty(Value);

    /// <summary>What is counted in the inventory and priced in the store.</summary>
    public GadgetID Item => this == Odd || this == Even ? OddEven : this;

    public bool Equals(GadgetID other) => (Value ?? "") == (other.Value ?? "");

    public override int GetHashCode() => (Value ?? "").GetHashCode();

    public override string ToString() => Value ?? "";

    sealed class Json : JsonConverter<GadgetID>
    {
        public override GadgetID ReadJson(JsonReader reader, Type type, GadgetID old, bool hasOld, JsonSerializer serializer) =>
            new(reader.Value?.ToString());

        public override void WriteJson(JsonWriter writer, GadgetID id, JsonSerializer serializer) => writer.WriteValue(id.Value);
    }
}
