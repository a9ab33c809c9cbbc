/*
 * Keeps one card's quest view in step with the quest service until the controller is disposed.
 * Each Changed event runs Initialize, which looks the league's quest up again, fills the view and
 * follows the quest's progress; each progress value then picks the view's state through Switch.
 */
using R3;

namespace Mercavia;

/// <summary>Shows the present quest of one league on its card, and lets the player take what it brings.</summary>
public sealed class LeagueQuestController : Entity, IDisposable
{
    readonly LeagueQuestView _view;
    readonly string _leagueID;
    IDisposable? _progress;

    public LeagueQuestController(LeagueQuestView view, string leagueID, IContext context)
        : base(context)
    {
        (_view, _leagueID) = (view, leagueID);
        view.GetRewardsButton.ClearBind(() => new TakeLeagueQuestRewards(leagueID, context).Execute());
        LeaguesService.Tasks.Changed += Initialize;
        Initialize();
    }

    public void Dispose()
    {
        LeaguesService.Tasks.Changed -= Initialize;
        _progress?.Dispose();
    }

    void Initialize()
    {
        // The service puts a new object in place of a quest, so the old one's progress must no
        // longer be followed.
        _progress?.Dispose();
        var quest = LeaguesService.Tasks.Tasks.GetValueOrDefault(_leagueID);
        _view.Object.Active = quest != null;
        if (quest == null)
            return;
        // Items with the same ID are added up, since ToDictionary throws on a repeated key: 5 and
        // 10 of one item become 15.
        var prizes = quest
            .Reward.Items.GroupBy(item => item.ItemID)
            .ToDictionary(same => same.Key, same => (ulong)same.Sum(item => item.Amount));
        _view.SetRewards(SkinIndicatorFactory.Describe(prizes));
        _view.ShowRewardsButton.ClearBind(() => LobbyUIManager.Show(new ItemsPreview(prizes, Locales.GameUI.LeaguesTableRewardsTitle)));
        _view.SetDescription(quest.Description, quest.Needs);
        _progress = quest
            .ObserveHas()
            .Subscribe(has =>
            {
                _view.SetProgress(has, quest.Needs);
                Switch(quest);
            });
    }

    void Switch(LeagueTaskData quest)
    {
        // Asked first, because a collected quest can be completed as well and would otherwise
        // offer its reward again.
        if (quest.Reward.Collected)
        {
            _view.SwitchToNextQuestTimer();
            _view.NextQuestTimer.Run(TimeProvider, LeaguesService.Tasks.GetQuestEndTime());
        }
        else if (quest.IsCompleted)
            _view.SwitchToGetReward();
        else
            _view.SwitchToShowInfo();
    }
}
