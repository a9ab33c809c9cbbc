namespace Mercavia;

/// <summary>A booster's button in a window, as its <see cref="GadgetController"/> sets it.</summary>
public interface IGadgetButton
{
    bool IsInteractive { get; set; }

    /// <summary>The match allows no more boosters. Who presses the button then is told so.</summary>
    bool IsSpent { get; set; }

    /// <summary>Shows or hides the button with all that belongs to it.</summary>
    void ShowGadget(bool isShown);

    /// <summary>How many there are, in place of a price.</summary>
    void SetQuantity(int quantity);

    /// <summary>In gold, in place of a quantity.</summary>
    void SetPrice(int price);

    void ShowTooltip(bool isShown);

    /// <summary>How far the button is filled. Only a part shows: neither 0 nor 1 does.</summary>
    void SetupProgressImage(float progress);
}
