/*
 * Builds a card for each league and ties the card in the middle to the league selected in
 * LeaguesService. Moving the row raises CurrentItemChanged, Select passes the league to the
 * service, and the service's League value then sets the disclaimer's text. _leagues keeps the IDs
 * in the order of the cards, so that an index from the scroll can be turned into a league.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Lets the player choose a league. The one in the middle is his.</summary>
public sealed class LeaguesController(IUIBinder binder, SceneObject placeholder, IContext context)
    : ScreenElement<LeaguesView>(binder, placeholder, context)
{
    readonly List<LeagueQuestController> _quests = [];
    string[] _leagues = [];
    IDisposable? _selection;

    public ReadOnlyReactiveProperty<ILeague?> League => LeaguesService.SelectedLeague;

    protected override string ViewPrefabName => LeaguesView.Name;

    protected override void AfterShow()
    {
        LeaguesService.Changed += CreateLeagues;
        View.Scroll.CurrentItemChanged += Select;
        CreateLeagues();
        // He may come from a match.
        LeaguesService.Tasks.RequestTasks();
        _selection = League.Subscribe(league =>
        {
            if (league != null)
                View.GadgetsDisclamer.Say(
                    Locales.GameUI.LeaguesAllowedGadgetDisclamerTxt(league.Gadgets.FreeUsesPerGame, league.Gadgets.MaximumUsesPerGame)
                );
        });
    }

    protected override void AfterHide()
    {
        LeaguesService.Changed -= CreateLeagues;
        _selection?.Dispose();
        RemoveQuests();
        // Forgotten so that the next show builds the cards anew, since their quest controllers
        // have just been disposed.
        _leagues = [];
        if (!View.Destroyed)
            View.Scroll.CurrentItemChanged -= Select;
    }

    /// <summary>Each week has the same ones, as a rule; then their cards stay.</summary>
    void CreateLeagues()
    {
        string[] leagues = [.. LeaguesService.Leagues.Keys];
        // An empty list goes on even when nothing changed, so that ShowCards gets to show the wait
        // sign.
        if (leagues.SequenceEqual(_leagues) && leagues.Length > 0)
            return;
        // Set before the row is focused below: that can raise CurrentItemChanged, and Select looks
        // the index up here.
        _leagues = leagues;
        RemoveQuests();
        var cards = View.ShowCards(leagues.Select(LeagueViewData.Get));
        foreach (var (card, league) in cards.Zip(LeaguesService.Leagues.Values))
        {
            card.SetStakes(league.Bet, league.Prize);
            card.DisplayMainReward(FindMainReward(league));
            _quests.Add(new LeagueQuestController(card.QuestView, league.ID, Context));
        }
        // Without a selected league IndexOf gives -1, which the scroll ignores as out of range.
        View.Scroll.FocusOnItemByIndex(Array.IndexOf(leagues, League.CurrentValue?.ID));
    }

    void RemoveQuests()
    {
        _quests.ForEach(quest => quest.Dispose());
        _quests.Clear();
    }

    /// <summary>Of the prizes for the best, the second is the one to win the league for.</summary>
    Thing? FindMainReward(ILeague league)
    {
        // The list pattern needs two items or more; a shorter list, or no reward that starts at
        // the first place, gives null.
        if (league.Rewards.FirstOrDefault(reward => reward.Places.From <= 1)?.Items is not [_, var main, ..])
            return null;
        var thing = SkinIndicatorFactory.Describe(main.ItemID);
        if (thing == null)
            Log.Error("#leagues can't find item definition for main reward item with id: " + main.ItemID);
        return thing;
    }

    void Select(int index) => LeaguesService.Select(_leagues[index]);
}
