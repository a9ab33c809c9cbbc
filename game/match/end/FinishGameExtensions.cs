using Mercavia.Services;

namespace Mercavia;

/// <summary>Puts together what the backend says of a match with a bet, and what was seen of it.</summary>
public static class FinishGameExtensions
{
    /// <summary>The result as this client has seen it, in the order and with the awards of the backend.</summary>
    public static ResultWindowData Settle(this FinishGameResponse response, ResultWindowData seen)
    {
        var lines = response
            .Players.Select(player =>
                seen.Winners.FirstOrDefault(line => line.PlayfabId == player.PlayfabId) is { } line
                    ? player.Settle(line, Read(response.WinFeedbackType))
                    : null
            )
            .OfType<Winner>()
            .ToList();
        // Bots and guests have no account.
        lines.AddRange(seen.Winners.Where(line => lines.TrueForAll(other => other.PlayerSlot != line.PlayerSlot)));
        return new ResultWindowData(lines, seen.IsTeamMode, IsPublicTable: true, seen.GameModeSettings)
        {
            IsTimeOver = seen.IsTimeOver,
            // The backend may say that nobody has won.
            WinningCells = lines.Exists(static line => line.WinType != WinType.None) ? seen.WinningCells : [],
        };
    }

    static Winner Settle(this FinishGamePlayer player, Winner seen, WinType matchWinType)
    {
        var award = player.AwardType switch
        {
            "ch" => AwardType.Chips,
            "HC" => AwardType.Hearts,
            "tournamentPointsV22" => AwardType.TournamentPointsV22,
            _ => AwardType.None,
        };
        var winType = Read(player.WinType);
        return seen with
        {
            Wealth = (uint)Math.Clamp(player.Score, 0, uint.MaxValue),
            Disconnected = player.IsDisconnected,
            HotelsBuilt = player.BuiltHotels,
            WinType =
                winType != WinType.None ? winType
                : player.Win ? matchWinType
                : WinType.None,
            Award_type = award == AwardType.Hearts ? AwardType.Chips : award,
            Award_count = award == AwardType.Hearts ? player.FakeReward : player.Reward,
            IsUncounted = player.IsUncounted,
        };
    }

    static WinType Read(string winType) => Enum.TryParse<WinType>(winType, true, out var type) ? type : WinType.None;
}
