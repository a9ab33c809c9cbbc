namespace Mercavia;

/// <summary>The window in which a card is turned over.</summary>
public interface ICardWindow : ITurnWindow
{
    /// <summary>The card was accepted; tells the boosters that were spent before.</summary>
    event Action<IReadOnlyList<AppliedGadget>> CardDrawn;

    /// <summary>Accepts the card that shows.</summary>
    void ForceStrategy();
}
