using System.Text.Json;

namespace Mercavia.Services;

/// <summary>What a player shows to everybody who looks him up.</summary>
static class PublicProfile
{
    /// <summary>Keys under which the game keeps what a player wears.</summary>
    static readonly string[] Worn = ["currentParty", "diceViewed", "SelectedSmile", "SelectedBackground"];

    [CloudFunction("getPlayerPublicProfile")]
    static object Get(BackendCall call, string player)
    {
        if (call.Database.First<DateTime?>($"select created from account where id = {player}") is not { } created)
            throw new FunctionException("There is no such player");
        var worn = call.Data.Read(player, UserDataStore.Writable, Worn, publicOnly: false);
        var tally = MatchTally.Of(call, player);
        return new
        {
            SelectedCharacters = Read(Worn[0]),
            SelectedDice = Read(Worn[1]),
            SelectedSmile = Read(Worn[2]),
            SelectedBackground = Read(Worn[3]),
            ProfileAchievements = new
            {
                Settings = ProfileFunctions.Settings(call, player),
                StartDate = created,
                WinCount = tally.Wins,
                GameCount = tally.Games,
                BuiltHotelsCount = tally.Hotels,
                LastGameResult = tally.LastResult,
                ResortWinCount = tally.WinsByType.GetValueOrDefault("Resort"),
                ThreeMonopolyWinCount = tally.WinsByType.GetValueOrDefault("Tripple"),
                LineMonopolyWinCount = tally.WinsByType.GetValueOrDefault("Line"),
                GoldAmount = call.Inventory.Balance(player, Currencies.Gold),
                ChipsAmount = call.Inventory.Balance(player, Currencies.Chips),
            },
            FriendsSettings = FriendFunctions.GetSettings(call, player),
        };

        string[] Read(string key)
        {
            try
            {
                return worn.TryGetValue(key, out var json) ? BackendJson.Read<string[]>(json) : [];
            }
            catch (JsonException)
            {
                return []; // the player writes it himself
            }
        }
    }
}
