using Mercavia.Engine;
using Mercavia.Services;
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>What the game reads out of a match in somebody's profile.</summary>
public static class RecentGameExtensions
{
    const int MaxPlayers = 4;

    /// <summary>
    /// The result as that player's game has told it. He could write anything, so it's only for looking at; null when it isn't there or can't be one.
    /// </summary>
    public static ResultWindowData? FindResult(this RecentGame game)
    {
        if (game.GameFinishData is not { } json)
            return null;
        try
        {
            var result = JsonParser.Deserialize<ResultWindowData>(json.GetRawText());
            return result?.Winners is { Count: > 0 and <= MaxPlayers } lines && lines.All(IsLine) ? result : null;
        }
        // What isn't there is no result, either.
        catch (Exception e) when (e is JsonException or NullReferenceException)
        {
            return null;
        }
    }

    static bool IsLine(Winner? line) => line != null && Enum.IsDefined(line.PlayerColor) && Enum.IsDefined(line.WinType);

    /// <summary>What the match has brought the player, or cost him; null when that isn't known yet.</summary>
    public static (Picture Coin, long Amount)? FindReward(this RecentGame game, ResultWindowData? result)
    {
        if (game.GameStartInfo.GameSettings?.ModeTournament == true)
            return (Emoji.Trophy, Math.Max(0, game.Cups ?? result?.Winners.FirstOrDefault(line => line.IsMine)?.Award_count ?? 0));
        if (game.Won is { } won)
            return (Coins.Chip, won);
        return game is { GameStatus: "leaved" or "lose", GameStartInfo.Bet: { } bet } ? (Coins.Chip, -bet.Amount) : null;
    }
}
