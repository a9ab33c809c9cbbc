/*
 * Runs the tournament window: makes its view, subscribes to the managers behind it and passes
 * their state on until it closes. Tournament and price come from TournamentManager, the pass from
 * InvestorPassManager, the table from a request of its own. Initialize first shows what is already
 * known and then asks for fresher data, which arrives through the events. So the Show methods run
 * repeatedly and have to cope with a tournament that isn't known yet. Play checks status and
 * purse, asks the player where needed, and closes the window before the match starts.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>The week's tournament: what it is about, who leads, what the places bring, and the way to its matches.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndTournament)]
public sealed class TournamentLeaderboardController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    TournamentLeaderboardView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<TournamentLeaderboardView>(binder, WindowNames.UITournamentView, GUILayer.Windows);
        _view.Data.Follow(this);
        _view.ShowPrizes = ShowPrizes;
        _view.Offer.Follow(this, PlacingID.Tournament);
        _view.Roulette.Badge.Follow(WaitingThings.Behind(LogicAtomWindowLobby.WndTournamentRoulette));
        _view.InvestorPass.Badge.Follow(WaitingThings.Behind(LogicAtomWindowLobby.InvestorPass));

        // The manager outlives the window, so what is subscribed here is removed again at close;
        // otherwise it would go on drawing into a closed view.
        TournamentManager.AfterTournamentChanged += OnTournamentChanged;
        AtClose(() => TournamentManager.AfterTournamentChanged -= OnTournamentChanged);
        AtClose(TournamentRouletteManager.FollowTurns(next => TournamentLeaderboardView.ShowWait(_view.Roulette, TimeProvider, next)));
        TournamentManager.BetDataObtained += ShowExchange;
        AtClose(() => TournamentManager.BetDataObtained -= ShowExchange);
        InvestorPassManager.DataUpdated += ShowCups;
        AtClose(() => InvestorPassManager.DataUpdated -= ShowCups);

        // The events tell only of later changes, so what the managers already hold is drawn once
        // by hand.
        ShowTournament();
        ShowExchange();
        ShowCups();
        // Does nothing unless a tournament is active. Its answer raises BetDataObtained, which
        // brings ShowExchange up to date.
        TournamentManager.RequestBet();
        InvestorPassManager.Init();
        RequestPlayers();
        RealtimeMultiplayerBackend.StartMaintainConnectionRoutine();
        AtClose(RealtimeMultiplayerBackend.StopMaintainConnectionRoutine);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.TournamentInfoBtn, () =>
        {
            if (TournamentManager.Tournament is { } tournament)
                _view.ToggleDescription(tournament.DescriptionLocaleKey, Localization.GetRxLocale("events_txt_rules", Say(tournament)));
        });
        binder.BindAction(EventSource.TournamentReadyBtn, Play);
        binder.BindAction(EventSource.WndTournamentRoulette, () => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndTournamentRoulette));
        binder.BindAction(EventSource.WndTournamentShowInvestorPass, () => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.InvestorPass));
        binder.BindAction(EventSource.OpenExchangeWindow, OpenExchange);
    }

    /// <summary>When cups count twice, by the clock of this machine.</summary>
    static string Say(Tournament tournament) =>
        string.Join(
            "\n",
            tournament.Data.MultiplierDates.Select(period =>
                $"{Formatter.FormatMoment(period.StartDate.ToLocalTime())} – {Formatter.FormatTime(period.EndDate.ToLocalTime())}"
            )
        );

    void OpenExchange() => Visit(LogicAtomWindowLobby.WndExchange);

    /// <summary>
    /// A visit to the store or the exchange may change what the player can pay, so the bet is asked
    /// for again once that window has closed.
    /// </summary>
    void Visit(LogicAtomWindowLobby store) => LobbyUIManager.ShowWindow(store)?.OnAfterClosed(_ => TournamentManager.RequestBet());

    // Another week has another table.
    void OnTournamentChanged()
    {
        ShowTournament();
        ShowExchange();
        // The event follows each accepted answer, so the table is loaded again even if only the
        // status moved on.
        RequestPlayers();
    }

    void ShowTournament()
    {
        if (TournamentManager.Tournament is not { } tournament)
            return;
        this.ShowPrice(_view.Play, tournament.Price);
        // Comes after the price, because it decides whether that is seen: only while the
        // tournament is active.
        _view.ShowPlay(tournament, TimeProvider);
        ShowPrizes(_view.ChosenPlace);
    }

    void ShowPrizes(int place)
    {
        _view.ShowPlace(place, Describe(place));
        foreach (var tile in _view.Prizes)
            if (SkinIndicatorFactory.GetDefinition(tile.Thing!.Id) is { } thing)
                this.LookCloser(tile, thing);
    }

    /// <summary>Tickets are for the matches of a tournament that is on.</summary>
    void ShowExchange()
    {
        _view.Exchange.Object.Active = TournamentManager.Tournament is { ProgressStatus: TournamentStatus.Active };
        // Null means that chests are taken now and hides the countdown. Otherwise ShowWait counts
        // down to ExchangeEnd and clears itself, without a further event.
        TournamentLeaderboardView.ShowWait(
            _view.Exchange,
            TimeProvider,
            TournamentManager.CanExchange ? null : TournamentManager.ExchangeEnd
        );
    }

    void ShowCups()
    {
        // Without a pass this gives 0 of 0. A need of 0 becomes null, which the view takes for all
        // tiers reached.
        var (has, needs) = InvestorPassManager.Current?.GetWay() ?? (0, 0);
        _view.ShowPass(InvestorPassManager.Current != null, has, needs > 0 ? needs : null);
    }

    void RequestPlayers()
    {
        _view.Table.ShowLoading();
        new GetLeaderboardCommand(Context, MercaviaStatistics.TournamentPoints)
            .OnSuccess(WhileOpen<ILeaderboard>(board => _view.Table.Show(this, board, Formatter.FormatInt, Describe)))
            .OnFailure(WhileOpen<string>(_ => _view.Table.ShowFailure(RequestPlayers)))
            .Execute();
    }

    /// <summary>
    /// Empty while no tournament is known or when no prize row covers the place: with rows for 1 to
    /// 1 and 2 to 5, place 6 brings nothing.
    /// </summary>
    IReadOnlyList<Thing> Describe(int place) =>
        TournamentManager.Tournament?.GetPrizes(place) is { } prizes ? SkinIndicatorFactory.Describe(prizes) : [];

    /// <summary>
    /// Too little gold leads to the gold store, too little of another currency to the exchange.
    /// Enough gold still needs a yes, since it is spent at once; tickets or a price of 0 start
    /// directly. At 50 gold, a purse of 20 leads to the store and one of 80 to the question.
    /// </summary>
    void Play()
    {
        if (TournamentManager.Tournament is not { ProgressStatus: TournamentStatus.Active } tournament)
            return;
        var (currency, amount) = (tournament.Bet.Currency, tournament.Bet.Amount);
        var name = Localization.GetRxLocale(tournament.NameLocaleKey);
        bool isForGold = currency == VirtualCurrency.Gold.ID;
        if (!CurrencyDataProvider.CanSubtract(currency, amount))
            if (isForGold)
                LobbyUIManager.Ask(Emoji.Trophy, name, Locales.GameUI.EventsDlgCurrencyNotEnoughNs, () =>
                    Visit(LogicAtomWindowLobby.WndGoldStore)
                );
            else
                LobbyUIManager.Ask(Emoji.AdmissionTickets, name, Locales.GameUI.EventsDlgCurrencyNotEnough, OpenExchange);
        else if (isForGold && amount > 0)
            LobbyUIManager.Ask(
                new DialogData(Emoji.Trophy, name)
                    .WithDescription(Locales.GameUI.EventsDlgPlayConfirm(Formatter.FormatInt(amount)))
                    .InDoubt(),
                Start
            );
        else
            Start();

        // He may have come from another table, which goes with all that lies over it.
        void Start() =>
            ScreenManager.Leave(() =>
            {
                Close(WindowResult.Back);
                // Closed by Back it would lead to the menu.
                if (LobbyUIManager.OpenedWindows.Any(static window => window.TypeWindow.Is(WindowTraits.Lobby)))
                    StartupManager.LeaveRoom(Go);
                else
                    Go();
            });

        // Uses the tournament found when Play was pressed, even if the manager has moved on while
        // a dialog was open.
        void Go() => StartupManager.StartGameTournamentMode(tournament.TournamentId);
    }
}
