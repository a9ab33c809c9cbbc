namespace Mercavia;

/// <summary>How many people play for bets.</summary>
/// <param name="LobbyPlayersCount">Who is still at no table; null while the player plays himself.</param>
/// <param name="PlayersAtRoomsCount">How full the fullest table of each bet is.</param>
public sealed record LobbyRelatedRoomsData(int? LobbyPlayersCount, IReadOnlyList<int> PlayersAtRoomsCount);
