namespace Mercavia;

/// <summary>How far a player can build up an Alice room on which he landed.</summary>
public sealed class BuyAliceRoomTurnConfig(IBoardManager board, Cell cell, Player player) : BuyCityTurnConfig(board, cell, player, player);
