using Mercavia.Engine;

namespace Mercavia;

public sealed partial class GameView
{
    /// <summary>Seconds that a ribbon with a text stays.</summary>
    const float FeedbackDuration = 3;

    /// <summary>Asks who is out whether he stays to see the end.</summary>
    DialogHandle? _farewell;

    /// <summary>This client's player is out, and doesn't want to see the end.</summary>
    public event Action? LeaveWanted;

    /// <summary>When the news begin and end that the last move has made.</summary>
    (double Start, double End) _news;

    /// <summary>As his panel calls him, where equal names are numbered.</summary>
    public string? NameOf(Player? player) => player == null ? null : Hud?.NameOf(player) ?? player.NetPlayer.RoomInfo?.DisplayedName;

    /// <summary>Tells something to one player: nobody else's screen shows it, nor waits for it. Bots read nothing.</summary>
    void ShowFeedback(Player? player, FeedbackLocale type, params object?[] replacements)
    {
        if (player == null)
            Log.Warning($"can't show feedback {type} for player");
        else if (Board.PlayersHolder.SelfPlayer is not { } self)
            Log.Info($"Replay locale key info: {type} - {GameViewConfig.Feedbacks.Get(type)?.Type} - {GetText((LocalesTypes)type)}");
        else if (!IsHere(player, self))
            return;
        // Where several look at one screen, "you" is whose turn it is.
        else if (player != Board.CurrentActivePlayer && Board.PlayersHolder.Players.Count(other => IsHere(other, self)) > 1)
            Tell(
                player,
                type,
                Localization.GetRxLocale(
                    "chance_txt_played",
                    NameOf(player),
                    Localization.GetTranslation(GetText((LocalesTypes)type), replacements)
                )
            );
        else
            Tell(player, type, replacements);
    }

    /// <summary>Whether somebody looks at this screen with a player's eyes.</summary>
    static bool IsHere(Player player, Player self) => player == self || player is { IsBot: false, NetPlayer.IsBotOrHotSeat: true };

    /// <summary>Whether what is good for a player is good news at this screen. Whoever only looks on is glad with everybody.</summary>
    bool HasSideHere(Player? player) =>
        Board.PlayersHolder is not { SelfPlayer: { } self } holder
        || holder.Players.Any(other => other.Team == player?.Team && IsHere(other, self));

    /// <summary>Tells something to everybody at this screen.</summary>
    /// <param name="about">The player whose pawn the picture may show.</param>
    void Tell(Player? about, FeedbackLocale type, params object?[] replacements) =>
        Tell(about, type, Localization.GetRxLocale(GetText((LocalesTypes)type), replacements));

    void Tell(Player? about, FeedbackLocale type, IRxLocale? words)
    {
        if (GameViewConfig.Feedbacks.Get(type, about?.IconId ?? "") is not { } data)
            return;
        if (words != null)
            ShowForAWhile(new TextFeedbackParameter(words, data, FeedbackDuration), FeedbackDuration);
        else
            Log.Error($"There is no text for {type}");
    }

    /// <summary>Tells a player that he failed, and the first other one here that he saw it.</summary>
    void ShowFailure(Player player, FeedbackLocale own, FeedbackLocale report)
    {
        ShowFeedback(player, own);
        if (
            Board.PlayersHolder is { SelfPlayer: { } self } holder
            && holder.Players.FirstOrDefault(other => other != player && IsHere(other, self)) is { } witness
        )
            Tell(witness, report, NameOf(player));
    }

    void OnCantGoToTournamentCity(Player player) =>
        ShowFailure(player, FeedbackLocale.GoToTournament_Feedback_Fail, FeedbackLocale.GoToTournament_Feedback_Report);

    /// <summary>He stands on what he can't afford, unless a card lets him build elsewhere.</summary>
    FeedbackLocale GetPurchaseFailure(Player player)
    {
        var cell = Board.Map.GetCellById(player.CurrentCellId)!;
        return cell.IsNotUpgradableBuildingCell() ? FeedbackLocale.Resort_Purchase_Feedback_Fail
            : cell.CellData.CellType == CellType.City && cell.GetOwner() == null ? FeedbackLocale.City_Purchase_Feedback_Fail
            // The first lap withholds the hotel even from who could pay for it.
            : player.IsFirstRound && cell.Building is { } building && building.Level + 1 == building.MaxLevel
                ? FeedbackLocale.City_Feedback_FirstLap
            : FeedbackLocale.City_Upgrade_Feedback_Fail;
    }

    /// <summary>No card builds up what he has, if he has anything.</summary>
    FeedbackLocale GetUpgradeFailure(Player player)
    {
        var unfinished = Board.Map.GetCellsByCondition(cell =>
            cell.GetOwner() == player && cell.IsUpgradableBuildingCell() && cell.Building!.Level < cell.Building.MaxLevel
        );
        bool isHotelNext = unfinished.Any(cell =>
            cell.CellData.CellType == CellType.City && cell.Building!.Level + 1 == cell.Building.MaxLevel
        );
        return isHotelNext && Board.RulesConfig.GeneralSettings.CanBuildHotelsDirectly ? FeedbackLocale.UpgradeCity_Feedback_Fail_TopWaits
            : player.IsFirstRound && unfinished.Count > 0 ? FeedbackLocale.UpgradeCity_Feedback_Fail_FirstRound
            : FeedbackLocale.UpgradeCity_Feedback_Fail_NoBuildings;
    }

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

    // Whom the tax has ruined hears of that only.
    void OnPlayerPayedTaxes(Player player, uint fee)
    {
        if (player.PlayerInventory.Money > 0 || Board.Map.GetAllCells().Any(cell => cell.GetOwner() == player))
            ShowFeedback(player, FeedbackLocale.Tax_Feedback_Success, Formatter.MoneyToShortString(fee));
    }

    /// <summary>Who is out reads why, and that he may stay or go. The others read who it is.</summary>
    void TellBankruptcy(Player player, Player? landlord, bool selfDecision)
    {
        if (Board.PlayersHolder.SelfPlayer is not { } self)
            return;
        if (!IsHere(player, self))
            Tell(player, FeedbackLocale.Feedback_Bankrupt, NameOf(player));
        else if (!selfDecision)
            Tell(player, FeedbackLocale.Sale_NotEnough_Money, GetReason());
        if (player == self && MayLeave(self))
            Timeline.Add(OfferToLeave);

        IRxLocale? GetReason()
        {
            var place = Board.Map.GetCellById(player.CurrentCellId)!;
            if (landlord != null)
                return place.GetOwner() == landlord
                    ? Localization.GetRxLocale(GetText(LocalesTypes.Sale_NotEnough_Money))
                    : Localization.GetRxLocale(GetText(LocalesTypes.Feedback_Bankrupt), NameOf(player));
            return Localization.GetRxLocale(
                place.CellData.CellType == CellType.Tax ? GetText(LocalesTypes.Bankrupt_Funds_Tax) : "feedback_txt_bankrupt_funds_fine"
            );
        }
    }

    /// <summary>He is out, and the match goes on.</summary>
    bool MayLeave(Player self)
    {
        var others = Board.PlayersHolder.Players.Where(other => !other.IsBankrupt).ToList();
        // Guests at this screen would have to go with him.
        return self.IsBankrupt && others.DistinctBy(other => other.Team).Count() > 1 && !others.Exists(other => IsHere(other, self));
    }

    void OfferToLeave()
    {
        if (Timeline.GetCurrentTime() >= _endTime || Board.PlayersHolder.SelfPlayer is not { } self)
            return;
        // Who leaves now sees no other end of his match.
        _farewell = LobbyUIManager.Tell(
            new DialogData(Emoji.MoneyWithWings, Localization.GetRxLocale("result_txt_header_lose"))
                .WithDescription(Localization.GetRxLocaleWithCallback((_, _) => string.Join('\n', SumUp(self)), "bankrupt_txt_built"))
                .WithDisclamer("bankrupt_txt_out")
                .WithButton("bankrupt_btn_leave", ButtonCommands.Close)
                .WithButton("bankrupt_btn_watch", ButtonCommands.Confirm)
                .AsHarmless(),
            answer =>
            {
                if (answer == WindowResult.No)
                    LeaveWanted?.Invoke();
            }
        );
    }

    /// <summary>How far a player has come who is out.</summary>
    IEnumerable<string> SumUp(Player player)
    {
        // Partners have one place, and his still plays.
        if (!Board.RoomSettings.GameModeSettings.ModeTwoWithTwo)
        {
            int ahead = Board.PlayersHolder.Players.Count(other =>
                other.IsBankrupt ? other.ExitNumber > player.ExitNumber : other.PlayerState != PlayerState.Left
            );
            yield return Localization.GetTranslation("leaderboard_txt_chips_rating_position", ahead + 1);
        }
        yield return Localization.GetTranslation("bankrupt_txt_built", player.CitiesBuilt);
        if (player.HotelsBuilt > 0 && Board.Map.GetCell(CellType.City) is { Building: { } building } city)
            yield return Localization.GetTranslation(
                "store_dlg_thing",
                player.HotelsBuilt,
                Localization.GetTranslation(CellNameUtil.GetLevelNameKey(city.CellData, building.MaxLevel))
            );
    }

    void OnMonopolyChanged(Player? owner, IReadOnlyList<int> cellIds, bool isMonopoly)
    {
        if (isMonopoly)
            TellNews(
                owner,
                HasSideHere(owner) ? FeedbackLocale.Feedback_Monopoly : FeedbackLocale.Feedback_Monopoly_Rival,
                LocalesTypes.Feedback_Monopoly
            );
        else
            Log.Info("OnMonopolyChanged. Not monopoly for player: " + owner?.Id);
    }

    void OnPlayerAlmostWonResorts(Player player) => WarnOfVictory(player, FeedbackLocale.Feedback_Monopoly_Resort_male);

    void OnPlayerAlmostWonLine(Player player) => WarnOfVictory(player, FeedbackLocale.Feedback_Monopoly_Line_male);

    void OnPlayerAlmostWonTripple(Player player) => WarnOfVictory(player, FeedbackLocale.Feedback_Monopoly_Tripple_male);

    // On his own side it's no warning.
    void WarnOfVictory(Player player, FeedbackLocale type) =>
        TellNews(player, HasSideHere(player) ? FeedbackLocale.Feedback_Monopoly : type, (LocalesTypes)type);

    /// <summary>Tells what nobody needs to hear any more when the same move wins the match.</summary>
    void TellNews(Player? player, FeedbackLocale look, LocalesTypes text)
    {
        double start = Stage.Await();
        Tell(player, look, Localization.GetRxLocale(GetText(text), NameOf(player)));
        _news = (start == _news.End ? _news.Start : start, Timeline.GetLastTweenEndTime());
    }

    void OnPlayerTooManyPairs(Player player, int pairsAllowed)
    {
        if (player.NetPlayer.IsMine)
            Tell(player, FeedbackLocale.Dices_Feedback_Prison_Self, pairsAllowed);
        else
            Tell(player, FeedbackLocale.Dices_Feedback_Prison, pairsAllowed, NameOf(player));
    }
}
