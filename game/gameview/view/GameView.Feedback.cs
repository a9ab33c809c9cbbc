using Mercavia.Engine;

namespace Mercavia;

public sealed partial class GameView
{
    /// <summary>Seconds that a ribbon with a text stays.</summary>
    const float FeedbackDuration = 3;

    /// <summary>What a player is told who can't do something, or for whom something comes to nothing.</summary>
    static readonly Dictionary<string, FeedbackLocale> Refusals = new()
    {
        [nameof(BoardManagerEvents.CantApplyDowngrade)] = FeedbackLocale.Sabotage_Feedback_Failed,
        [nameof(BoardManagerEvents.CantApplyUpgradeNoBuildings)] = FeedbackLocale.UpgradeCity_Feedback_Fail_NoBuildings,
        [nameof(BoardManagerEvents.CantApplyUpgradeFirstRound)] = FeedbackLocale.UpgradeCity_Feedback_Fail_FirstRound,
        [nameof(BoardManagerEvents.TripAroundtheWorld)] = FeedbackLocale.Travel_Feedback_Later,
        [nameof(BoardManagerEvents.RandomTripAroundtheWorld)] = FeedbackLocale.Random_Travel_Feedback_Later,
        [nameof(BoardManagerEvents.CantApplyForceSell)] = FeedbackLocale.ForcedSale_Feedback_Fail,
        [nameof(BoardManagerEvents.CantApplyRoyalGift)] = FeedbackLocale.RoyalGift_Feedback_Fail,
        [nameof(BoardManagerEvents.CantApplyBlackout)] = FeedbackLocale.Blackout_Feedback_Failed,
        [nameof(BoardManagerEvents.RoyalCroquetApplied)] = FeedbackLocale.Royal_Croquet_Applied,
        [nameof(BoardManagerEvents.CantApplyShield)] = FeedbackLocale.Shield_Feedback_Fail,
        [nameof(BoardManagerEvents.CantApplyEarthquake)] = FeedbackLocale.Earthquake_Feedback_Fail,
        [nameof(BoardManagerEvents.CantRepurchaseShield)] = FeedbackLocale.Shield_Feedback_Active,
        [nameof(BoardManagerEvents.CantRepurchaseMoney)] = FeedbackLocale.City_Purchase_Feedback_Fail,
        [nameof(BoardManagerEvents.NoPropertyToTax)] = FeedbackLocale.Tax_Feedback_Fail,
        [nameof(BoardManagerEvents.CantPayTax)] = FeedbackLocale.Insufficient_Funds_Tax,
        [nameof(BoardManagerEvents.CantPurchaseMoney)] = FeedbackLocale.City_Purchase_Feedback_Fail,
        [nameof(BoardManagerEvents.OpponentCantPurchaseMoney)] = FeedbackLocale.Opponent_City_Purchase_Feedback_Fail,
        [nameof(BoardManagerEvents.CantPurchaseFirstLap)] = FeedbackLocale.City_Feedback_FirstLap,
        [nameof(BoardManagerEvents.SetTournamentFailed_NoCities)] = FeedbackLocale.Feedback_CantSetTournament_NoCities,
        [nameof(BoardManagerEvents.SetTournamentFailed_NoMoney)] = FeedbackLocale.Feedback_CantSetTournament_NoMoney,
        [nameof(BoardManagerEvents.SetTournamentFailed_ZeroMultiplier)] = FeedbackLocale.Feedback_CantSetTournament_ZeroMultiplier,
        [nameof(BoardManagerEvents.SetTeaPartyFailed_NoCities)] = FeedbackLocale.Feedback_CantSetTeaParty_NoCities,
        [nameof(BoardManagerEvents.SetTeaPartyFailed_NoMoney)] = FeedbackLocale.Feedback_CantSetTeaParty_NoMoney,
        [nameof(BoardManagerEvents.SetTeaPartyFailed_FirstRound)] = FeedbackLocale.Feedback_CantSetTeaParty_FirstRound,
        [nameof(BoardManagerEvents.BuyHotelFailed_RoyalRevenge)] = FeedbackLocale.Feedback_CantBuyHotel_RoyalRevenge,
    };

    /// <summary>When the last warning begins and ends.</summary>
    (double Start, double End) _warning;

    static string? NameOf(Player? player) => player?.NetPlayer.RoomInfo?.DisplayedName;

    /// <summary>Tells something to one player: nobody else's screen shows it, nor waits for it. Bots read nothing.</summary>
    void ShowFeedback(Player? player, FeedbackLocale type, params object?[] replacements)
    {
        if (player == null)
            Log.Warning($"can't show feedback {type} for player");
        else if (Board.PlayersHolder.SelfPlayer is { } self && IsHere(player, self))
            Tell(player, type, replacements);
    }

    /// <summary>Whether somebody looks at this screen with a player's eyes.</summary>
    static bool IsHere(Player player, Player self) => player == self || player is { IsBot: false, NetPlayer.IsBotOrHotSeat: true };

    /// <summary>Tells something to everybody at this screen.</summary>
    /// <param name="about">The player whose pawn the picture may show.</param>
    void Tell(Player? about, FeedbackLocale type, params object?[] replacements)
    {
        if (GameViewConfig.Feedbacks.Get(type, about?.IconId ?? "") is { } data)
            ShowForAWhile(
                LogicAtomWindowGameplay.TextFeedback,
                FeedbackDuration,
                new TextFeedbackParameter(Localization.GetRxLocale(GetText((LocalesTypes)type), replacements), data, FeedbackDuration)
            );
    }

    /// <summary>Tells a player that he failed, and the first other one here that he saw it.</summary>
    void ShowFailure(Player player, FeedbackLocale own, FeedbackLocale report)
    {
        ShowFeedback(player, own);
        if (
            Board.PlayersHolder is { SelfPlayer: { } self } holder
            && holder.Players.FirstOrDefault(other => other != player && IsHere(other, self)) is { } witness
        )
            ShowFeedback(witness, report, NameOf(player));
    }

    void OnCantGoToTournamentCity(Player player) =>
        ShowFailure(player, FeedbackLocale.GoToTournament_Feedback_Fail, FeedbackLocale.GoToTournament_Feedback_Report);

    void OnCantPayRent(Player player) =>
        ShowFailure(player, FeedbackLocale.City_Feedback_Toll_Me, FeedbackLocale.City_Feedback_Toll_Player);

    void OnPlayerEnteredCellWithBlackout(Player player, Cell cell)
    {
        ShowFeedback(player, FeedbackLocale.Blackout_Feedback_Active);
        ShowFeedback(cell.GetOwner(), FeedbackLocale.Blackout_Feedback_Report);
    }

    void OnPlayerPaysDiscount(Player player, Cell cell) =>
        ShowPayment(player, cell, FeedbackLocale.Discount_Feedback_Used, FeedbackLocale.Discount_Feedback_Enemy);

    void OnPlayerPaysExtra(Player player, Cell cell) =>
        ShowPayment(player, cell, FeedbackLocale.Blackmark_Feedback_Used, FeedbackLocale.Blackmark_Feedback_Enemy);

    void OnPlayerIgnoresRent(Player player, Cell cell) =>
        ShowPayment(player, cell, FeedbackLocale.Pardon_Feedback_Used, FeedbackLocale.Pardon_Feedback_Enemy);

    void ShowPayment(Player player, Cell cell, FeedbackLocale own, FeedbackLocale landlord)
    {
        ShowFeedback(player, own);
        ShowFeedback(cell.GetOwner(), landlord, NameOf(player));
    }

    void OnPlayerPaysBirthdayPresent(Player birthdayBoy, Player player, uint money) =>
        ShowFeedback(player, FeedbackLocale.Birthday_Feedback_Report, NameOf(birthdayBoy), Formatter.MoneyToShortString(money));

    void OnPlayerPayedTaxes(Player player, uint fee) =>
        ShowFeedback(player, FeedbackLocale.Tax_Feedback_Success, Formatter.MoneyToShortString(fee));

    void OnMonopolyChanged(Player? owner, IReadOnlyList<int> cellIds, bool isMonopoly)
    {
        if (isMonopoly)
            Tell(owner, FeedbackLocale.Feedback_Monopoly);
        else
            Log.Info("OnMonopolyChanged. Not monopoly for player: " + owner?.Id);
    }

    void OnPlayerAlmostWonResorts(Player player) => Warn(player, FeedbackLocale.Feedback_Monopoly_Resort_male, NameOf(player));

    void OnPlayerAlmostWonLine(Player player) => Warn(player, FeedbackLocale.Feedback_Monopoly_Line_male, NameOf(player));

    void OnPlayerAlmostWonTripple(Player player) => Warn(player, FeedbackLocale.Feedback_Monopoly_Tripple_male, NameOf(player));

    void Warn(Player player, FeedbackLocale type, params object?[] replacements)
    {
        double start = Timeline.GetLastTweenEndTime();
        Tell(player, type, replacements);
        _warning = (start, Timeline.GetLastTweenEndTime());
    }

    void OnPlayerTooManyPairs(Player player, int pairsAllowed)
    {
        if (player.NetPlayer.IsMine)
            Tell(player, FeedbackLocale.Dices_Feedback_Prison_Self, pairsAllowed);
        else
            Tell(player, FeedbackLocale.Dices_Feedback_Prison, pairsAllowed, NameOf(player));
    }
}
