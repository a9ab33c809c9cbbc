namespace Mercavia;

/// <summary>Hands out boosters for something.</summary>
public interface IGadgetPurchaser
{
    /// <summary>How many are left; 0 where only gold counts.</summary>
    int Quantity { get; }

    bool CanPurchase(GadgetID item);

    /// <summary>False when nothing came of it.</summary>
    bool Purchase(GadgetID item);

    /// <summary>In gold; null when it isn't for sale.</summary>
    int? GetPrice(GadgetID item);
}
