namespace Mercavia;

/// <summary>Gives boosters to try things out with: there are always as many, and none costs anything.</summary>
public sealed class TrialGadgetsPurchaser : IGadgetPurchaser
{
    /// <summary>What lies there of each kind.</summary>
    public const int Count = 3;

    public int Quantity => Count;

    public bool CanPurchase(GadgetID item) => true;

    public bool Purchase(GadgetID item) => true;

    public int? GetPrice(GadgetID item) => 0;
}
