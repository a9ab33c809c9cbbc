/*
 * Shows the trophies on a shelf and keeps the choice there until the controller reads it. ShowAll
 * puts won ones first; the sort is stable, so within both groups the given order stays. Build sets
 * the shelf and the button, which Chosen and BindInteractiveUIElements need.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Trophies, of which one at most is chosen. What isn't won yet can't be.</summary>
public sealed class UISelectAchivementView : UIWindowCommonView
{
    TrophyShelf _shelf = null!;
    TileButton _ok = null!;

    public Achievement? Chosen
    {
        get => _shelf.Chosen;
        set => _shelf.Chosen = value;
    }

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _ok.BindSource(binder, EventSource.WndSelectAchievementOk, id);
    }

    /// <summary>Those that he has come first.</summary>
    public void ShowAll(IReadOnlyList<Achievement> achievements) =>
        _shelf.Show([.. achievements.OrderByDescending(achievement => achievement.IsUnlocked)]);

    /// <summary>
    /// A press on the chosen trophy takes the choice back, so Chosen may be null again. A press on
    /// one that isn't won changes nothing.
    /// </summary>
    void Pick(Achievement achievement)
    {
        if (achievement.IsUnlocked)
            Chosen = achievement == Chosen ? null : achievement;
    }

    [Template(WindowNames.UISelectAchivementWindow)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UISelectAchivementView>();
        var body = view.Frame(new LocaleKey("achievements_txt_choose"), 1196, 920).Body;
        view._shelf = TrophyShelf.Add(Kit.Hollow(body, Radius.Button).Place(0, 0, 1132, 640).Object);
        view._shelf.Pick = view.Pick;
        view._ok = Kit.Button(body, Glaze.Sun, Locales.GameUI.GuiBtnOk, Symbol.CheckBold).Place(166, 660, 800, 116);
    }
}
