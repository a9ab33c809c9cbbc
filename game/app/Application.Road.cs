using System.Globalization;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Where the player goes: into the menu after the start, back into a match that was interrupted, and on after each match.</summary>
public sealed partial class Application
{
    Greetings? _greetings;

    void AfterLoad(SavedRoomData? savedRoom)
    {
        var road = new SequenceCommand();
        // Friends may wait for him.
        if (savedRoom == null && Context.Get<Launch>()?.Table == null && Variables.FriendsTable.Value is { Length: > 0 } table)
            Variables.SavedRoomData = savedRoom = SavedRoomData.Begin(UserInfo.MasterId, table) with { IsWaiting = true };
        StartupManager.ForgetFriends();
        if (savedRoom != null)
            road.Add(
                new CallMethodCommand(Context, "startup TryJoinByRoomData", () =>
                    new RunningMatch(Context) { IsStarting = true }.Find(savedRoom)
                )
            );
        else if (Context.Get<Launch>()?.Table is { } name)
            road.Add(new CallMethodCommand(Context, "StartupManager.MeetAt", () => StartupManager.MeetAt(name)));
        else
        {
            road.Add(ConnectToSettingsRegionCommand());
            road.Add(ShowMainMenuWithoutReconnecting());
            road.Add(CloseConnecting());
            road.Add(new CallMethodCommand(Context, "Launch.MenuReached", () => Context.Get<Launch>()?.MenuReached?.Invoke()));
            road.Add(FindRunningMatch());
        }
        road.Add(new CallMethodCommand(Context, "start listening to invites", () => StartListenToInvites()));
        road.Add(new CallMethodCommand(Context, "StartWatch.End", StartWatch.Of(World).End));
        road.Add(new CallMethodCommand(Context, "TellOfMishap", () => TellOfMishap()));
        road.OnDone(() => Log.Info($"Ready {World.Clock.RealTime:0.00} s after the start")).Execute();
        StartObserving();
        GameDays.Follow();
        RequestUpdatedCurrencies();
    }

    void OnGameStateNotificationReceived(GameState state)
    {
        bool begins = state is GameState.Start or GameState.Tutorial;
        UIRoot.SetBackgroundState(begins ? UIBackgroundState.InMatch : UIBackgroundState.MainMenu);
        if (begins)
            return;
        World.Drawing.ForgetScraps();
        if (state != GameState.RestartApplication)
            CancelTemporaryBackground();
        ReleaseMusicCollection();
        // What was asked at the table is over. What was said there stays until it's read.
        LobbyUIManager.EndQuestions();
        switch (state)
        {
            case GameState.Exit:
                RequestUpdatedCurrencies();
                FinishTutorial();
                ForgetSavedRoom(state);
                ShowMainMenuCommand().Execute();
                break;
            case GameState.Kicked:
                RequestUpdatedCurrencies();
                bool hasLostStake = Variables.SavedRoomData is { IsForChips: true, IsForHonour: false };
                ForgetSavedRoom(state);
                ShowMainMenuCommand().OnDone(() => ShowKickedMessage(hasLostStake)).Execute();
                break;
            case GameState.MainMenu:
                RequestUpdatedCurrencies();
                BackToScreens().Execute();
                break;
            case GameState.Disconnected:
                RequestUpdatedCurrencies();
                HandleDisconnected(() =>
                    LobbyUIManager.SomethingWentWrong(
                        Locales.GameUI.EndgamerequestTxtError,
                        hint: OwnServer == null ? Localization.GetRxLocale("endgamerequest_txt_missing") : null
                    )
                );
                break;
            case GameState.PlayerLeft:
                RequestUpdatedCurrencies();
                HandleDisconnected(() =>
                    LobbyUIManager.Tell(Emoji.Chair, Locales.GameUI.DialogTxtNobodyHeader, Locales.GameUI.LobbyTxtPlayerLeftError)
                );
                break;
            case GameState.BackToLeagueLobby:
                RequestUpdatedCurrencies();
                BackToScreens().OnDone(StartupManager.StartGameLeagueMode).Execute();
                break;
            case GameState.RestartApplication:
                Restart();
                break;
        }
    }

    /// <summary>An interrupted match takes its player back; without one he finds himself in the menu, and is told why.</summary>
    void HandleDisconnected(Action tell)
    {
        // He has been told already, and can only end the program.
        if (RealtimeMultiplayerBackend.IsClosed)
            return;
        if (Variables.SavedRoomData is { } room)
        {
            StartupManager.JoinRoom(room.RoomId);
            return;
        }
        Log.Error($"{nameof(Application)}.{nameof(HandleDisconnected)}. SavedRoomData is undefined");
        GameStateNotifier.Notify(GameState.MainMenu);
        tell();
        new RunningMatch(Context).Find();
        if (LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndTopPanel))
            LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndTopPanel).Visibility?.Show();
    }

    /// <summary>Takes the road from the start again, without a way back into a match.</summary>
    void Restart()
    {
        LobbyUIManager.CloseAllWindows();
        StartWatch.Of(World).Begin();
        new SequenceCommand
        {
            new CallMethodCommand(Context, "ResetScreenManager", ScreenManager.Reset),
            ShowConnecting(),
            GetLoadingCommand(),
            new CallMethodCommand(Context, "StartObserving", () => StartObserving()),
            new CallMethodCommand(Context, "GameDays.Follow", GameDays.Follow),
            ShowMainMenuCommand(),
            CloseConnecting(),
            FindRunningMatch(),
            new CallMethodCommand(Context, "StartWatch.End", StartWatch.Of(World).End),
        }.Execute();
    }

    CallMethodCommand FindRunningMatch() => new(Context, nameof(RunningMatch), () =>
        {
            new RunningMatch(Context) { IsStarting = true }.Find();
            new RunningMatch(Context).FindCounted();
            new JoinFailure(Context).TellOfMissed();
        });

    ICommand ShowConnecting() => new ShowWindowCommand<LogicAtomWindowLobby>(Context, LogicAtomWindowLobby.WndConnecting, LobbyUIManager);

    ICommand CloseConnecting() => new CloseWindowCommand<LogicAtomWindowLobby>(Context, LogicAtomWindowLobby.WndConnecting, LobbyUIManager);

    /// <summary>Nobody waits for it: the menu is there without company, too.</summary>
    ICommand ConnectToSettingsRegionCommand() =>
        new CallMethodCommand(Context, nameof(ConnectToSettingsRegionCommand), () =>
            PvpRegionSettingProvider.LoadSelectedPvpRegionSetting(region => RealtimeMultiplayerBackend.Connect(region.PhotonCode))
        );

    ICommand RecconectToSettingsRegionCommand() =>
        new SequenceCommand
        {
            new ShowSpinnerCommand(Context, SpinnerFlag.Reconnect),
            ConnectToSettingsRegionCommand(),
            new HideSpinnerCommand(Context, SpinnerFlag.Reconnect),
        };

    ICommand ShowMainMenuCommand() =>
        new SequenceCommand
        {
            new CallMethodCommand(Context, "RequestUpdatedData", () => RequestUpdatedCurrencies()),
            RecconectToSettingsRegionCommand(),
            ShowMainMenuWithoutReconnecting(),
        };

    /// <summary>The menu, and then whatever has waited to be said there. Only the player is waited for: the game goes on.</summary>
    ICommand ShowMainMenuWithoutReconnecting() =>
        new SequenceCommand
        {
            ShowScreens(restoreWindows: false),
            new CallMethodCommand(Context, nameof(Greetings), (_greetings ??= new Greetings(Context)).Begin),
        };

    /// <summary>The menu, with the windows that were open before the match. Who came there right from the start had none, and hasn't been greeted yet.</summary>
    ICommand BackToScreens() =>
        new SequenceCommand
        {
            RecconectToSettingsRegionCommand(),
            _greetings == null ? ShowMainMenuWithoutReconnecting() : ShowScreens(restoreWindows: true),
        };

    ICommand ShowScreens(bool restoreWindows) =>
        new CallMethodCommand(Context, "ScreenManager.Initialize", () => ScreenManager.Initialize(restoreWindows));

    void ForgetSavedRoom(GameState state)
    {
        Log.Info(
            $"setting Variables.SavedRoomData = null at {typeof(Application)}.InitializeGameStateNotifier.{nameof(OnGameStateNotificationReceived)}.ResetReconnectSettings; gameState: {state}"
        );
        Variables.SavedRoomData = null;
    }

    void ShowKickedMessage(bool hasLostStake) =>
        LobbyUIManager.Tell(
            Emoji.Robot,
            Locales.GameCommon.AfkTxtHeader,
            !hasLostStake ? Locales.GameCommon.AfkTxtNotice
                : StartupManager.HasEndedMatch ? Locales.GameUI.ReconnectTxtStakeLost
                : Locales.GameCommon.AfkTxtNoticeStake,
            // Friends who play for nothing still keep his seat.
            () => new RunningMatch(Context).Find()
        );

    void OnFocusChanged(object? sender, bool hasFocus)
    {
        Log.Info(
            string.Create(
                CultureInfo.InvariantCulture,
                $"App goes to {(hasFocus ? "foreground" : "background")}. Local time: {World.Time.GetLocalNow().DateTime}"
            )
        );
        // Only a player who is signed in has a line to the rooms.
        if (hasFocus && Context.Get<IGameService>()?.IsLoggedIn == true && RoomManagement.CurrentRoom is { } room)
            Log.Info($"Gamestate - {room.CurrentRoomState}, conneted - {Context.Get<RoomClient>()!.State}");
    }

    partial void StartListenToInvites();

    /// <summary>Says so when the backend has lost something.</summary>
    partial void TellOfMishap();

    /// <summary>Watches whether this is still the only device that plays with the account.</summary>
    partial void StartObserving();

    partial void RequestUpdatedCurrencies();

    /// <summary>Ends the background that a match had for itself.</summary>
    partial void CancelTemporaryBackground();

    /// <summary>Ends the music that a match had for itself.</summary>
    partial void ReleaseMusicCollection();

    partial void FinishTutorial();
}
