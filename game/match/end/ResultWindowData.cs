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
    /// <summary>This client's own player won, or his team, whoever of them was there. A stored result says what was so then.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Include)]
    public bool IsMyWin { get; init; } =
        Winners.Any(own => own.IsMine && Winners.Any(line => line.TeamId == own.TeamId && line.WinType != WinType.None));

    /// <summary>Time has ended the match, and not the last rival's ruin.</summary>
    public bool IsTimeOver { get; init; }

    /// <summary>What won the match, by the ids of the cells. Only who saw the match needs it.</summary>
    [JsonIgnore]
    public IReadOnlyList<int> WinningCells { get; init; } = [];
}
