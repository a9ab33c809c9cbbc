using Newtonsoft.Json;

namespace Mercavia;

/// <summary>How a match ended, for its result window and for all who count results.</summary>
/// <param name="Winners">A line for each player, the winning side first.</param>
/// <param name="IsPublicTable">The backend has settled a bet, and the awards are real.</param>
/// <param name="GameModeSettings">Null when the room was gone already.</param>
public sealed record ResultWindowData(
    IReadOnlyList<Winner> Winners,
    bool IsTeamMode,
    bool IsPublicTable,
    GameModeSettings? GameModeSettings
)
{
    /// <summary>This client's own player won, or his team. A stored result says what was so then.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Include)]
    public bool IsMyWin { get; init; } = Winners.Count > 0 && Winners.Any(player => player.IsMine && player.TeamId == Winners[0].TeamId);

    /// <summary>What won the match, by the ids of the cells. Only who saw the match needs it.</summary>
    [JsonIgnore]
    public IReadOnlyList<int> WinningCells { get; init; } = [];
}
