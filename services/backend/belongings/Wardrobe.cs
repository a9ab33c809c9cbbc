using System.Text.Json;

namespace Mercavia.Services;

/// <summary>What players may wear: what everybody may, and what they have unpacked.</summary>
static class Wardrobe
{
    public const string Party = "currentParty",
        Dice = "diceViewed",
        Emoji = "SelectedSmile",
        Background = "SelectedBackground";

    /// <summary>Keys of the player's data under which the game keeps what he wears.</summary>
    static readonly string[] Keys = [Party, Dice, Emoji, Background, "SelectedBuildingsSkins", "SelectedMoneySkin"];

    /// <param name="piece">Its id, or what else <see cref="Catalogue.FindWorn"/> knows. What nobody collects is no matter of clothes.</param>
    public static bool MayWear(BackendCall call, string player, string piece)
    {
        var id = Catalogue.FindWorn(piece);
        return !SparePieces.IsPiece(id)
            || Catalogue.IsForAll(id)
            // Who began his game in winter doesn't know yet that it's over.
            || id == Seasons.WinterEmoji && (Seasons.IsWinter(call.Now) || Seasons.IsWinter(call.Now.AddDays(-1)))
            || CollectionFunctions.FindActivated(call, player).Contains(id);
    }

    /// <summary>Looks through what the caller wants to be kept.</summary>
    /// <exception cref="BackendException">He would wear what isn't his.</exception>
    public static void Check(BackendCall call, IReadOnlyDictionary<string, string?> data)
    {
        foreach (var key in Keys)
            if (data.GetValueOrDefault(key) is { } json && !Read(json).All(piece => MayWear(call, call.PlayerId, piece)))
                throw new BackendException(BackendErrorCode.InvalidRequest, "This isn't the player's own.");
    }

    /// <summary>What somebody wears, by key. It may have been his only for a while.</summary>
    public static Dictionary<string, string[]> Find(BackendCall call, string player)
    {
        var kept = call.Data.Read(player, UserDataStore.Writable, Keys, publicOnly: false);
        return Keys.ToDictionary(
            key => key,
            key => Read(kept.GetValueOrDefault(key)).Where(piece => MayWear(call, player, piece)).ToArray()
        );
    }

    /// <summary>The player writes it himself: it can be anything.</summary>
    static string[] Read(string? json)
    {
        try
        {
            return json == null ? [] : [.. BackendJson.Read<string?[]>(json).OfType<string>()];
        }
        catch (JsonException)
        {
            return [];
        }
    }
}
