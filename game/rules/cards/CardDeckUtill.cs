namespace Mercavia;

/// <summary>Finds decks.</summary>
public static class CardDeckUtill
{
    /// <summary>The deck whose cards suit a cell's theme.</summary>
    public static CardDeckType GetCorrespondingDeckType(CellSkin skin) =>
        skin switch
        {
            CellSkin.Fantasy => CardDeckType.Fantasy,
            CellSkin.Wonderland => CardDeckType.Wonderland,
            _ => CardDeckType.Classic,
        };

    /// <summary>Name and picture of a card as the match's own deck has it, or any other deck where this one lacks it.</summary>
    public static CardViewData GetCardLook(this IBoardManager board, CardType type) =>
        board.ChanceCardProvider.Deck.FirstOrDefault(card => card.CardType == type)?.ViewData
        ?? board.CardsCatalog.Entries.FirstOrDefault(card => card.CardType == type).ViewData
        ?? new CardViewData();
}
