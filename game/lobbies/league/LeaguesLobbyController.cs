/*
 * Ties the choice of a league, its leaderboard and the play button to the model that looks for a
 * rival. Open creates the three panels and subscribes to the chosen league, which then flows to
 * the model, the duel and the leaderboard. ShowPlayers draws the state of the search from the
 * model and the room's seats: choosing, waiting, or facing a rival. It works everything out anew,
 * so it can be called after any change.
 */
using R3;

namespace Mercavia;

/// <summary>The lobby of the leagues, where a player chooses one and finds a rival there.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndLeaguesLobby)]
public sealed class LeaguesLobbyController(IContext context) : TableLobbyController<LeagueSoloLobbyModel, LeaguesLobbyView>(context)
{
    protected override LeagueSoloLobbyModel CreateModel() => new(Context);

    protected override string GetViewAssetName => WindowNames.LeaguesLobbyView;

    protected override void Open(IUIBinder binder, LobbyParams request)
    {
        base.Open(binder, request);
        var leagues = new LeaguesController(binder, LobbyView.LeaguesPlaceHolder, Context);
        // A panel listens from Show until Hide, so each one is hidden when the lobby closes.
        AtClose(leagues.Hide);
        leagues.Show();
        var table = new LeaguesLeaderboardController(binder, LobbyView.LeaderboardPlaceholder, Context);
        AtClose(table.Hide);
        table.Show();
        // The price is a function because the league can change later; the button asks for it at
        // each change of state.
        var button = new TablePlayButtonPanelController(
            LobbyModel,
            () => leagues.League.CurrentValue is { } league ? new Price(VirtualCurrency.Chips.ID, league.Bet) : null,
            binder,
            LobbyView.PlayButtonPanelPlaceholder,
            Context
        );
        // The current league arrives at once on subscribing, so the leaderboard and the button
        // must have been created before. The subscription ends with the lobby.
        AtClose(
            leagues.League.Subscribe(league =>
            {
                // Null is passed on as well, since without a league the model can't pay. The views
                // below keep the last league they had.
                LobbyModel.SetLeague(league);
                if (league == null)
                    return;
                LobbyView.Duel.ShowLeague(league, LeagueViewData.Get(league.ID).NameLocaleKey);
                table.ShowLeaderboardTable(league);
                // The table's rows are nearer to it.
                button.View.Lead(Direction.Up, leagues.View.Way);
                LobbyView.LeadUp(leagues.View.Way);
            })
        );
        Begin(binder, button);
        UIRoot.SetBackgroundState(UIBackgroundState.InLeaguesLobby);
    }

    protected override void ShowPlayers()
    {
        var player = RoomPlayerInfoProvider.GetPlayerInfo(RoomSettings.MyPlayerId, UserInfo.MasterId);
        LobbyView.ShowPlayer(this, player);
        LobbyView.ShowSearch(LobbyModel.IsPlay);
        // The duel is cleared while it is out of sight, so that the next search doesn't open on
        // the last rival.
        if (!LobbyModel.IsPlay)
        {
            LobbyView.Duel.Portal.Hide();
            LobbyView.Duel.ShowSearch(Locales.GameUI.LobbyTxtWaiting);
            return;
        }
        // Whoever may still come can bring his stake.
        LobbyView.Duel.ShowPrize(LobbyModel.Prize.Most);
        var seats = RoomSettings.RoomPlayersSettings.RoomPlayerInfos;
        // Until the room lists him among its seats, he is shown from his own profile.
        ShowPlayer(seats.FirstOrDefault(seat => seat.GameServiceId == UserInfo.MasterId) ?? player);
        // Seats without an id are passed over; otherwise one of them would be taken for the rival.
        if (seats.FirstOrDefault(seat => seat.GameServiceId != null && seat.GameServiceId != UserInfo.MasterId) is not { } rival)
        {
            LobbyView.Duel.ShowSearch(LobbyModel.SearchNote);
            // Also covers a rival who has left: the portal drops his pawn and searches again.
            LobbyView.Duel.Portal.Show();
            return;
        }
        // One colour for his plate and his pawn, taken from his seat.
        var color = RoomSettings.GetColor(rival.SlotIndex);
        LobbyView.Duel.ShowRival(this, rival, color, LobbyModel.IsForHonour);
        LobbyView.Duel.RivalDice.SetDefinition(DiceSet.GetDefinitionOrDefault(rival.DiceId));
        // He says a moment later what he wears.
        if (rival.IconId is { } pawn)
            LobbyView.Duel.Portal.ShowEnemy(pawn, () => CharactersViewProvider.CreateUiCharacterView(pawn, color, UISource.None));
    }

    void ShowPlayer(RoomPlayerInfo seat)
    {
        // At a table he wears the colour of his seat.
        var color = RoomManagement.CurrentRoom == null ? PlayerColor.Blue : RoomSettings.GetColor(seat.SlotIndex);
        // With nothing selected there may be no definition; the null then hides the bubble. Dice
        // without a definition leave the former ones in place.
        var emoji = Smiles3DSet.GetDefinition(SelectedSmile3DProvider.Selection.FirstOrDefault());
        LobbyView.Duel.ShowPlayer(this, seat, color, emoji?.ItemId);
        if (DiceSet.GetDefinition(SelectedDiceProvider.Selection.FirstOrDefault()) is { } dice)
            LobbyView.Duel.Dice.SetDefinition(dice);
    }

    protected override void OnInsufficientFunds() =>
        LobbyUIManager.Tell(this.CreateChipsDialog("lobby_txt_no_chips", ButtonCommands.CancelOpenChipsStore));
}
