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
}
