using Mercavia.Engine;

namespace Mercavia;

/// <summary>The lobby where a player waits for three others to play a match of the tournament with.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndTournamentMatch)]
public sealed class TournamentLobbyController(IContext context) : TableLobbyController<TournamentLobbyModel, TournamentLobbyView>(context)
{
    protected override TournamentLobbyModel CreateModel() => new(Context);

    protected override string GetViewAssetName => WindowNames.TournamentLobbyView;

    protected override void Open(IUIBinder binder, LobbyParams request)
    {
        base.Open(binder, request);
        var button = new TablePlayButtonPanelController(
            LobbyModel,
            () => TournamentManager.Tournament?.Price,
            binder,
            LobbyView.PlayButtonPanelPlaceholder,
            Context
        );
        TournamentManager.AfterTournamentChanged += OnTournamentChanged;
        AtClose(() => TournamentManager.AfterTournamentChanged -= OnTournamentChanged);
        CurrencyDataProvider.CurrencyDataUpdated += OnPurseChanged;
        AtClose(() => CurrencyDataProvider.CurrencyDataUpdated -= OnPurseChanged);
        Begin(binder, button);
    }

    protected override void ShowPlayers()
    {
        bool isPlaying = LobbyModel.IsPlay;
        // For a moment somebody who comes back may have two seats.
        RoomPlayerInfo[] seats = isPlaying
            ?
            [
                .. RoomSettings
                    .RoomPlayersSettings.RoomPlayerInfos.Where(seat => seat is { GameServiceId: not null, IsIntroduced: true })
                    .OrderBy(seat => seat.GameServiceId != UserInfo.MasterId)
                    .DistinctBy(seat => seat.GameServiceId),
            ]
            : [];
        foreach (var (i, card) in LobbyView.Seats.Index())
            if (i < seats.Length)
                card.Show(this, seats[i], RoomSettings.GetColor(seats[i].SlotIndex));
            else
                card.ShowFree(isPlaying);
        // At a table he wears the colour of his seat.
        var color =
            seats is [var own, ..] && own.GameServiceId == UserInfo.MasterId ? RoomSettings.GetColor(own.SlotIndex) : PlayerColor.Blue;
        LobbyView.ShowPlayer(this, RoomPlayerInfoProvider.GetPlayerInfo(RoomSettings.MyPlayerId, UserInfo.MasterId), color);
        LobbyView.ShowSelectPawnButtons(!isPlaying);
        LobbyView.ShowAdvice(LobbyModel.Advice);
    }

    protected override void OnInsufficientFunds() =>
        LobbyUIManager.Ask(Emoji.AdmissionTickets, Locales.GameCommon.TournamentTxtHeader, Locales.GameUI.EventsDlgCurrencyNotEnough, () =>
            LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndExchange)
        );

    /// <summary>Gold can be spent while he stands here, tickets can't. While he plays, the purse shows what is left beside his stake.</summary>
    void OnPurseChanged(object? sender, bool isUnconfirmed)
    {
        if (
            isUnconfirmed
            || LobbyModel.IsPlay
            || TournamentManager.Tournament?.Bet is not { } bet
            || bet.Currency != VirtualCurrency.Gold.ID
            || CurrencyDataProvider.CanSubtract(bet.Currency, bet.Amount)
        )
            return;
        // Closing asks for the purse once more.
        CurrencyDataProvider.CurrencyDataUpdated -= OnPurseChanged;
        LobbyUIManager.SomethingWentWrong();
        Close(WindowResult.Back);
    }

    /// <summary>Whoever still waits when the tournament ends plays no more. A match that has begun is played to its end.</summary>
    void OnTournamentChanged()
    {
        if (TournamentManager.Tournament is { ProgressStatus: TournamentStatus.Active } || StartupManager.IsBusy)
            return;
        Close(WindowResult.Back);
        LobbyUIManager.Tell(Emoji.ChequeredFlag, Locales.GameCommon.TournamentTxtHeader, Locales.GameUI.EventsDlgOver);
    }
}
