/*
 * Gives every entity short access to the services of the player's belongings. Most properties look
 * their service up in Context at each read and keep nothing, so the matching registration must
 * exist before the first use. The exclamation mark only quiets the compiler and checks nothing at
 * run time.
 */
namespace Mercavia;

/// <summary>What the player owns, and what the backend sells.</summary>
public partial class Entity
{
    public virtual IStore BackendStore => Context.Get<IStore>()!;

    public virtual ICatalogService CatalogService => Context.Get<ICatalogService>()!;

    public virtual IPlayerInventoryService PlayerInventoryService => Context.Get<IPlayerInventoryService>()!;

    /// <summary>
    /// This and ItemDataProvider go through the PlayerInventoryService property, not through
    /// Context, so a subclass that overrides that one changes all three.
    /// </summary>
    public virtual ICurrencyDataProvider CurrencyDataProvider => PlayerInventoryService;

    public virtual IItemsDataProvider ItemDataProvider => PlayerInventoryService;

    public virtual ICompositePlatformItemsProvider ItemPlatformAggregator => Context.Get<ICompositePlatformItemsProvider>()!;

    /// <summary>All that can lie in the player's inventory, by what it's called there.</summary>
    public virtual MappingDefinitionSet<IItemDefinition> Belongings => Context.Get<MappingDefinitionSet<IItemDefinition>>()!;

    public virtual IUserStatistics UserStatistics => Context.Get<IUserStatistics>()!;

    public virtual IChipStatisticManager ChipStatisticManager => Context.Get<IChipStatisticManager>()!;

    public virtual IBalanceHistoryProvider BalanceHistoryProvider => Context.Get<IBalanceHistoryProvider>()!;

    public virtual IItemRarityProvider ItemRarityProvider => Context.Get<IItemRarityProvider>()!;

    public virtual ISkinIndicatorCountCalculator SkinIndicatorCountCalculator => Context.Get<ISkinIndicatorCountCalculator>()!;
}
