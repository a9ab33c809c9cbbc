/*
 * Runs the window of daily tasks: it fills the view and starts the handing out of prizes.
 * Initialize subscribes to both managers, draws what is already known and then asks the server for
 * newer tasks. Changed renews only the countdown, while ReceivedRewardsStateUpdated renews the
 * prize cards, the list and the note about an open match. A press on a card's button leads to
 * Preview or Receive, and Receive ends in a prize card command.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>Shows the day's tasks, and hands out what they bring.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndDailyTasks)]
public sealed class UIDailyTaskListController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    UIDailyTaskListView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UIDailyTaskListView>(binder, WindowNames.UIDailyTaskList, GUILayer.TopWindows, WindowId);
        DailyTaskManager.HasPlayerSeenTasks = true;
        // The task manager is a single instance that outlives the window, so the handler must come
        // off at close, or it would go on calling a closed view.
        DailyTaskManager.Changed += ShowTimeLeft;
        AtClose(() => DailyTaskManager.Changed -= ShowTimeLeft);
        DailyRewardsManager.ReceivedRewardsStateUpdated += Show;
        AtClose(() => DailyRewardsManager.ReceivedRewardsStateUpdated -= Show);
        ShowTimeLeft();
        Show();
        // A match that he has left may have ended since.
        DailyTaskManager.RequestTasks();
        if (!DailyRewardsManager.IsInitialized)
            DailyRewardsManager.Initialize();
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        foreach (var type in UIDailyTaskListView.Order)
        {
            // All cards share the same two event sources; the type as a number tells whose button
            // was pressed.
            binder.BindAction(EventSource.DailyPrizePreviewBtn, () => Preview(type), (int)type);
            binder.BindAction(EventSource.DailyPrizeReceiveRewardsBtn, () => Receive(type), (int)type);
        }
        binder.BindAction(
            EventSource.WndOpenDailyRewardsScheduleBtn,
            () => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndDailyRewardsSchedule),
            WindowId
        );
    }

    void ShowTimeLeft() => _view.ShowTimeLeft(TimeProvider, DailyTaskManager.RemainingTime);

    void Show()
    {
        foreach (var type in UIDailyTaskListView.Order)
            if (DailyRewardsManager.RewardsContent.GetValueOrDefault(type) is { } prize)
            {
                // With none available the card still shows what one prize holds. With 3 available,
                // a reward of 50 is shown as 150; the multiplied rewards are copies, so
                // RewardsContent keeps its values.
                int count = Math.Max(1, DailyRewardsManager.CountAvailable(type));
                Reward[] all = [.. prize.Content.Select(reward => reward with { Value = reward.Value * count })];
                // The number left can fall below zero: with 5 tasks and 4 completed, the prize for
                // half of them gives 3 - 4 = -1.
                _view.ShowPrize(type, SkinIndicatorFactory.Describe(all), DailyRewardsManager.GetStage(type), CountLeft(type));
            }
        // The furthest come first; the sort is stable, so tasks with equal progress stay in the
        // order of the day.
        _view.ShowTasks([
            .. DailyTaskManager
                .Tasks.Values.OrderByDescending(task => task.Progress)
                .Select(task => (task, DailyRewardsManager.IsTaskRewardCollected(task.ID))),
        ]);
        _view.ShowMatchNote(DailyTaskManager.AwaitsMatch);
    }

    /// <summary>Tasks that are still to be done for a prize.</summary>
    int CountLeft(DailyRewardType type) =>
        (
            type switch
            {
                DailyRewardType.ThreeTasksReward or DailyRewardType.BonusTasksReward => DailyTaskManager.HalfTasksThreshold,
                _ => DailyTaskManager.Tasks.Count,
            }
        ) - DailyTaskManager.TasksCompleted;

    void Preview(DailyRewardType type)
    {
        if (DailyRewardsManager.RewardsContent.GetValueOrDefault(type) is { } prize)
            LobbyUIManager.Show(DailyRewardsManager.GetPreview(prize, UIDailyTaskListView.NameOf(type)));
    }

    void Receive(DailyRewardType type)
    {
        // While an exchange is still open no second one is begun, and this method leaves before it
        // shows its spinner.
        if (Orders.IsOpen(CloudScripts.ExchangeRewardCards.Name))
        {
            Orders.Await();
            return;
        }
        // Nobody presses twice meanwhile.
        UIRoot.ShowSpinner(SpinnerFlag.TakeItem);
        // Prizes for several tasks open one card at once. For individual tasks the server first
        // answers how many there are to open.
        if (type != DailyRewardType.IndividualTasks)
            Open(1);
        else
            GameService.ExecuteCloudScript(
                CloudScripts
                    .UpdateIndividualTasksStates.OnSuccess(Open)
                    .OnFailure(error =>
                    {
                        Log.Error("Failed to update individual tasks, error: " + error);
                        // The state is asked for anew, so that the cards can follow what the
                        // server holds after the failure.
                        DailyRewardsManager.RequestReceivedRewardsState();
                        UIRoot.HideSpinner(SpinnerFlag.TakeItem);
                        LobbyUIManager.SomethingWentWrong();
                    })
            );

        // Both ways end here with the spinner still on, and it goes only when the command is done.
        // The failure branch above never gets here and so hides it itself.
        void Open(int count)
        {
            var card = new ShowPrizeCardCommand(DailyTaskUtils.GetKey(type), count, Context);
            card.OnDone(() => UIRoot.HideSpinner(SpinnerFlag.TakeItem)).Execute();
        }
    }
}
