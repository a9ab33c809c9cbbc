using System.IO.Compression;
using System.Text;
using Mercavia.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mercavia;

/// <summary>
/// The one text in which boards of players are stored and sent: three texts in one, for board, deck and rules. It comes from others too, so it
/// is checked like any board before somebody plays on it.
/// </summary>
public static class UserGeneratedContentMap
{
    /// <summary>What the backend's catalogue calls a board.</summary>
    public const string ContentType = "Map";

    /// <summary>Letters, and records such as cells and levels. A usual board has a quarter of either.</summary>
    const int MaxLength = 128 << 10,
        MaxRecords = 1500;

    public static string SerializeJson(World world, UserMapData map)
    {
        var json = world.Assets.Json;
        var text = new StringBuilder("{");
        Add("MapConfig", map.MapConfig);
        Add("CardsConfig", map.CardsConfig);
        Add("RulesConfig", map.RulesConfig);
        return text.Append('}').ToString();

        void Add(string key, Asset record)
        {
            if (text.Length > 1)
                text.Append(',');
            text.Append('"').Append(key).Append("\":\"");
            foreach (char letter in json.Write(record))
                _ = letter switch
                {
                    '"' => text.Append("\\\""),
                    '\\' => text.Append("\\\\"),
                    '\b' => text.Append("\\b"),
                    '\t' => text.Append("\\t"),
                    '\n' => text.Append("\\n"),
                    '\f' => text.Append("\\f"),
                    '\r' => text.Append("\\r"),
                    _ => text.Append(letter),
                };
            text.Append('"');
        }
    }

    /// <summary>The text as a room holds it: a tenth as long.</summary>
    public static string Pack(World world, UserMapData map)
    {
        using var packed = new MemoryStream();
        using (var pack = new BrotliStream(packed, CompressionLevel.SmallestSize))
            pack.Write(Encoding.UTF8.GetBytes(SerializeJson(world, map)));
        return Convert.ToBase64String(packed.ToArray());
    }

    /// <returns>Null, with a line in the log, for what is no board to play on.</returns>
    public static UserMapData? Unpack(World world, string? packed)
    {
        string? fault;
        try
        {
            using var unpack = new BrotliStream(new MemoryStream(Convert.FromBase64String(packed ?? "")), CompressionMode.Decompress);
            // A few bytes can hold gigabytes.
            byte[] bytes = new byte[2 * MaxLength];
            int length = unpack.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false);
            if (DeserializeJson(world, Encoding.UTF8.GetString(bytes, 0, length), null, out fault) is { } map)
                return map;
        }
        // Packed bytes that are none are an invalid operation.
        catch (Exception e) when (e is FormatException or InvalidDataException or InvalidOperationException)
        {
            fault = e.Message;
        }
        world.Log.Error("#match the board that a player made is refused. " + fault);
        return null;
    }

    /// <param name="fault">What is wrong with the text, for the log.</param>
    /// <returns>Null for a text that holds no board to play on.</returns>
    public static UserMapData? DeserializeJson(World world, string? text, string? id, out string? fault)
    {
        // Before anything is made of it: a room can ask for the same board again and again.
        fault =
            text is not { Length: > 0 and <= MaxLength } ? $"There are {text?.Length ?? 0} letters."
            : text.AsSpan().Count('{') > MaxRecords ? "There are too many records."
            : null;
        if (fault != null)
            return null;
        try
        {
            var parts = JObject.Parse(text!);
            var map = new UserMapData(Read<MapConfig>("MapConfig"), Read<RulesConfig>("RulesConfig"), Read<CardsConfig>("CardsConfig"))
            {
                Id = id,
            };
            fault = BoardPlan.FindFault(world, map.MapConfig)
                ?? map.RulesConfig.FindFault()
                ?? map.CardsConfig.FindFault()
                ?? FindUnknownCard(world, map.CardsConfig);
            return fault == null ? map : null;

            T Read<T>(string key)
                where T : Asset, new()
            {
                var record = new T();
                world.Assets.Json.OverwriteKnown(record, (string?)parts[key] ?? throw new JsonException($"There is no {key}."));
                return record;
            }
        }
        catch (Exception e) when (e is JsonException or ArgumentException or FormatException or OverflowException or InvalidCastException)
        {
            fault = e.Message;
            return null;
        }
    }

    static string? FindUnknownCard(World world, CardsConfig deck)
    {
        var known = world.Assets.Load<CardsCatalog>("match/CardsCatalog")!.Entries.Select(card => (card.Deck, card.CardType)).ToHashSet();
        return deck.Entries.All(card => known.Contains((card.Deck, card.CardType))) ? null : "There is a card that no deck has.";
    }
}
