/*
 * Gives a league's id its colours, its emblem and the key of its name.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>How a league looks wherever it's shown.</summary>
public sealed record LeagueViewData(LocaleKey NameLocaleKey, Glaze Glaze, Picture Emblem)
{
    /// <summary>One that nobody has painted yet looks like an honour.</summary>
    public static LeagueViewData Get(string leagueID)
    {
        var (glaze, emblem) = leagueID switch
        {
            "bicycle_marathon" => (Glaze.Leaf, Emoji.Bicycle),
            "camping_kings" => (Glaze.Coral, Emoji.Tent),
            "road_adventures" => (PlayerColor.Blue2.Glaze(), Emoji.SportUtilityVehicle),
            "railway_kings" => (PlayerColor.Red2.Glaze(), Emoji.Locomotive),
            "ocean_explorers" => (Glaze.Sea, Emoji.DivingMask),
            "sky_nomads" => (Glaze.Iris, Emoji.Parachute),
            "galactic_adventurers" => (Glaze.Night, Emoji.Rocket),
            _ => (Glaze.Iris, Emoji.Trophy),
        };
        // The key is made from the id as it stands, so "sky_nomads" gives
        // "league_name_title_sky_nomads". An id with the default look needs a text under its key
        // too.
        return new("league_name_title_" + leagueID, glaze, emblem);
    }
}
