using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Mercavia.Services;

/// <summary>What places of a rating bring when it begins anew.</summary>
/// <param name="From">1 for the best.</param>
/// <param name="To">Inclusive.</param>
public sealed record LeaderboardAward(int From, int To, IReadOnlyList<AwardData> Awards)
{
    /// <summary>Reads one that may have been written by hand: its items end at the first that makes no sense.</summary>
    public static bool TryParse(string? json, [NotNullWhen(true)] out LeaderboardAward? award)
    {
        award =
            AwardData.ReadObject(json) is { } read
            && AwardData.TryReadNumber(read[nameof(From)], out int from)
            && AwardData.TryReadNumber(read[nameof(To)], out int to)
            && read[nameof(Awards)] is JsonArray items
                ? new(
                    from,
                    to,
                    [
                        .. items
                            .Select(item => AwardData.TryParse(item?.ToJsonString(), out var data) ? data : null)
                            .TakeWhile(data => data != null)
                            .OfType<AwardData>(),
                    ]
                )
                : null;
        return award != null;
    }

    public override string ToString() => $"From:{From}; To:{To}; Awards:[{string.Concat(Awards)}]";
}

/// <param name="Type">The code of a currency.</param>
public sealed record AwardData(string Type, int Value)
{
    public static bool TryParse(string? json, [NotNullWhen(true)] out AwardData? award)
    {
        award =
            ReadObject(json) is { } read && read[nameof(Type)] is { } type && TryReadNumber(read[nameof(Value)], out int value)
                ? new($"{type}", value)
                : null;
        return award != null;
    }

    public override string ToString() => $"{{Type:{Type}; Value:{Value}}},";

    internal static JsonObject? ReadObject(string? json)
    {
        try
        {
            return json == null ? null : JsonNode.Parse(json) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Numbers may stand there as texts.</summary>
    internal static bool TryReadNumber(JsonNode? node, out int value) =>
        int.TryParse($"{node}", NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value);
}
