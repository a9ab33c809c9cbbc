namespace Mercavia;

/// <summary>Where a booster comes from.</summary>
enum GadgetSource
{
    None,
    Free,
    Owned,
    Gold,
}

/// <summary>
/// The boosters that a player can still use. He gets the free ones first, then his own, and pays gold only when there are none. All buttons
/// of a window share these counts; the match counts what was used once the turn is decided.
/// </summary>
sealed class GadgetUses(IGadgetAccount? account, GadgetPurchaser purchaser, int free, int left)
{
    public int Free { get; private set; } = free;

    /// <summary>In this match, from whatever source.</summary>
    public int Left { get; private set; } = left;

    public GadgetSource GetSource(GadgetID item) =>
        Left <= 0 ? GadgetSource.None
        : Free > 0 ? GadgetSource.Free
        : CountOwned(item) > 0 ? GadgetSource.Owned
        : purchaser.CanPurchase(item) ? GadgetSource.Gold
        : GadgetSource.None;

    public int CountOwned(GadgetID item) => account?.GetCount(item) ?? 0;

    /// <summary>Uses one up and tells where it came from.</summary>
    public GadgetSource Use(GadgetID item)
    {
        var source = GetSource(item);
        bool isDone = source switch
        {
            GadgetSource.Free => true,
            GadgetSource.Owned => account!.TryTake(item),
            GadgetSource.Gold => purchaser.Purchase(item),
            _ => false,
        };
        if (!isDone)
            return GadgetSource.None;
        if (source == GadgetSource.Free)
            Free--;
        Left--;
        return source;
    }
}
