namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeBackendStore() => Context.AddSingle<IStore>(() => new PlayFabStore(Context));

    partial void InitializeCatalogService() => Context.AddSingle<ICatalogService>(() => new CatalogService(Context));

    partial void InitializePlayerInventoryService()
    {
        Context.AddSingle<IPlayerInventoryService>(() => new PlayerInventoryService(Context));
        Context.AddSingle<ICurrencyDataProvider>(() => PlayerInventoryService);
        Context.AddSingle<IItemsDataProvider>(() => PlayerInventoryService);
    }

    partial void InitializeItemPlatformAggregator() =>
        Context.AddSingle<ICompositePlatformItemsProvider>(() =>
        {
            var sources = new ItemPlatformAggregator(Context);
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

    partial void InitializeItemRarityProvider() => Context.AddSingle<IItemRarityProvider>(() => new ItemRarityProvider(Context));

    partial void InitializeSkinIndicatorCountCalculator() =>
        Context.AddSingle<ISkinIndicatorCountCalculator>(() => new SkinIndicatorCountCalculator());

    partial void RequestUpdatedCurrencies() => PlayerInventoryService.RequestUpdatedData(null, null);

    partial void TellOfMishap()
    {
        if (BackendAuth.LoginResult?.Mishap is not { } mishap)
            return;
        var dialog = new DialogData().WithButton(Locales.GameUI.GuiBtnOk, ButtonCommands.Close);
        LobbyUIManager.ShowWindow(
            LogicAtomWindowLobby.WndModalDialog,
            mishap.Copied is { } time
                ? dialog.WithDescription(Localization.GetRxLocale("accounts_txt_restored", time.ToLocalTime().ToString("g")))
                : dialog.WithDescription("accounts_txt_begun_anew")
        );
    }
}
