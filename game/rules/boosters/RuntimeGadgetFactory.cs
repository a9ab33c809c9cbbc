namespace Mercavia;

/// <summary>
/// Makes the boosters behind the buttons of one window. They share what is free and how many the match allows, so that no two of them give
/// the same one.
/// </summary>
public sealed class RuntimeGadgetFactory
{
    readonly IGadgetAccount? _account;
    readonly List<IGadgetPurchaser> _free = [];
    readonly IGadgetPurchaser _gold;
    readonly GadgetUsageCounter _counter;

    /// <param name="league">Null outside leagues.</param>
    public RuntimeGadgetFactory(
        IGadgetAccount? account,
        IGadgetPurchaser gold,
        GadgetsCountDefinition? league,
        GadgetUsageCounter counter,
        Player player
    )
    {
        (_account, _gold, _counter) = (account, gold, counter);
        if (league != null)
            _free.Add(new FreeGadgetsPurchaser(player, league));
        _free.Add(new ExtraGadgetsPurchaser(player.ExtraGadgets));
    }

    /// <summary>What is free comes first, then his own, then gold.</summary>
    public IGadget Create(GadgetID item) =>
        new LimitedByRulesGadgets(
            new CompositeGadgets([
                .. _free.Select(purchaser => new PurchaseableGadgets(purchaser, item)),
                new LimitedSupplyGadgets(_account, item),
                new PurchaseableGadgets(_gold, item),
            ]),
            _counter
        );
}
