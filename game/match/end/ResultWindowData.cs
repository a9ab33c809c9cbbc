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
    static readonly int[] PrivateTableColumns = [0, 1, 2],
        PublicTableColumns = [0, 1, 4, 2, 3];

    /// <summary>The side of this client's own player won, maybe by his partner alone. A stored result says what was so then.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Include)]
    public bool IsMyWin { get; init; } =
        Winners.FirstOrDefault(static line => line.WinType != WinType.None) is { } winner
        && Winners.Any(line => line.IsMine && (IsTeamMode ? line.TeamId == winner.TeamId : line.WinType != WinType.None));

    /// <summary>The sides with their players, in the order of their first; none where everybody plays for himself.</summary>
    public IReadOnlyList<ResultTeam> Teams =>
        IsTeamMode ? Winners.GroupBy(line => line.PlayersTeam).Select(team => new ResultTeam(team.Key, [.. team])).ToArray() : [];

    /// <summary>What its table shows, for those who read it elsewhere: 0 the place, 1 the player, 2 his wealth, 3 his award, 4 how he won.</summary>
    public IReadOnlyList<int> Columns => IsPublicTable ? PublicTableColumns : PrivateTableColumns;

    /// <summary>Time has ended the match, and not the last rival's ruin.</summary>
    public bool IsTimeOver { get; init; }

    /// <summary>What won the match, by the ids of the cells. Only who saw the match needs it.</summary>
    [JsonIgnore]
    public IReadOnlyList<int> WinningCells { get; init; } = [];

    /// <summary>For the log. The mode, which may hold a whole board, stands there already.</summary>
    public override string ToString() =>
        "result window data:\n" + JsonParser.Serialize(this with { GameModeSettings = null }, indented: true);
}

/// <summary>A side of a match and its players.</summary>
public sealed record ResultTeam(
    [property: JsonProperty("Item1")] Team? Team,
    [property: JsonProperty("Item2")] IReadOnlyList<Winner> Players
);
