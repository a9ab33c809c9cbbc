/*
 * Connects events of the game's managers to the analytics modules, translating their arguments
 * into what a module expects. Begin makes the subscriptions; from then on the handlers filter what
 * they hear and pass on the rest. Most reports go through AnalyticsManager and so obey
 * Config.Analytics, but real-money purchases go directly to the service and the daily bonus
 * through IAnalyticsLegacy, both regardless of that setting. Two keys in the saved data keep the
 * gamepad events from being repeated in later runs.
 */
using System.Globalization;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Listens to the game and tells the analytics, so that hardly any feature has to think of them.</summary>
sealed class AnalyticsWatch(IContext context) : Entity(context)
{
    /// <summary>
    /// Names of keys in the player's saved data. They must stay as they are spelt, or players who
    /// were already counted would be counted again.
    /// </summary>
    const string GamepadKnown = "FirstSetGamepadInput",
        GamepadLiked = "FirstChekGamepadUsed";

    /// <summary>Seconds after which somebody plays with a pad and doesn't only try it.</summary>
    const float Habit = 600;

    /// <summary>
    /// The countdown to GamepadLiked. Once set it is never cleared, not even when stopped, so there
    /// is at most one in a run.
    /// </summary>
    Routine? _habit;

    IAnalyticsManager Analytics => AnalyticsManager!;

    /// <summary>
    /// Call it once, after AnalyticsManager has been set: a second call would double every report,
    /// and the GameStarted lines read the modules right here rather than when the event comes.
    /// </summary>
    public void Begin()
    {
        BetManager.BetConfirmed += stake => Tell(Analytics.BetModule.OnBetConfirmed, stake);
        BetManager.BetReturned += stake => Tell(Analytics.BetModule.OnBetReturned, stake);
        StartupManager.GameStarted += Analytics.SkinModule.OnGameStarted;
        StartupManager.GameStarted += Analytics.GameplayModule.OnGameStarted;
        StartupManager.GameplayCreated += FollowBoosters;
        ShopService.Purchased += OnPurchased;
        PrizeCardManager.CardExchanged += (_, prizes) => TellOfChests(prizes.Keys, LootboxOrigin.DailyTasks);
        MailboxManager.ItemsExchangeFinished += (_, letter) => TellOfChests(letter.Items.Keys, LootboxOrigin.Tournament);
        // All three wheels report the same origin, so the events don't tell them apart.
        foreach (var wheel in (IRouletteManagerBase[])[FortuneRouletteManager, TournamentRouletteManager, CapitalistRouletteManager])
            wheel.Won += prizes => TellOfChests(prizes.Select(prize => prize.Type), LootboxOrigin.FortuneRoulette);
        LobbyUIManager.WindowOpened += OnWindowOpened;
        LobbyUIManager.EventFromEventSource += OnPressed;
        InputModule.StateChangeEvent += OnInputChanged;
    }

    void Tell(Action<Bet, string?> tell, GameInfo? stake)
    {
        // A tournament match hands over an id that isn't null even when no tournament is known,
        // because null tells the module that the match belongs to none and silences it.
        if (stake?.Bet is { } bet)
            tell(bet, stake.GameSettings?.ModeTournament == true ? TournamentManager.Tournament?.TournamentId ?? "" : null);
    }

    void FollowBoosters()
    {
        var match = StartupManager.GamePlayManager!;
        var purchaser = match.GadgetsManager.Purchaser;
        // One purchase during a match yields two events: one with the settings of the match, if
        // the booster has a name there, and the general one that store purchases send too. A
        // missing price counts as 0.
        purchaser.Purchased += booster =>
        {
            int price = purchaser.GetPrice(booster) ?? 0;
            Analytics.GadgetModule.GadgetPurchase(booster, price, match.RoomSettings.GameModeSettings);
            Analytics.GadgetModule.GadgetPurchased($"{booster}", price);
        };
    }

    void OnPurchased(IPurchasable purchase)
    {
        if (purchase is not IProduct product)
            return;
        // Products without a price are treated like those for real money. The price is divided by
        // 100, so 499 is sent as "4.99", with a point in every culture.
        if (product.Price is not { } price || price.Currency == VirtualCurrency.RealMoney)
        {
            Context
                .Get<IAnalyticsService>()
                ?.SendCustomEvent(
                    "transaction",
                    new Dictionary<string, object>
                    {
                        ["product_id"] = product.Id,
                        ["amount"] = ((product.Price?.Value ?? 0) / 100m).ToString(CultureInfo.InvariantCulture),
                        ["currency"] = "USD",
                    }
                );
            return;
        }
        // Boosters come first: a product that holds both boosters and emoji is told only as
        // boosters, and one that holds neither isn't told at all.
        if (product.Contents.Keys.Any(item => BoosterSet.GetDefinition(item) != null))
            Analytics.GadgetModule.GadgetPurchased(product.Id, (int)price.Value);
        else if (product.Contents.Keys.Any(item => Enum.TryParse<Smile>(item, ignoreCase: true, out _)))
            Analytics.EmotionsModule.AddedEmotion(product.Id, (int)price.Value);
    }

    void TellOfChests(IEnumerable<string> prizes, LootboxOrigin origin)
    {
        // Prizes that aren't chests turn into null in the cast, and Obtained ignores them.
        foreach (string prize in prizes)
            Analytics.LootboxModule.Obtained(SkinIndicatorFactory.GetDefinition(prize) as LootboxDefinition, origin);
    }

    void OnWindowOpened(IWindow<LogicAtomWindowLobby> window)
    {
        if (window.TypeWindow != LogicAtomWindowLobby.WndDailyBonus || DailyBonusManager.Rewards is not { } bonus)
            return;
        // Day counts from one and the list from zero, so day 1 reads entry 0. This happens when
        // the window opens, with one event for each chips prize of the day.
        foreach (var prize in bonus.Progression[DailyBonusManager.Day - 1].Where(prize => prize.Type == VirtualCurrenciesDefinition.Chips))
            Context.Get<IAnalyticsLegacy>()!.SendAnalytics(AnalyticsLegacy.WindowDailyBonusChipsGet, prize.Value);
    }

    void OnPressed(EventSource control, string id)
    {
        if (control == EventSource.WndDummyNoBetPanelTableIdButton && StartupManager.CurrentRoomSettings is { } room)
            Analytics.LobbyModule.CopiedIdLobby(GuidRoomUniqueDataProvider.GetRoomType(room.GameModeSettings));
    }

    void OnInputChanged(InputType type)
    {
        // Any type but Standart counts as a gamepad. Going back after 300 of the 600 seconds ends
        // the countdown without an event, and the stopped routine left in _habit keeps ??= below
        // from starting another.
        if (type == InputType.Standart)
        {
            _habit?.Stop();
            return;
        }
        if (!DataSaver.HasKey(GamepadKnown))
        {
            Remember(GamepadKnown);
            Analytics.InputModule.OnGamepadActivated();
        }
        // Whoever puts it down once in a run isn't asked again in that run.
        if (!DataSaver.HasKey(GamepadLiked))
            _habit ??= CoroutineManager.WaitForSeconds(Habit, () =>
            {
                Remember(GamepadLiked);
                Analytics.InputModule.OnGamepadUsedTimerFinished();
            });
    }

    static void Remember(string key)
    {
        // Only the presence of the key is ever asked for, not its value.
        DataSaver.SetString(key, "");
        DataSaver.Save();
    }
}
