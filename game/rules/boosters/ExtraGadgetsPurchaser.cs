namespace Mercavia;

/// <summary>Gives boosters for nothing, as many as a player has earned in the match.</summary>
public class ExtraGadgetsPurchaser(int count) : IGadgetPurchaser
{
    public int Quantity { get; private set; } = count;

    public bool CanPurchase(GadgetID item) => Quantity > 0;

    public bool Purchase(GadgetID item)
    {
        if (!CanPurchase(item))
            return false;
        Quantity--;
        return true;
    }

    public int? GetPrice(GadgetID item) => 0;
}
