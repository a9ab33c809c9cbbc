namespace Mercavia;

/// <summary>The road from the start to the main menu.</summary>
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

    /// <summary>Everything that happens before the menu, one step after the other. A restart takes the same road again.</summary>
    public ICommand GetLoadingCommand() =>
        new SequenceCommand
        {
            new WaitForNetworkCommand(Context),
            Later("InitializeAdvertisement"),
            Later("InitializeNativeServices"),
            new CallMethodCommand(Context, "CheckIfServicesAreInited", () => _neededBeforeLogin.ForEach(lookup => lookup())),
            new LoginToServerCommand(Context),
            new RequestDefsCommand(Context).OnSuccess(TakeDefs),
            new CheckVersionCommand(Context, GameService.GetSocialType()),
            // A bet that an interrupted match left over comes back; nobody waits for it.
            new CallMethodCommand(Context, "CancelReadyToStart", () => GameService.ExecuteCloudScript(CloudScripts.CancelReadyToStartV2.MakeSeveralAttempts())),
            Later("RequestSelectedRegion"),
            new RunCloudScriptCommand(Context, CloudScripts.ConsumeRememberedSteamItems.MakeSeveralAttempts()),
            new RunCloudScriptCommand(Context, CloudScripts.GrantAllRemembered.MakeSeveralAttempts()),
            Later("InitializeGameServiceCatalog"),
            Later("InitializeLootboxes"),
            Later("InitializeUserInventory"),
            Later("InitializeCurrentItems"),
            Later("InitializeTournament"),
            new RunCloudScriptCommand(Context, CloudScripts.SendUnclaimedBattlePassRewards.MakeSeveralAttempts()),
            Later("InitializeInvestorPassManager"),
            Later("InitializeStoreLootboxesSchedule"),
        }.OnCurrentCommandDone((_, step) =>
        {
            Progress.SetProgress((step.Done + 1f) / step.Total);
            if (StepTexts.TryGetValue(step.Done, out var text))
                LoadingNotifier.Notify(text);
        });

    /// <summary>A step of a subsystem that is still to come: done at once. Whoever brings the subsystem puts the real step in its place.</summary>
    ICommand Later(string step) => new CallMethodCommand(Context, step, () => { });

    void TakeDefs(IReadOnlyDefs defs)
    {
        InitializeVoiceChat(defs);
        // A restart brings new definitions; the old notes must not go on beside the new ones.
        _onlineState?.Stop();
        _onlineState = new OnlineStateUtility(Context, defs.OnlineStateCheckInterval);
        _onlineState.StartTimer();
        SetModifications(defs.GameModifications);
        SetDailyPassLength(defs.DailyPassLength);
    }

    partial void InitializeVoiceChat(IReadOnlyDefs defs);

    /// <summary>In place of those of an earlier run of loading.</summary>
    partial void SetModifications(IReadOnlyList<Modification> modifications);

    partial void SetDailyPassLength(int days);

    void AfterLoad(SavedRoomData? savedRoom)
    {
        var road =
            savedRoom != null
                ? new SequenceCommand { Later("startup TryJoinByRoomData") }
                : new SequenceCommand { Later("ConnectToSettingsRegion"), ShowMainMenu() };
        road.Add(CloseConnecting());
        road.Add(Later("start listening to invites"));
        road.OnDone(() => Log.Info($"Ready {World.Clock.RealTime:0.00} s after the start")).Execute();
    }

    ICommand ShowConnecting() => new ShowWindowCommand<LogicAtomWindowLobby>(Context, LogicAtomWindowLobby.WndConnecting, LobbyUIManager);

    ICommand CloseConnecting() => new CloseWindowCommand<LogicAtomWindowLobby>(Context, LogicAtomWindowLobby.WndConnecting, LobbyUIManager);

    /// <summary>The menu, and then whatever has waited to be said there.</summary>
    ICommand ShowMainMenu() => new SequenceCommand { Later("ScreenManager.Initialize"), Later("ShowDailyBonus"), Later("RateGame"), new OfferCrashLogCommand(Context) };
}
