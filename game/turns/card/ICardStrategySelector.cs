namespace Mercavia;

/// <summary>The window in which a card is turned over.</summary>
public interface ICardStrategySelector : ITurnWindow
{
    /// <summary>The card was accepted, or passed over.</summary>
    event Action<DrawnCardData> CardDrawn;

    /// <summary>Shows the card that came for the one that was passed over.</summary>
    void ShowNext(CardTurnConfig config);

    /// <summary>Accepts the card that shows.</summary>
    void ForceStrategy();
}

/// <summary>How a player drew.</summary>
/// <param name="Gadgets">The booster that he spent to pass the card over; none when he takes it.</param>
/// <param name="IsForced">His time ran out.</param>
public sealed record DrawnCardData(IReadOnlyList<AppliedGadget> Gadgets, bool IsForced);
