namespace Mercavia;

/// <summary>What boosters need of the signed-in player's account. They are counted and priced by <see cref="GadgetID.Item"/>.</summary>
public interface IGadgetAccount
{
    /// <summary>The backend has told balances or items anew.</summary>
    event Action? Changed;

    int Gold { get; }

    /// <summary>Asks the backend for the present balances.</summary>
    void Refresh();

    /// <summary>How many the player owns.</summary>
    int GetCount(GadgetID item);

    /// <summary>Uses up one that he owns; false when there is none.</summary>
    bool TryTake(GadgetID item);

    /// <summary>In gold; null when it isn't for sale.</summary>
    int? GetPrice(GadgetID item);
}
