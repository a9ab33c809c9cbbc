namespace Mercavia;

/// <summary>Ways to play with others, which need the right to do so.</summary>
public enum MultiplayerAction
{
    Undefnied = 0,
    OpenPrivateTable = 1,
    JoinRoomByID = 2,
    OpenSoloTable = 3,
    OpenTeamTable = 4,
    OpenTournamentTable = 5,
}
