/*
 * Turns what the match reports into what is seen and read on this screen.
 * SetBoardManagerEventsSource is the way in: it lets go of the source used before, keeps the new
 * one and attaches the handlers. Changes on the board go to the On... methods, where handlers such
 * as OnPlayerMoved queue their steps on Timeline instead of running them at once. Refusals go
 * through short lambdas to ShowFeedback, which decides whether anybody here reads the text.
 */
namespace Mercavia;

public sealed partial class GameView
{
    /// <summary>
    /// Null until the first source is set. Unsubscribing doesn't clear it, so it goes on naming the
    /// last source.
    /// </summary>
    BoardManagerEvents? _boardManagerEvents;

    public void SetBoardManagerEventsSource(BoardManagerEvents events)
    {
        // Must run before the field is overwritten, as the field is the only hold this class has
        // on the old source. At the first call it's null and nothing happens.
        UnsubscribeBoardManager();
        _boardManagerEvents = events;
        events.PlayersPlacementsAssigned += OnPlayersPlacementsAssigned;
        events.FirstPlayerSelected += OnFirstPlayerSelected;
        events.ActivePlayerChanged += OnActivePlayerChanged;
        events.ActivePlayerFinishedAction += OnActivePlayerFinishedAction;
        events.PlayerSkippedTurns += OnPlayerSkippedTurns;
        events.GameTimeChanged += OnGameTimeChanged;
        events.LocationLoaded += OnLocationLoaded;
        events.PlayerThrowDice += OnPlayerThrowDice;
        events.PlayerTooManyPairs += OnPlayerTooManyPairs;
        events.PlayerSetupToField += OnPlayerSetupToField;
        // The pawn has to exist by then, which PlayerSetupToField sees to. A player without one is
        // still reported as standing in his cell.
        events.PlayerSetupToCell += OnPlayerSetupToCell;
        // The list of cells must not be empty, as its last one is the goal. Outside quick games
        // six cells take 6 × .22 = 1.32 seconds of hops, but seven take 7 × .15 = 1.05.
        events.PlayerMoved += OnPlayerMoved;
        // Half a second up and half a second down, so the handler announces a flight of one
        // second.
        events.PlayerTeleported += OnPlayerTeleported;
        events.PlayerTraveled += OnPlayerTraveled;
        events.PlayerPayedMoneyToPlayer += OnPlayerPayedMoneyToPlayer;
        events.PlayerPayedMoneyToBank += OnPlayerPayedMoneyToBank;
        events.BankPayedMoneyToPlayer += OnBankPayedMoneyToPlayer;
        // Stays silent for a player left with no money and no cell.
        events.PlayerPayedTaxes += OnPlayerPayedTaxes;
        events.PlayerPaysBirthdayPresent += OnPlayerPaysBirthdayPresent;
        events.PlayerIgnoresRent += OnPlayerIgnoresRent;
        events.PlayerPaysExtra += OnPlayerPaysExtra;
        events.PlayerPaysDiscount += OnPlayerPaysDiscount;
        events.PlayerBankrupted += OnPlayerBankrupted;
        events.StartCellEffectDrawn += OnStartCellEffectDrawn;
        events.HotelBuilt += OnHotelBuilt;
        events.ResortBuilt += OnResortBuilt;
        events.CellLevelIncreased += OnCellLevelIncreased;
        events.RepurchasedCell += OnRepurchasedCell;
        events.PlayerSoldCells += OnPlayerSoldCells;
        events.RoyalGiftApplyed += OnRoyalGiftApplyed;
        events.ForceSellApplied += OnForceSellApplied;
        events.EarthQuackeDestroyedCell += OnEarthQuackeDestroyedCell;
        events.PlayerDestroyedCellViaDowngrade += OnPlayerDestroyedCellViaDowngrade;
        events.PlayerDowngradedCell += OnPlayerDowngradedCell;
        events.BlackoutApplied += OnBlackoutApplied;
        events.PlayerEnteredCellWithBlackout += OnPlayerEnteredCellWithBlackout;
        events.ShieldExpired += OnShieldExpired;
        events.FestivalsSet += OnFestivalsSet;
        events.TournamentSet += OnTournamentSet;
        // Shown only when a monopoly arises; its loss is just logged.
        events.MonopolyChanged += OnMonopolyChanged;
        events.ResortsUpdated += OnResortsUpdated;
        events.PlayerDrawnCard += OnPlayerDrawnCard;
        events.CardApplied += OnCardApplied;
        events.CardEffectApplied += OnCardEffectApplied;
        events.CardGiven += OnCardGiven;
        events.RoyalCroquetApplied += OnRoyalCroquetApplied;
        // Up to two texts: one for who can't pay, and one for the first other player at this
        // screen.
        events.CantPayRent += OnCantPayRent;
        events.CantGoToTournamentCity += OnCantGoToTournamentCity;
        // Warnings that follow each other directly count as one span of news: one from 10 to 13
        // and the next from 13 to 16 are kept as 10 to 16.
        events.PlayerAlmostWonResorts += OnPlayerAlmostWonResorts;
        events.PlayerAlmostWonTripple += OnPlayerAlmostWonTripple;
        events.PlayerAlmostWonLine += OnPlayerAlmostWonLine;
        events.GameEnded += OnGameEnded;
        // Windows leave the cells that can be picked in the light. Grey ones would look like those without any.
        events.BlackAndWhiteCellsChanged += (_, _) => Timeline.AddDelay(.1);
        events.BlinkCells += OnBlinkCells;
        events.CellsHighlightingStarted += OnCellsHighlightingStarted;
        events.CellsHighlightingStopped += OnCellsHighlightingStopped;

        // What a player is told who can't do something, or for whom something comes to nothing.
        events.CantApplyDowngrade += player => ShowFeedback(player, FeedbackLocale.Sabotage_Feedback_Failed);
        // The text depends on what he owns. A city one level below its top, where hotels can be
        // built directly, gives the text that the top waits; otherwise the first round counts, if
        // he has something unfinished.
        events.CantApplyUpgradeNoBuildings += player => ShowFeedback(player, GetUpgradeFailure(player));
        events.CantApplyUpgradeFirstRound += player => ShowFeedback(player, FeedbackLocale.UpgradeCity_Feedback_Fail_FirstRound);
        events.TripAroundtheWorld += player => ShowFeedback(player, FeedbackLocale.Travel_Feedback_Later);
        events.RandomTripAroundtheWorld += player => ShowFeedback(player, FeedbackLocale.Random_Travel_Feedback_Later);
        events.CantApplyForceSell += player => ShowFeedback(player, FeedbackLocale.ForcedSale_Feedback_Fail);
        events.CantApplyRoyalGift += player => ShowFeedback(player, FeedbackLocale.RoyalGift_Feedback_Fail);
        events.CantApplyBlackout += player => ShowFeedback(player, FeedbackLocale.Blackout_Feedback_Failed);
        events.CantApplyShield += player => ShowFeedback(player, FeedbackLocale.Shield_Feedback_Fail);
        events.CantApplyEarthquake += player => ShowFeedback(player, FeedbackLocale.Earthquake_Feedback_Fail);
        events.CantRepurchaseShield += player => ShowFeedback(player, FeedbackLocale.Shield_Feedback_Active);
        events.NoPropertyToTax += player => ShowFeedback(player, FeedbackLocale.Tax_Feedback_Fail);
        events.CantPayTax += player => ShowFeedback(player, FeedbackLocale.Insufficient_Funds_Tax);
        // Chosen by the cell he stands on. In his first round, a building at level 3 of 4 gives
        // the first lap text, whatever money he has, unless the city has no owner.
        events.CantPurchaseMoney += player => ShowFeedback(player, GetPurchaseFailure(player));
        events.OpponentCantPurchaseMoney += player => ShowFeedback(player, FeedbackLocale.Opponent_City_Purchase_Feedback_Fail);
        events.CantPurchaseFirstLap += player => ShowFeedback(player, FeedbackLocale.City_Feedback_FirstLap);
        events.SetTournamentFailed_NoCities += player => ShowFeedback(player, FeedbackLocale.Feedback_CantSetTournament_NoCities);
        events.SetTournamentFailed_NoMoney += player => ShowFeedback(player, FeedbackLocale.Feedback_CantSetTournament_NoMoney);
        events.SetTournamentFailed_ZeroMultiplier += player =>
            ShowFeedback(player, FeedbackLocale.Feedback_CantSetTournament_ZeroMultiplier);
        events.SetTeaPartyFailed_NoCities += player => ShowFeedback(player, FeedbackLocale.Feedback_CantSetTeaParty_NoCities);
        events.SetTeaPartyFailed_NoMoney += player => ShowFeedback(player, FeedbackLocale.Feedback_CantSetTeaParty_NoMoney);
        events.SetTeaPartyFailed_FirstRound += player => ShowFeedback(player, FeedbackLocale.Feedback_CantSetTeaParty_FirstRound);
        events.BuyHotelFailed_RoyalRevenge += player => ShowFeedback(player, FeedbackLocale.Feedback_CantBuyHotel_RoyalRevenge);
        events.RoomTopIsClosed += player => ShowFeedback(player, FeedbackLocale.RoomTop_Feedback_Closed);
        events.PlayerTravelFailed += player => ShowFeedback(player, FeedbackLocale.Travel_Feedback_Fail);
    }

    /// <summary>
    /// The lambdas are kept in no variable, so -= couldn't name them again. That's why the source
    /// is asked to forget the whole view.
    /// </summary>
    void UnsubscribeBoardManager() => _boardManagerEvents?.Forget(this);
}
