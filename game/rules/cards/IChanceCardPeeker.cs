namespace Mercavia;

/// <summary>Looks ahead into a deck without drawing.</summary>
public interface IChanceCardPeeker
{
    bool IsDeckEmpty { get; }

    /// <summary>The card at a place counted from the top, going round; null in an empty deck.</summary>
    CardData? PeekCard(int index);
}
