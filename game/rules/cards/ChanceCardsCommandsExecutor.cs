namespace Mercavia;

/// <summary>Plays the cards that work by themselves when their holder's turn begins.</summary>
public sealed class ChanceCardsCommandsExecutor(IBoardManager board)
{
    readonly HashSet<CardType> _ignoredCards = [];
    Player? _lastPlayer;

    /// <summary>Each kind plays once while a player holds the turn.</summary>
    public void ProcessPlayerCards(Player player)
    {
        if (_lastPlayer != player)
            _ignoredCards.Clear();
        _lastPlayer = player;
        // He can't fly while he is held, and flies from such a cell in any case.
        if (
            player.RemainingTurnsArrested > 0
            || board.Map.GetCellById(player.CurrentCellId)!.CellData.CellType == CellType.TravelWonderland
        )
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
