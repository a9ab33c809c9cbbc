/*
 * Add builds both faces of the card at once, the task and the wait for the next one, and Switch
 * only turns parts on and off. Three public methods cover the states; the controller picks one
 * after it has set description, prizes and progress. The buttons and the timer are exposed because
 * their actions and end time come from outside.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The quest on a league's card: under way, done, or taken; then the next one is waited for.</summary>
public sealed class LeagueQuestView : Component
{
    public const float Width = 412,
        Height = 180;

    SceneObject _task = null!,
        _next = null!;
    Text _description = null!;
    Engine.Progress _progress = null!;
    PrizeSums _prizes = null!;

    public TileButton GetRewardsButton { get; private set; } = null!;

    /// <summary>Leads to a closer look at what the quest brings.</summary>
    public TileButton ShowRewardsButton { get; private set; } = null!;

    public TimerView NextQuestTimer { get; private set; } = null!;

    public void SetDescription(LocaleKey description, ulong needs) => _description.Translate(description, Formatter.FormatUlong(needs));

    public void SetProgress(ulong has, ulong needs)
    {
        // The cast comes before the division, or whole numbers would give 0 until the end: 3 of 10
        // is .3. needs has to be above 0.
        _progress.Jump((float)has / needs);
        _progress.Caption.Say(Formatter.ShortProgress(has, needs));
    }

    public void SetRewards(IReadOnlyList<Thing> prizes) => _prizes.Show(prizes);

    public void SwitchToShowInfo() => Switch(isRunning: true, isDone: false);

    public void SwitchToGetReward() => Switch(isRunning: false, isDone: true);

    public void SwitchToNextQuestTimer() => Switch(isRunning: false, isDone: false);

    /// <summary>
    /// Neither flag means that the reward is taken, which shows the wait for the next quest. The
    /// prizes and the magnifier belong to the task, so they stay for both other states.
    /// </summary>
    void Switch(bool isRunning, bool isDone)
    {
        (_task.Active, _next.Active) = (isRunning || isDone, !isRunning && !isDone);
        _description.Object.Active = _progress.Object.Active = isRunning;
        GetRewardsButton.Object.Active = isDone;
    }

    public static LeagueQuestView Add(SceneObject card)
    {
        var view = Kit.Surface(card, new PlateLook(Paper.White, Radius.Button)).Sized(Width, Height).Object.Add<LeagueQuestView>();
        var task = view._task = view.Object.AddRect("Task");
        task.Rect.Fill();
        view._description = Kit.Text(task, TextStyle.Strong).Place(20, 14, 372, 36);
        view._progress = Kit.Progress(task, Glaze.Leaf).Place(20, 56, 372, 36);
        // Covers the place of the description and the bar, which works because no state shows it
        // together with them.
        view.GetRewardsButton = Kit.Button(task, Glaze.Leaf, Locales.GameUI.LeaguesTaskBtnGetRewards).Place(20, 16, 372, 74);
        view._prizes = Kit.PrizeSums(task).Place(22, 108, 290, 52);
        view._prizes.Centered = false;
        view.ShowRewardsButton = Kit.IconButton(task, Glaze.Shell, Symbol.MagnifyingGlassBold, 64).At(1, 1, -16, -12);

        var next = view._next = view.Object.AddRect("Next");
        next.Rect.Fill();
        view.NextQuestTimer = TimerView.Bare(next, Locales.GameUI.LeaguesTaskTimerTitle).At(.5f, .5f, 0, 0, 0, 120);
        return view;
    }
}
