using Mercavia.Services;

namespace Mercavia;

/// <summary>Everything that happens between the start and the menu.</summary>
public sealed partial class Application
{
    /// <summary>Texts of the connecting window, by how many steps are done.</summary>
    static readonly Dictionary<int, LocaleKey> StepTexts = new()
    {
        [1] = "loading_txt_load",
        [3] = "loading_txt_shop",
        [6] = "loading_txt_profile",
        [9] = "loading_txt_tasks",
        [10] = "loading_txt_load",
        [11] = "loading_txt_load",
    };

    OnlineStateUtility? _onlineState;

    /// <summary>One step after the other. A restart takes the same road again.</summary>
    public ICommand GetLoadingCommand() =>
        new SequenceCommand
        {
            new WaitForNetworkCommand(Context),
            Idle("InitializeAdvertisementCommand"),
            Idle("InitializeNativeServicesCommand"),
            new CheckIfServicesAreInitedCommand(Context, _neededBeforeLogin),
            new LoginToServerCommand(Context),
            new RequestDefsCommand(Context).OnSuccess(TakeDefs),
            new CheckVersionCommand(Context, GameService.GetSocialType()),
            new CallMethodCommand(Context, "BetManager.CancelReadyToStart", BetManager.CancelReadyToStart),
            new CallMethodCommand(Context, "RequestSelectedRegionCommand", () => PvpRegionSettingProvider.LoadSelectedPvpRegionSetting()),
            // What a platform's store sold belongs to the first account of the machine.
            string.IsNullOrEmpty(Config.CustomID)
                ? new RunCloudScriptCommand(Context, CloudScripts.ConsumeRememberedSteamItems.MakeSeveralAttempts())
                : Idle("ConsumeRememberedSteamItemsCommand"),
            new RunCloudScriptCommand(Context, CloudScripts.GrantAllRemembered.MakeSeveralAttempts()),
            new InitializeGameServiceCatalogCommand(Context),
            new InitializeLootboxesCommand(Context, settings => SetLootboxSettings(settings)),
            new InitializeUserInventoryCommand(Context),
            new CallMethodCommand(Context, "InitializeCurrentItemsCommand", InitializeCurrentItems),
            Idle("InitializeTournamentCommand"),
            new RunCloudScriptCommand(
                Context,
                CloudScripts
                    .SendUnclaimedBattlePassRewards.MakeSeveralAttempts()
                    .OnSuccess(isSent =>
                    {
                        if (isSent)
                            MailboxManager.RequestMail();
                    })
            ),
            Idle("InitializeInvestorPassManagerCommand"),
            new InitializeStoreLootboxesScheduleCommand(Context, schedule => SetLootboxesSchedule(schedule)),
        }.OnCurrentCommandDone(
            (_, step) =>
            {
                Progress.SetProgress((step.Done + 1f) / step.Total);
                if (StepTexts.TryGetValue(step.Done, out var text))
                    LoadingNotifier.Notify(text);
            }
        );

    /// <summary>A step without work. It has its line in the log and its place in the bar.</summary>
    ICommand Idle(string step) => new CallMethodCommand(Context, step, () => { });

    void TakeDefs(IReadOnlyDefs defs)
    {
        InitializeVoiceChat(defs);
        // A restart brings new definitions; the old notes must not go on beside the new ones.
        _onlineState?.Stop();
        _onlineState = new OnlineStateUtility(Context, defs.OnlineStateCheckInterval);
        _onlineState.StartTimer();
        SetDailyPassLength(defs.DailyPassLength);
        FollowPace(defs);
    }

    /// <summary>Also runs after a restart: what is there already stays.</summary>
    partial void InitializeVoiceChat(IReadOnlyDefs defs);

    /// <summary>The game goes by as fast as the matches on its server.</summary>
    partial void FollowPace(IReadOnlyDefs defs);

    partial void SetDailyPassLength(int days);

    partial void SetLootboxSettings(IReadOnlyDictionary<string, LootboxSettings> settings);

    partial void SetLootboxesSchedule(StoreLootboxesSchedule? schedule);
}
