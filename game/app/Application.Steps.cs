/*
 * Fixes the order in which the game's services are registered and its first controllers start.
 * RegisterServices calls one step after another, and the partial declarations let it name steps
 * whose bodies stand elsewhere. The steps return nothing: what they share goes through Context and
 * the members of Application. A step that uses a service at once must therefore come after the one
 * that registers it, while a lambda handed to Context may name services registered later, if
 * nobody asks for it too soon. Restart doesn't come through here; it begins again at
 * GetLoadingCommand.
 */
namespace Mercavia;

/// <summary>
/// The registration steps of the game, in the order in which they run. Each subsystem writes the bodies of its own steps in a file of its
/// folder; a step without a body vanishes.
/// </summary>
public sealed partial class Application
{
    /// <summary>
    /// A new step needs a call at its place here, a declaration below and a body. Only the place of
    /// the call counts; the order of the declarations changes nothing. A body whose name or
    /// parameters fit no declaration doesn't compile, but a forgotten body gives no error: its call
    /// is dropped, together with its arguments, and the lack shows only when someone needs the
    /// service.
    /// </summary>
    void RegisterServices()
    {
        // Stands first because it also subscribes to backend errors: a ban or a timeout that is
        // reported during a later step already finds its handler.
        InitializeErrorHandlers();
        InitializeVersionProvider();
        InitializeTimeProvider();
        // The lambda registered here subscribes to StartMatchNotifier, whose own step comes three
        // calls later. A step placed between them must not ask for the game state notifier, or the
        // lambda would run too early.
        InitializeGameStateNotifier();
        InitializeLoadingNotifier();
        InitializeLobbyBlockedNotifier();
        InitializeStartMatchNotifier();
        InitializeCoroutineManager();
        InitializeNativeNetworkAccessor();
        InitializeCalendar();
        InitializeInvestorPassManager();
        InitializeAudioManager();
        InitializeBetChecker();
        InitializeBetGroupController();
        InitializeGameService();
        InitializeItemsDefinition();
        InitializeGameLoop();
        // Has to stay above CreateResolutionController, which passes Variables on at once instead
        // of from a lambda.
        InitializeVariables();
        InitializeResourceManager();
        InitializeRealtimeMultiplayerBackend();
        InitializeSelectedPhotonRegionProvider();
        InitializeChipStatisticManager();
        InitializeBetManager();
        // GetLoadingCommand moves Progress after each loading step and sends texts through
        // LoadingNotifier after some of them, so the steps for both must have run before the
        // loading begins.
        InitializeProgress();
        InitializeCameraService();
        InitializeUIRoot();
        InitializeInputModule();
        InitializeUILayersNavigation();
        InitializeTimerManager();
        InitializeTextureCache();
        InitializeExternalTextureProvider();
        InitializeScreenManager();
        InitializeGafManager();
        InitializeStartMatchTimerHandler();
        InitializeWindowAggregator();
        // GameDays is set going later: AfterLoad calls Follow once the loading is done, and
        // Restart calls it again.
        InitializeGameDays();
        InitializeDailyBonusManager();
        InitializeLobbyUIManager();
        InitializeTutorialManager();
        InitializeItemDataProvider();
        InitializeItemPlatformAggregator();
        InitializeSets();
        InitializeReportSystem();
        InitializeDiceDataProvider();
        InitializeSmile3DDataProvider();
        InitializeMapDataProvider();
        InitializeMapPresetDataProvider();
        InitializeBackgroundDataProvider();
        InitializeBuildingsSkinsDataProvider();
        InitializeMoneySkinsDataProvider();
        InitializePlayerPropertyProvider();
        InitializeCharactersDataProvider();
        InitializeRewardsDisplayer();
        InitializeCharacterDefinitionProvider();
        InitializeAnalyticsManager();
        InitializeIconIdProviders();
        InitializeCharactersViewProvider();
        InitializePlayerAttributeProvider();
        // OnGameStateNotificationReceived works with UIRoot, LobbyUIManager and StartupManager, so
        // a state that ends a match should not be announced before the steps for all three have
        // run.
        InitializeStartupManager();
        InitializeLootboxesManager();
        InitializeAchievementManager();
        InitializeFriendsHelper();
        InitializeFriendManager();
        InitializeSkinIndicatorFactory();
        InitializeBoosterDefinitionsProvider();
        InitializeRedirectLink();
        InitializeLeaderboardService();
        InitializeTournamentManager();
        InitializeTournamentMapsProvider();
        InitializePrizeCardManager();
        InitializeDailyTaskManager();
        InitializeLeaguesService();
        InitializeDailyRewardsManager();
        InitializeGoldPassManager();
        // The same step runs twice, so whatever its body registers must be told apart by the key.
        InitializeRouletteManager("Fortune", true);
        InitializeRouletteManager("Tournament", true);
        InitializeCapitalistRouletteManager("Capitalist");
        InitializePlayerProfileService();
        InitializeOpenIdProviders();
        InitializeAccountManagement();
        InitializeBackendExceptionHandler();
        InitializeBackendLinkCode();
        InitializeBackendUser();
        InitializeCatalogService();
        InitializeBackendStore();
        InitializeNotificationManager();
        InitializeShopService();
        InitializePlayerInventoryService();
        InitializeAccountLinkCodeGenerator();
        // The lambda behind this step loads the config through ResourceManager, as the one for the
        // music does, so neither may be asked for before InitializeResourceManager has run.
        InitializeGameConfig();
        InitializeCardsCatalog();
        InitializeGadgetAccount();
        InitializeCellViewProvider();
        InitializeUserStatistics();
        InitializeUserInfo();
        InitializeUserResources();
        InitializeFastReconnector();
        InitializeRoomManagement();
        InitializeGameplayMessaging();
        InitializeLeagueManager();
        // Belongs above RefreshGeoLocation, the last call, which uses Geolocation at once.
        InitializeGeolocation();
        InitializeRandomizer();
        InitializeSelectedCharactersProvider();
        InitializeSelectedDiceProvider();
        InitializeSelectedSmile3DProvider();
        InitializeSelectedMapProvider();
        InitializeSelectedBackgroundProvider();
        InitializeSelectedBuildingsSkinsProvider();
        InitializeSelectedMoneySkinsProvider();
        InitializeSelectedMapPresetProvider();
        InitializeRoomInvitationFactory();
        InitializeMusicProvider();
        InitializeItemDefinitionsProvider();
        // Must stay above InitializeFirebase, which fetches the ICrashlyticsLogger at once when
        // Context has an EventsFile. If the logger weren't registered by then, the start would end
        // there with a NullReferenceException.
        InitializeCrashlytics();
        InitializeFirebase();
        InitializeInvitesHandler();
        InitializeBlockPlayersService();
        InitializePermissionsChecker();
        InitializeMultiplayerPermissionsValidator();
        InitializeOffersService();
        InitializeUserGeneratedContentProvider();
        InitializeUserMapManager();
        InitializeBalanceHistoryProvider();
        InitializeItemRarityProvider();
        InitializeUserMapBroadcaster();
        InitializeShareService();
        InitializeVideoAdsHelper();
        InitializeVideoAdsProvider();
        InitializePromocodeManager();
        InitializeSkinIndicatorCountCalculator();
        InitializeSessionObserver();
        InitializeMultiplayerObserver();
        InitializeAccountRemovalProvider();
        // This step and the next build scene objects on the spot instead of registering a service.
        InitializeAdvancedFPSCounter();
        InitializeIngameDebugConsole();
        InitializeCheats();
        // From here on things are started, not registered. The controllers come after the
        // registrations so that what they take from the context is already there.
        CreateFrameRateController();
        CreateResolutionController();
        CreateVSyncController();
        // The second audio step. It can count on everything that was registered since
        // InitializeAudioManager near the top.
        LateInitAudioManager();
        RefreshGeoLocation();
    }

    /// <summary>
    /// A step may lack a body only because its declaration returns nothing, has no out parameter
    /// and names no accessibility. With a return type or a word such as private, C# would demand a
    /// body.
    /// </summary>
    partial void InitializeErrorHandlers();

    partial void InitializeVersionProvider();

    partial void InitializeTimeProvider();

    partial void InitializeGameStateNotifier();

    partial void InitializeLoadingNotifier();

    partial void InitializeLobbyBlockedNotifier();

    partial void InitializeStartMatchNotifier();

    partial void InitializeCoroutineManager();

    partial void InitializeNativeNetworkAccessor();

    partial void InitializeCalendar();

    partial void InitializeInvestorPassManager();

    partial void InitializeAudioManager();

    partial void InitializeBetChecker();

    partial void InitializeBetGroupController();

    partial void InitializeGameService();

    partial void InitializeItemsDefinition();

    partial void InitializeGameLoop();

    partial void InitializeVariables();

    partial void InitializeResourceManager();

    partial void InitializeRealtimeMultiplayerBackend();

    partial void InitializeSelectedPhotonRegionProvider();

    partial void InitializeChipStatisticManager();

    partial void InitializeBetManager();

    partial void InitializeProgress();

    partial void InitializeCameraService();

    partial void InitializeUIRoot();

    partial void InitializeInputModule();

    partial void InitializeUILayersNavigation();

    partial void InitializeTimerManager();

    partial void InitializeTextureCache();

    partial void InitializeExternalTextureProvider();

    partial void InitializeScreenManager();

    partial void InitializeGafManager();

    partial void InitializeStartMatchTimerHandler();

    partial void InitializeWindowAggregator();

    partial void InitializeGameDays();

    partial void InitializeDailyBonusManager();

    partial void InitializeLobbyUIManager();

    partial void InitializeTutorialManager();

    partial void InitializeItemDataProvider();

    partial void InitializeItemPlatformAggregator();

    partial void InitializeSets();

    partial void InitializeReportSystem();

    partial void InitializeDiceDataProvider();

    partial void InitializeSmile3DDataProvider();

    partial void InitializeMapDataProvider();

    partial void InitializeMapPresetDataProvider();

    partial void InitializeBackgroundDataProvider();

    partial void InitializeBuildingsSkinsDataProvider();

    partial void InitializeMoneySkinsDataProvider();

    partial void InitializePlayerPropertyProvider();

    partial void InitializeCharactersDataProvider();

    partial void InitializeRewardsDisplayer();

    partial void InitializeCharacterDefinitionProvider();

    partial void InitializeAnalyticsManager();

    partial void InitializeIconIdProviders();

    partial void InitializeCharactersViewProvider();

    partial void InitializePlayerAttributeProvider();

    partial void InitializeStartupManager();

    partial void InitializeLootboxesManager();

    partial void InitializeAchievementManager();

    partial void InitializeFriendsHelper();

    partial void InitializeFriendManager();

    partial void InitializeSkinIndicatorFactory();

    partial void InitializeBoosterDefinitionsProvider();

    partial void InitializeRedirectLink();

    partial void InitializeLeaderboardService();

    partial void InitializeTournamentManager();

    partial void InitializeTournamentMapsProvider();

    partial void InitializePrizeCardManager();

    partial void InitializeDailyTaskManager();

    partial void InitializeLeaguesService();

    partial void InitializeDailyRewardsManager();

    partial void InitializeGoldPassManager();

    /// <summary>
    /// Both calls pass true for isRemoteTicketCount; they differ only in the key.
    /// </summary>
    partial void InitializeRouletteManager(string rouletteKey, bool isRemoteTicketCount);

    /// <summary>
    /// Takes the key alone, so unlike InitializeRouletteManager it leaves the caller no choice
    /// about the ticket count.
    /// </summary>
    partial void InitializeCapitalistRouletteManager(string rouletteKey);

    partial void InitializePlayerProfileService();

    partial void InitializeOpenIdProviders();

    partial void InitializeAccountManagement();

    partial void InitializeBackendExceptionHandler();

    partial void InitializeBackendLinkCode();

    partial void InitializeBackendUser();

    partial void InitializeCatalogService();

    partial void InitializeBackendStore();

    partial void InitializeNotificationManager();

    partial void InitializeShopService();

    partial void InitializePlayerInventoryService();

    partial void InitializeAccountLinkCodeGenerator();

    partial void InitializeGameConfig();

    partial void InitializeCardsCatalog();

    partial void InitializeGadgetAccount();

    partial void InitializeCellViewProvider();

    partial void InitializeUserStatistics();

    partial void InitializeUserInfo();

    partial void InitializeUserResources();

    partial void InitializeFastReconnector();

    partial void InitializeRoomManagement();

    partial void InitializeGameplayMessaging();

    partial void InitializeLeagueManager();

    partial void InitializeGeolocation();

    partial void InitializeRandomizer();

    partial void InitializeSelectedCharactersProvider();

    partial void InitializeSelectedDiceProvider();

    partial void InitializeSelectedSmile3DProvider();

    partial void InitializeSelectedMapProvider();

    partial void InitializeSelectedBackgroundProvider();

    partial void InitializeSelectedBuildingsSkinsProvider();

    partial void InitializeSelectedMoneySkinsProvider();

    partial void InitializeSelectedMapPresetProvider();

    partial void InitializeRoomInvitationFactory();

    partial void InitializeMusicProvider();

    partial void InitializeItemDefinitionsProvider();

    partial void InitializeCrashlytics();

    /// <summary>
    /// The body doesn't only register: it runs InitializeFirebaseCommand before it returns, with or
    /// without an EventsFile.
    /// </summary>
    partial void InitializeFirebase();

    partial void InitializeInvitesHandler();

    partial void InitializeBlockPlayersService();

    partial void InitializePermissionsChecker();

    partial void InitializeMultiplayerPermissionsValidator();

    partial void InitializeOffersService();

    partial void InitializeUserGeneratedContentProvider();

    partial void InitializeUserMapManager();

    partial void InitializeBalanceHistoryProvider();

    partial void InitializeItemRarityProvider();

    partial void InitializeUserMapBroadcaster();

    partial void InitializeShareService();

    partial void InitializeVideoAdsHelper();

    partial void InitializeVideoAdsProvider();

    partial void InitializePromocodeManager();

    partial void InitializeSkinIndicatorCountCalculator();

    partial void InitializeSessionObserver();

    partial void InitializeMultiplayerObserver();

    partial void InitializeAccountRemovalProvider();

    /// <summary>
    /// Does nothing unless Config.AdvancedFPSCounter is set; the debug console has a switch of its
    /// own, so either can be shown without the other.
    /// </summary>
    partial void InitializeAdvancedFPSCounter();

    partial void InitializeIngameDebugConsole();

    partial void InitializeCheats();

    partial void CreateFrameRateController();

    /// <summary>
    /// Needs a Launch in Context, since the body reads KeepsWindow without a null check. When
    /// KeepsWindow is true, no controller is created.
    /// </summary>
    partial void CreateResolutionController();

    partial void CreateVSyncController();

    partial void LateInitAudioManager();

    /// <summary>
    /// Nothing in the start hangs on the result: success and failure each just write a line to the
    /// log.
    /// </summary>
    partial void RefreshGeoLocation();
}
