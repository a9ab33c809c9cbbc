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

    /// <summary>For each key. The game has places for far fewer.</summary>
    const int Most = 100;

    const int LongestName = 50;

    /// <summary>
    /// Tells of each piece whether a player may wear it: of its id, or what else <see cref="Catalogue.FindWorn"/> knows. What nobody collects is no
    /// matter of clothes.
    /// </summary>
    public static Func<string, bool> Open(BackendCall call, string player)
    {
        // However many he names, the store is asked once.
        var own = new Lazy<HashSet<string>>(() => [.. CollectionFunctions.FindActivated(call, player)]);
        return piece =>
        {
            if (IsAddress(piece) ? !IsFace(call.Settings, piece) : piece.Length > LongestName)
                return false;
            var id = Catalogue.FindWorn(piece);
            return !SparePieces.IsPiece(id)
                || Catalogue.IsForAll(id)
                // Who began his game in winter doesn't know yet that it's over.
                || id == Seasons.WinterEmoji && (Seasons.IsWinter(call.Now) || Seasons.IsWinter(call.Now.AddDays(-1)))
                || own.Value.Contains(id);
        };
    }

    /// <summary>
    /// Whether a picture may stand for a player: one of the game's, or of a host that the operator trusts. Everybody who sees the player fetches it,
    /// and its host learns their addresses.
    /// </summary>
    public static bool IsFace(ServerSettings settings, string? address) =>
        address != null
        && (
            Catalogue.IsPortrait(address)
            || Uri.TryCreate(address, UriKind.Absolute, out var uri)
                && uri.Scheme is "https" or "http"
                && settings.PortraitHosts.Contains(uri.Host, StringComparer.OrdinalIgnoreCase)
        );

    /// <summary>Whether what somebody shows is a picture from just anywhere. No store is asked.</summary>
    public static bool IsStrange(ServerSettings settings, string piece) => IsAddress(piece) && !IsFace(settings, piece);

    static bool IsAddress(string piece) => piece.AsSpan().ContainsAny(":/\\");

    /// <summary>Looks through what the caller wants to be kept.</summary>
    /// <exception cref="BackendException">He would wear what isn't his.</exception>
    public static void Check(BackendCall call, IReadOnlyDictionary<string, string?> data)
    {
        var mayWear = Open(call, call.PlayerId);
        foreach (var key in Keys)
            if (Read(data.GetValueOrDefault(key)) is var pieces && (pieces.Length > Most || !pieces.All(mayWear)))
                throw new BackendException(BackendErrorCode.InvalidRequest, "This isn't the player's own.");
    }

    /// <summary>What somebody wears, by key. It may have been his only for a while.</summary>
    public static Dictionary<string, string[]> Find(BackendCall call, string player)
    {
        var kept = call.Data.Read(player, UserDataStore.Writable, Keys, publicOnly: false);
        var mayWear = Open(call, player);
        return Keys.ToDictionary(key => key, key => Read(kept.GetValueOrDefault(key)).Where(mayWear).ToArray());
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
