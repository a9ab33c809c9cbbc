namespace Mercavia;

/// <summary>Plays the cards that work by themselves when their holder's turn begins.</summary>
public sealed class ChanceCardsCommandsExecutor(IBoardManager board)
{
    readonly HashSet<CardType> _ignoredCards = [];
    Player? _lastPlayer;

    /// <summary>Each kind plays once while a player holds the turn, and waits while he is arrested.</summary>
    public void ProcessPlayerCards(Player player)
    {
        if (_lastPlayer != player)
            _ignoredCards.Clear();
        _lastPlayer = player;
        if (player.RemainingTurnsArrested > 0)
            return;
        // He flies from here in any case.
        if (board.Map.GetCellById(player.CurrentCellId)!.CellData.CellType == CellType.TravelWonderland)
            _ignoredCards.Add(CardType.WonderlandPortal);
        foreach (var card in player.PlayerInventory.Cards.ToArray())
        {
            if (CardEffects.OfHeld(card.CardType) is not { } effect || !_ignoredCards.Add(card.CardType))
                continue;
            board.Events.InformCardApplied(card);
            player.PlayerInventory.RemoveCard(card.CardType);
            board.GameplayInventory.UpdateWithPlayer(player);
            effect(board, player);
        }
    }
}
