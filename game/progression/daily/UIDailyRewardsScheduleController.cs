/*
 * Fills the schedule window from DailyRewardsManager, one column for each date and one row for
 * each kind of prize. If the schedule is known it is shown at once; otherwise Ask requests it, and
 * the manager's event brings Show when answers arrive.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>Shows what the tasks of the next days bring.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndDailyRewardsSchedule)]
public sealed class UIDailyRewardsScheduleController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    /// <summary>
    /// In the order of the rows from top to bottom. Single tasks have none.
    /// </summary>
    static readonly DailyRewardType[] Rows =
    [
        DailyRewardType.ThreeTasksReward,
        DailyRewardType.BonusTasksReward,
        DailyRewardType.FiveTasksReward,
    ];

    UIRewardsScheduleView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UIRewardsScheduleView>(binder, WindowNames.UIDailyRewardsSchedule, GUILayer.TopWindows, WindowId);
        DailyRewardsManager.ReceivedRewardsStateUpdated += Show;
        // The manager outlives this window and would go on calling Show without this.
        AtClose(() => DailyRewardsManager.ReceivedRewardsStateUpdated -= Show);
        if (DailyRewardsManager.RewardsSchedule.Count == 0)
            Ask();
        else
            Show();
    }

    void Ask()
    {
        _view.Note.ShowLoading(Locales.GameUI.LeaderboardTxtLoading);
        // Success needs no callback, as the event leads to Show. Failure offers Ask again, but
        // only while the window is open.
        DailyRewardsManager.Initialize(WhileOpen(() => _view.Note.ShowFailure(Ask)));
    }

    void Show()
    {
        var days = DailyRewardsManager.RewardsSchedule;
        // The event also comes for other answers, such as taken prizes, so the loading note stays
        // until there are days.
        if (days.Count == 0)
            return;
        _view.Show(
            [.. days.Select(day => Say(day.StartDate, day.EndDate))],
            [
                .. Rows.Select(type => new ScheduleRow(
                    UIDailyTaskListView.NameOf(type),
                    [.. days.Select(day => Describe(DailyTaskUtils.GetContentByType(day.Reward, type), type))]
                )),
            ]
        );
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndRewardScheduleBackButton, () => Close(WindowResult.Back), WindowId);
    }

    /// <summary>
    /// The finest thing stands for the whole prize, and is null if nothing in it can be described.
    /// The preview is made only on a press.
    /// </summary>
    SchedulePrize Describe(DailyPrize prize, DailyRewardType type) =>
        new(SkinIndicatorFactory.Describe(prize.Content).MaxBy(thing => thing.Rank), () =>
            LobbyUIManager.Show(DailyRewardsManager.GetPreview(prize, UIDailyTaskListView.NameOf(type)))
        );

    /// <summary>Days begin at midnight in UTC, wherever the player is. A single one needs no end.</summary>
    static string Say(DateTime start, DateTime end)
    {
        (string first, string last) = (Formatter.FormatDay(start), Formatter.FormatDay(end.AddTicks(-1)));
        // The end is exclusive, so a tick is taken off: Monday to Tuesday midnight gives Monday
        // alone, to Thursday midnight Monday – Wednesday.
        return first == last ? first : $"{first} – {last}";
    }
}
