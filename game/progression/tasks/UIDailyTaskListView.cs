/*
 * Shows the daily tasks: a card for each reward type, a row for each task, a countdown and a note.
 * Callers push state in through the Show methods, and BindInteractiveUIElements connects the
 * buttons to events. ShowPrize must run for IndividualTasks before ShowTasks, because ShowTasks
 * passes the picture stored there on to its rows. _prizes and _counts need an entry for a type
 * before ShowPrize is called with it.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What the tasks bring stands over them, whatever can be taken in the light; the finished tasks are on top.</summary>
public sealed partial class UIDailyTaskListView : UIWindowCommonView
{
    readonly Dictionary<DailyRewardType, PrizeCard> _prizes = [];
    readonly Dictionary<DailyRewardType, Text> _counts = [];
    readonly List<DailyTaskView> _tasks = [];
    TimerView _timer = null!;
    TileButton _schedule = null!;
    SceneObject _list = null!;
    Placeholder _placeholder = null!;
    PaperWindow _window = null!;
    SceneObject _matchNote = null!;
    /// <summary>
    /// Rows show the wrapped gift until ShowPrize has found a picture for the individual tasks.
    /// </summary>
    Picture _taskPrize = Emoji.WrappedGift;

    /// <summary>From left to right.</summary>
    public static IReadOnlyList<DailyRewardType> Order { get; } =
    [DailyRewardType.IndividualTasks, DailyRewardType.ThreeTasksReward, DailyRewardType.BonusTasksReward, DailyRewardType.FiveTasksReward];

    public static LocaleKey NameOf(DailyRewardType type) =>
        type switch
        {
            DailyRewardType.ThreeTasksReward => "daily_tasks_txt_three",
            DailyRewardType.BonusTasksReward => "daily_tasks_txt_reward_bonus",
            DailyRewardType.FiveTasksReward => "daily_tasks_txt_all",
            _ => "daily_tasks_txt_each",
        };

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        foreach (var (type, prize) in _prizes)
        {
            // The type goes along as the event's number, which tells the cards apart: the card
            // itself asks for a preview, its Take button for the reward.
            prize.BindSource(binder, EventSource.DailyPrizePreviewBtn, (int)type);
            prize.Take.BindSource(binder, EventSource.DailyPrizeReceiveRewardsBtn, (int)type);
        }
        _schedule.BindSource(binder, EventSource.WndOpenDailyRewardsScheduleBtn, id);
    }

    public void ShowTimeLeft(ITimeProvider clock, double seconds)
    {
        // Zero or less hides the countdown, yet Run still gets its deadline, which is then now or
        // in the past.
        _timer.Object.Active = seconds > 0;
        _timer.Run(clock, clock.GetTime().AddSeconds(seconds));
    }

    /// <summary>Says below the tasks that a match isn't counted yet.</summary>
    public void ShowMatchNote(bool isShown)
    {
        _matchNote.Active = isShown;
        _window.Rect.Height = Height + (isShown ? NoteHeight : 0);
    }

    /// <param name="left">Tasks that are to be done for it.</param>
    public void ShowPrize(DailyRewardType type, IReadOnlyList<Thing> things, PrizeStage stage, int left)
    {
        var card = _prizes[type];
        // Only the thing of highest Rank is pictured. Without one, the card keeps its earlier
        // picture and count, while stage and tasks left still change.
        if (things.MaxBy(thing => thing.Rank) is { } finest)
        {
            card.Art = finest.Picture;
            _counts[type].Content = finest.Count;
            _counts[type].Object.Parent!.Active = finest.Count.Length > 0;
            if (type == DailyRewardType.IndividualTasks)
                _taskPrize = finest.Picture;
        }
        card.Stage = stage;
        card.Line.Translate("daily_tasks_txt_left", left);
    }

    /// <param name="tasks">Each with whether its prize was taken. Without any they are on their way.</param>
    public void ShowTasks(IReadOnlyList<(DailyTaskData Task, bool IsTaken)> tasks)
    {
        if (tasks.Count == 0)
            _placeholder.ShowLoading(Locales.GameUI.LeaderboardTxtLoading);
        else
            _placeholder.ShowEmpty(false);
        // Rows are added but never removed: after five tasks, a call with three hides rows 3 and 4
        // and reuses the first three.
        while (_tasks.Count < tasks.Count)
            _tasks.Add(DailyTaskView.Add(_list));
        foreach (var (i, line) in _tasks.Index())
        {
            line.Object.Active = i < tasks.Count;
            if (i >= tasks.Count)
                continue;
            line.Init(tasks[i].Task);
            line.ShowPrize(_taskPrize, tasks[i].Task.IsCompleted, tasks[i].IsTaken);
        }
    }
}
