using Mercavia.Engine;

namespace Mercavia;

public sealed partial class GameView
{
    /// <summary>Seconds to look at a building that changed. Only the next one waits so long: pawns and dice leave it in sight.</summary>
    const double LEVEL_UPDATE_DURATION = 2.5;

    /// <summary>Seconds in which a building grows or falls, and for which everything waits.</summary>
    const double GrowthDuration = .45;

    /// <summary>When the last building that changed has been seen.</summary>
    double _changeSeen;

    /// <summary>When the last payment begins and ends to show.</summary>
    (double Start, double End) _payment;

    /// <summary>Seconds after which a new owner puts his price on the wall.</summary>
    const float RENT_STAMP_DELAY = 1;

    void OnCellLevelIncreased(int cellId, int level, PlayerColor ownerColor) => ShowBuilding(Sounds.CellCityAdd, cellId, level, ownerColor);

    void OnHotelBuilt(Cell cell, Player player, PlayerColor ownerColor) =>
        ShowBuilding(Sounds.CellHotelAdd, cell.Id, cell.Building!.MaxLevel, ownerColor);

    // Wonders are as grand as hotels.
    void OnResortBuilt(int cellId, int level, Player player) =>
        ShowBuilding(
            Board.Map.GetCellById(cellId)?.CellData.CellType == CellType.Obelisk ? Sounds.CellHotelAdd : Sounds.CellCityAdd,
            cellId,
            level,
            player.Color
        );

    void ShowBuilding(string sound, int cellId, int level, PlayerColor color) =>
        ShowChange(sound, [cellId], cell => cell.BuildUp(level, color));

    /// <summary>Lets what follows wait for money on its way, but for what it pays for.</summary>
    /// <param name="reading">Seconds in which nothing else is told where the payment is.</param>
    public void AwaitPayment(double duration, double reading)
    {
        double start = Timeline.GetLastTweenEndTime();
        Stage.Keep(reading);
        Timeline.AddDelay(duration);
        _payment = (start, Timeline.GetLastTweenEndTime());
    }

    /// <summary>Shows what becomes of some cells, and gives time to see it. Whatever follows from it for others shows in the same moment.</summary>
    void ShowChange(string sound, IReadOnlyCollection<int> cellIds, Action<ICellView> change)
    {
        double last = Timeline.GetLastTweenEndTime(),
            start = Math.Max(last == _payment.End ? _payment.Start : last, _changeSeen);
        _changeSeen = start + LEVEL_UPDATE_DURATION;
        Timeline.Add(Show, start);
        Timeline.Add(new TimelineItemDelay(Timeline, GrowthDuration), start, GrowthDuration);

        void Show()
        {
            HintsManager.HideBubble();
            PlayFx(sound);
            foreach (int id in cellIds)
                change(MapView.GetCellViewById(id));
            foreach (var cell in Board.Map.GetAllCells())
            {
                var view = MapView.GetCellViewById(cell.Id);
                view.UpdateOwner(cell);
                view.HandleMonopolyChanged(cell.HasMonopoly);
            }
        }
    }

    static void Raise(ICellView cell, int level, PlayerColor color)
    {
        // Whoever builds on free land does it in his own style.
        if (cell.BuildingView is { CurrentLevel: < 0 })
            cell.ReplaceBuilding(color);
        if (cell.BuildingView is not { } building)
            return;
        building.PlayerColor = color;
        building.SetLevel(level);
    }

    /// <summary>"Cairo: Marina has sold your city to the bank"</summary>
    void TellOwner(Cell cell, FeedbackLocale type, Player attacker)
    {
        if (cell.GetOwner() is { } owner && Board.PlayersHolder.SelfPlayer is { } self && IsHere(owner, self))
            Tell(
                owner,
                type,
                Localization.GetRxLocale(
                    "chance_txt_played",
                    Localization.GetTranslation(cell.NameLocalizationKey),
                    Localization.GetTranslation(GetText((LocalesTypes)type), NameOf(attacker))
                )
            );
    }

    /// <summary>A building loses floors, or all of it.</summary>
    void OnCellLevelDecreased(Cell cell, int level)
    {
        ShowCellWarning(cell);
        ShowChange(Sounds.CellCityDestroy, [cell.Id], view => view.BuildingView?.SetLevel(level));
    }

    void ShowCellWarning(Cell cell) => Timeline.Add(() => MapView.GetCellViewById(cell.Id).SetWarningGlow());

    // The cell still has its old level.
    void OnPlayerDowngradedCell(Cell cell, Player attacker)
    {
        TellOwner(cell, FeedbackLocale.Sabotage_Feedback_Downgraded, attacker);
        OnCellLevelDecreased(cell, cell.Building!.Level - 1);
    }

    void OnPlayerDestroyedCellViaDowngrade(Cell cell, Player attacker)
    {
        TellOwner(cell, FeedbackLocale.Sabotage_Feedback_Destroyed, attacker);
        OnCellLevelDecreased(cell, -1);
    }

    void OnEarthQuackeDestroyedCell(Cell cell)
    {
        TellOwner(cell, FeedbackLocale.Earthquake_Feedback_Report, Board.CurrentActivePlayer);
        OnCellLevelDecreased(cell, -1);
    }

    void OnForceSellApplied(Cell cell)
    {
        TellOwner(cell, FeedbackLocale.ForcedSale_Feedback_Sold, Board.CurrentActivePlayer);
        ShowCellWarning(cell);
    }

    void OnBlackoutApplied(Cell cell)
    {
        TellOwner(cell, FeedbackLocale.Blackout_Feedback_Used, Board.CurrentActivePlayer);
        ShowCellWarning(cell);
        Timeline.Add(() => PlayFx(Sounds.CellBlackout));
    }

    void OnShieldExpired(Cell cell)
    {
        ShowFeedback(cell.GetOwner(), FeedbackLocale.Shield_Feedback_Used);
        ShowCellWarning(cell);
    }

    void OnPlayerSoldCells(IReadOnlyList<int> cellIds, Player player)
    {
        // Who goes bankrupt may have nothing to sell.
        if (cellIds.Count == 0)
            return;
        var kind = player.NetPlayer.RoomInfo?.MoneyType ?? default;
        if (!GameViewConfig.MoneyConfig.TryGetDecorationData(kind, out var money))
            Log.Error($"Money config doesn't have definition for {kind}");
        ShowChange(Sounds.CellSold, cellIds, cell =>
        {
            cell.BuildingView?.SetLevel(-1);
            if (money != null)
                cell.ShowSell(money.CellSaleEffect);
        });
    }

    // Told before the cell has its new owner.
    void OnRoyalGiftApplyed(Cell cell, Player newOwner)
    {
        ShowFeedback(
            newOwner,
            FeedbackLocale.RoyalGift_Feedback_Received,
            NameOf(cell.GetOwner()),
            Localization.GetTranslation(cell.NameLocalizationKey)
        );
        OnCellOwnerChanged(cell, newOwner);
    }

    void OnRepurchasedCell(Cell cell, Player player, Player previousOwner, int price) => OnCellOwnerChanged(cell, player);

    void OnCellOwnerChanged(Cell cell, Player owner) => ShowChange(Sounds.CellChangeOwner, [cell.Id], view =>
        {
            view.ReplaceBuilding(owner.Color);
            view.StampRent(RENT_STAMP_DELAY);
        });

    /// <summary>A resort shows how many of its kind its owner has.</summary>
    void OnResortsUpdated(IReadOnlyDictionary<int, IReadOnlyList<int>> resorts) =>
        Timeline.Add(() =>
        {
            foreach (var ids in resorts.Values)
            foreach (var cell in MapView.GetCellsByIds(ids))
                cell.BuildingView?.SetLevel(ids.Count - 1);
        });

    void OnFestivalsSet(IReadOnlyList<int> cellIds)
    {
        Timeline.Add(() =>
        {
            PlayFx(Sounds.CellFestivalSet);
            foreach (var cell in MapView.GetCellsByIds(cellIds))
                cell.HandleFestivalChanged(true);
        });
        Timeline.AddDelay(LEVEL_UPDATE_DURATION);
    }

    void OnTournamentSet(TournamentInfo tournament) => Timeline.Add(() => PlayFx(Sounds.CellTournamentSet));

    void OnBlinkCells(IReadOnlyList<int> cellIds, bool isBlink) =>
        Timeline.Add(() =>
        {
            foreach (var cell in MapView.GetCellsByIds(cellIds))
                cell.SetBlink(isBlink);
        });

    /// <summary>Shows at once which sums of the dice lead where.</summary>
    void OnCellsHighlightingStarted(IReadOnlyDictionary<int, int> steps, bool isBlink)
    {
        foreach (var (id, sum) in steps)
        {
            var cell = MapView.GetCellViewById(id);
            if (isBlink)
                cell.SetBlink(true);
            else
                cell.SetHighlighted(true);
            cell.ShowDiceNumber(sum);
        }
    }

    void OnCellsHighlightingStopped()
    {
        foreach (var cell in MapView.GetCellsByIds(MapView.CellsViewIds))
        {
            cell.SetHighlighted(false);
            cell.SetBlink(false);
            cell.HideDiceNumber();
        }
    }

    /// <summary>Tells about a cell that was tapped while nobody asked for one.</summary>
    void OnCellSelected(object? sender, IReadOnlyList<int> cellIds)
    {
        if (Timeline.GetCurrentTime() < _endTime && FindInfo(cellIds[0]) is { } info && UIManager.HasWindow(info.Window))
            _activeWindowManager.ShowWindow(info.Window, info);
    }

    /// <summary>Null for the start: there is nothing to tell about it.</summary>
    CellInfo? FindInfo(int cellId) =>
        Board.Map.GetCellById(cellId) is { CellData.CellType: not CellType.Start } cell ? new CellInfo(cell) : null;
}
