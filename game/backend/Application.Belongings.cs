/*
 * Registers what the player owns and what the backend sells: store, catalog, inventory, resources,
 * statistics and the helpers that judge or count items. The inventory is the centre, since
 * currencies, items and one source of the aggregator all lead back to it. Services named in
 * NeedBeforeLogin are passed as lambdas, so they are looked up only when that lambda runs.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeBackendStore() => Context.AddSingle<IStore>(() => new PlayFabStore(Context));

    partial void InitializeCatalogService() => Context.AddSingle<ICatalogService>(() => new CatalogService(Context));

    partial void InitializePlayerInventoryService()
    {
        Context.AddSingle<IPlayerInventoryService>(() => new PlayerInventoryService(Context));
        // Both factories return the registered inventory service instead of building another, so
        // currencies, items and inventory share one state. The item provider has no name here,
        // which keeps it apart from the one registered as ActivatedSkinItemsProvider.
        Context.AddSingle<ICurrencyDataProvider>(() => PlayerInventoryService);
        Context.AddSingle<IItemsDataProvider>(() => PlayerInventoryService);
        Context.AddSingle(() =>
            new MappingDefinitionSet<IItemDefinition>(
                Context,
                [CharacterSet, DiceSet, LootboxSet, BoosterSet, MoneySkinsSet, BuildingsSkinsSet, Smiles3DSet, BackgroundSet, ItemsSet]
            )
        );
    }

    partial void InitializeItemPlatformAggregator() =>
        Context.AddSingle<ICompositePlatformItemsProvider>(() =>
        {
            var sources = new ItemPlatformAggregator(Context);
            // The sources are added in this order, activated skins before the inventory, while the
            // aggregator is being built, so nobody gets it half filled.
            sources.AddProvider(ActivatedSkinItemsProvider);
            sources.AddProvider(PlayerInventoryService);
            return sources;
        });

    partial void InitializeUserResources() => Context.AddSingle<IUserResources>(() => new UserResources(Context));

    partial void InitializeUserStatistics()
    {
        Context.AddSingle<IUserStatistics>(() => new UserStatistics(Context));
        NeedBeforeLogin(() => UserStatistics);
    }

    partial void InitializeChipStatisticManager()
    {
        Context.AddSingle<IChipStatisticManager>(() => new ChipStatisticManager(Context));
        NeedBeforeLogin(() => ChipStatisticManager);
    }

    partial void InitializeBalanceHistoryProvider() =>
        Context.AddSingle<IBalanceHistoryProvider>(() => new BalanceHistoryProvider(Context));

    partial void InitializeItemRarityProvider()
    {
        Context.AddSingle<IItemRarityProvider>(() => new ItemRarityProvider(Context));
        // The first tiles need its answer.
        NeedBeforeLogin(() => ItemRarityProvider);
    }

    partial void InitializeSkinIndicatorCountCalculator() =>
        Context.AddSingle<ISkinIndicatorCountCalculator>(() => new SkinIndicatorCountCalculator());

    partial void RequestUpdatedCurrencies() => PlayerInventoryService.RequestUpdatedData(null, null);

    partial void TellOfMishap()
    {
        Orders.TellOfUnheard();
        new ServerLosses(Context).Tell();
    }
}
