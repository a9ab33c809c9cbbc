using System.Numerics;

namespace Mercavia;

public sealed partial class GameView
{
    /// <summary>Seconds from cell to cell; long ways go faster.</summary>
    const double NORMAL_STEP_DURATION = .22,
        FAST_STEP_DURATION = .15;

    const int FastFrom = 7;

    /// <summary>How much faster pawns walk in quick games.</summary>
    const double QUICK_COEFFICIENT = 1.5;

    /// <summary>Seconds up into the sky, and again down to the ground.</summary>
    const float TELEPORTATION_DURATION = .5f;

    const double BANKRUPT_DURATION = .5;

    /// <summary>Seconds in which the money for a round rises over the start.</summary>
    const double RewardDuration = 1.6;

    /// <summary>Seconds for a pawn that makes room, or comes onto the board.</summary>
    const float RearrangeDuration = .2f;

    /// <summary>From how far above pawns come onto the board.</summary>
    const float SetupHeight = 1;

    const string STARTCELL_MONEY_VIEW_FORMAT = "+ {0}";

    readonly CharactersViewHolder _charactersViewHolder = new();

    void CreateNewCharacterView(Player player)
    {
        if (player.IconId.Length == 0)
            return;
        var pawn = CharactersViewProvider.CreateCharacterView(player.IconId, player.Color, isUi: false);
        pawn.SetParent(_background.CharactersParent.Transform.Object);
        pawn.Hide();
        _charactersViewHolder.Add(player, pawn);
    }

    void OnPlayerSetupToField(Player player)
    {
        Timeline.Add(() => CreateNewCharacterView(player));
        Timeline.AddDelay(.1);
    }

    void OnPlayerSetupToCell(Player player, int cellId) => Timeline.Add(() => SetupPlayerToCell(player, cellId, RearrangeDuration));

    /// <summary>Puts a pawn onto a cell, and tells the match when it stands there.</summary>
    /// <param name="duration">Seconds that it takes to come down.</param>
    void SetupPlayerToCell(Player player, int cellId, float duration)
    {
        var cell = MapView.GetCellViewById(cellId);
        RearrangeIfPlayerInCenter(cell, player);
        // The match waits for every player, also for one without a pawn.
        if (GetCharacterView(player) is not { } pawn)
        {
            Events.PlayerInCell(player);
            return;
        }
        pawn.Show();
        pawn.SetAlpha(TRANSPARENCY_ACTIVE_CHARACTER);
        var place = TakePlace(cell, player, pawn);
        if (duration > 0)
            pawn.Move(place + new Vector3(0, SetupHeight, 0), 0);
        pawn.MovementDone += Arrive;
        pawn.Move(place, duration);

        void Arrive()
        {
            pawn.MovementDone -= Arrive;
            Events.PlayerInCell(player);
        }
    }

    double GetMovementStepDuration(int cells) =>
        Board.RoomSettings.GameModeSettings.TimeMode == GameTimeMode.QuickGame ? NORMAL_STEP_DURATION / QUICK_COEFFICIENT
        : cells < FastFrom ? NORMAL_STEP_DURATION
        : FAST_STEP_DURATION;

    void OnPlayerMoved(Player player, Cell startCell, IReadOnlyList<Cell> cells)
    {
        var end = cells[^1];
        bool isTrapped = end.HasTrapFor(player);
        Timeline.Add(() =>
        {
            BlinkOnly(end.Id);
            if (isTrapped)
                end.ActivateTrap(true);
            HintsManager.HideBubble();
        });
        // Known when all steps are queued, and read when the first of them runs.
        float time = 0;
        double start = Timeline.GetLastTweenEndTime();
        Timeline.Add(() => Events.InvokePlayerStartMoving(player, [.. cells.Select(cell => cell.Id)], time));
        double step = GetMovementStepDuration(cells.Count);
        // He has the money for a round already. His panel must know before he sets out that it's to count it when his pawn passes there.
        foreach (var (number, cell) in cells.Index())
            if (cell.IsStartCell() && StartRewardUtils.GetStartMoneyReward(player, cell, Board) is var reward and > 0)
                Timeline.Add(() => Hud?.ShowChange(player.PlaceInView, reward, (float)((number + 1) * step)));
        var from = startCell;
        foreach (var (number, cell) in cells.Index())
        {
            MoveCharacter(player, from, cell, (float)step, number);
            from = cell;
        }
        double arrival = Timeline.GetLastTweenEndTime();
        // What he gets there rises into the middle of the board.
        if (end.IsStartCell())
            Stage.Keep(RewardDuration);
        time = (float)(arrival - start);
        Timeline.Add(() =>
        {
            MapView.SetForAllBlinkOff();
            CloseDiceSum();
            PlayFx(isTrapped ? CellData.GetFxStopOnTrapClip() : end.CellData.GetFxStopClip());
            Events.PlayerInCell(player);
        });
        if (end.GetTrapFor(player) is { } trap)
            Tell(player, FeedbackLocale.Trap_Feedback_Report, NameOf(trap.Owner));
    }

    /// <summary>One hop. Who stands where is looked up when its time comes, as others have moved by then.</summary>
    void MoveCharacter(Player player, Cell prevCell, Cell nextCell, float duration, int number)
    {
        Timeline.Add(() =>
        {
            var (from, to) = (MapView.GetCellViewById(prevCell.Id), MapView.GetCellViewById(nextCell.Id));
            from.FreePlayerPosition(player);
            PlayStep(number);
            CenterRemainingPlayer(from);
            RearrangeIfPlayerInCenter(to, player);
            if (GetCharacterView(player) is { } pawn)
                pawn.Hop(TakePlace(to, player, pawn), duration);
        });
        Timeline.AddDelay(duration);
        // Lamps go on only where it's dark. The board shows that still as it was before the move.
        bool isDark = Board.Map.GetAllCells().Any(cell => cell.GetOwner() == player && MapView.GetCellViewById(cell.Id).IsDark);
        var rewards = nextCell
            .CellData.PassRewardEntries.Select(entry => entry.RewardType)
            .Where(reward => isDark || reward != CellPassRewardType.DecrementBlackout)
            .ToArray();
        uint money = nextCell.IsStartCell() ? StartRewardUtils.GetStartMoneyReward(player, nextCell, Board) : 0;
        Timeline.Add(() =>
        {
            Events.InvokePlayerPassCell(player, nextCell.Id);
            var cell = MapView.GetCellViewById(nextCell.Id);
            cell.AnimatePress();
            if (nextCell.CellData.GetFxPassClip() is { } sound)
                PlayFx(sound);
            foreach (var reward in rewards)
                cell.AnimateRewardApplied(reward);
            if (money > 0)
                cell.ShowPassEffect(string.Format(STARTCELL_MONEY_VIEW_FORMAT, Formatter.MoneyToShortString(money)));
        });
    }

    /// <summary>Gives a pawn its place on a cell; it turns as one stands there.</summary>
    /// <returns>Where that is in the world.</returns>
    Vector3 TakePlace(ICellView cell, Player player, ICharacterView pawn, bool besideCenter = false)
    {
        int place = cell.GetFreePlayerIndex(player, besideCenter);
        pawn.SortingOrder = cell.GetCharacterOrders()[place];
        pawn.LookDirection(cell.LookDirection);
        return cell.GetCharacterPoints()[place];
    }

    /// <summary>Whoever stands in the middle steps aside for another one.</summary>
    void RearrangeIfPlayerInCenter(ICellView cell, Player arriving)
    {
        if (
            cell.GetPlayerInCenterPoint() is not { } other
            || other == arriving
            || arriving.NetPlayer.RoomInfo == null
            || GetCharacterView(other) is not { } pawn
        )
            return;
        cell.FreePlayerPosition(other);
        pawn.Move(TakePlace(cell, other, pawn, besideCenter: true), RearrangeDuration);
    }

    /// <summary>Who is left alone on a cell stands in its middle again.</summary>
    void CenterRemainingPlayer(ICellView cell)
    {
        if (cell.GetPlayerInCenterPoint() != null || cell.CurrentPlayersArray is not [var last])
            return;
        cell.FreePlayerPosition(last);
        if (GetCharacterView(last) is { } pawn)
            pawn.Move(TakePlace(cell, last, pawn), RearrangeDuration);
    }

    void OnPlayerTeleported(Player player, Cell oldCell, Cell targetCell)
    {
        float time = 0;
        double start = Timeline.GetLastTweenEndTime();
        Timeline.Add(() =>
        {
            BlinkOnly(targetCell.Id);
            HintsManager.HideBubble();
            Events.InvokePlayerViewIsTeleporting(player, oldCell.Id, targetCell.Id, time);
            TakePlayerOffBoard(player, oldCell.Id);
        });
        Timeline.AddDelay(TELEPORTATION_DURATION);
        Timeline.Add(() =>
        {
            var target = MapView.GetCellViewById(targetCell.Id);
            RearrangeIfPlayerInCenter(target, player);
            if (GetCharacterView(player) is { } pawn)
            {
                var place = TakePlace(target, player, pawn);
                pawn.Move(pawn.Position with { X = place.X }, 0);
                pawn.Move(place, TELEPORTATION_DURATION);
            }
            oldCell.ActivateTrap(false);
        });
        Timeline.AddDelay(TELEPORTATION_DURATION);
        Timeline.Add(() =>
        {
            MapView.SetForAllBlinkOff();
            MapView.GetCellViewById(targetCell.Id).AnimatePress();
            PlayFx(CellData.GetFxStopOnTrapClip());
        });
        time = (float)(Timeline.GetLastTweenEndTime() - start);
    }

    /// <summary>Lifts a pawn out of the screen.</summary>
    void TakePlayerOffBoard(Player player, int cellId)
    {
        var cell = MapView.GetCellViewById(cellId);
        cell.FreePlayerPosition(player);
        if (GetCharacterView(player) is { } pawn)
            pawn.Move(pawn.Position + new Vector3(0, World.Camera.Height, 0), TELEPORTATION_DURATION);
        CenterRemainingPlayer(cell);
    }

    void OnPlayerBankrupted(Player player, Player? landlord, bool selfDecision)
    {
        TellBankruptcy(player, landlord, selfDecision);
        int cell = player.CurrentCellId;
        Timeline.Add(() =>
        {
            HintsManager.TakeTurn(player);
            PlayFx(Sounds.PlayerBankrupt);
            TakePlayerOffBoard(player, cell);
        });
        Timeline.AddDelay(BANKRUPT_DURATION);
        Timeline.Add(() => GetCharacterView(player)?.Hide());
    }

    void OnPlayerTraveled(Player player, Cell cell) => Timeline.Add(() => PlayFx(Sounds.PlayerTravel));

    void BlinkOnly(int cellId)
    {
        var cell = MapView.GetCellViewById(cellId);
        if (cell.IsBlinking)
            return;
        MapView.SetForAllBlinkOff();
        cell.SetBlink(true);
    }
}
