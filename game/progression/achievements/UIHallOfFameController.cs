/*
 * Connects the hall's view with the achievement manager. Initialize shows what is already known
 * and asks for a fresh list; each Changed event then runs Refresh, which settles the choice and
 * fills the shelf. Presses on tiles and Refresh both go through Choose, so the pier and the button
 * always change together.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows everything that there is to be proud of. What the player has reached he can let others see in his profile.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndHallOfFame)]
public sealed class UIHallOfFameController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    UIHallOfFame _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UIHallOfFame>(binder, WindowNames.UIHallOfFame, GUILayer.Windows);
        _view.Pick = Choose;
        // Works as a switch: if the trophy on the pier is already the selected one, null is sent
        // and the profile shows none.
        _view.ShowButton.Clicked.Set(() => AchievementManager.Select(_view.Chosen == AchievementManager.Selected ? null : _view.Chosen));
        // Subscribed before Load, so that its answer can't be missed.
        AchievementManager.Changed += Refresh;
        AtClose(() => AchievementManager.Changed -= Refresh);
        if (AchievementManager.Achievements.Count == 0)
            _view.ShowLoading();
        else
            Refresh();
        AchievementManager.Load();
    }

    void Refresh()
    {
        var all = AchievementManager.Achievements;
        // Leaves the view as it is, which on opening means still loading.
        if (all.Count == 0)
            return;
        // Compared by Id, as a new list may hold new objects for the same trophies.
        string? chosen = _view.Chosen?.Id;
        // Keeps the player's choice if it is still there, then falls back to the selected trophy,
        // the first one won, and at last the first of all, which exists since the list isn't
        // empty.
        Choose(
            all.FirstOrDefault(achievement => achievement.Id == chosen)
                ?? AchievementManager.Selected
                ?? all.FirstOrDefault(achievement => achievement.IsUnlocked)
                ?? all[0]
        );
        _view.ShowAll(all);
    }

    void Choose(Achievement achievement)
    {
        _view.Chosen = achievement;
        // Only a trophy that is won can be shown in the profile.
        _view.ShowButton.Object.Active = achievement.IsUnlocked;
        bool isShown = achievement == AchievementManager.Selected;
        _view.ShowButton.Glaze = isShown ? Glaze.Shell : Glaze.Sun;
        _view.ShowButton.Say(new LocaleKey(isShown ? "achievements_btn_hide" : "achievements_btn_show"));
    }
}
