using Mercavia.Engine;

namespace Mercavia;

/// <summary>Trophies, of which one at most is chosen. What isn't won yet can't be.</summary>
public sealed class UISelectAchivementView : UIWindowCommonView
{
    readonly DynamicScroll<Achievement, TrophyItemView> _trophies = new() { Columns = 5 };
    DynamicScrollRect _list = null!;
    TileButton _ok = null!;

    public Achievement? Chosen { get; set; }

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _ok.BindSource(binder, EventSource.WndSelectAchievementOk, id);
    }

    /// <summary>Those that he has come first.</summary>
    public void ShowAll(IReadOnlyList<Achievement> achievements) =>
        _trophies.ChangeList([.. achievements.OrderByDescending(achievement => achievement.IsUnlocked)]);

    void Pick(Achievement achievement)
    {
        if (!achievement.IsUnlocked)
            return;
        Chosen = achievement == Chosen ? null : achievement;
        foreach (var trophy in _trophies.ObjectPool.GetAllWithState(inUse: true))
            trophy.UpdateChoice();
    }

    [Template(WindowNames.UISelectAchivementWindow)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UISelectAchivementView>();
        var body = view.Frame(new LocaleKey("achievements_txt_choose"), 1196, 920).Body;
        view._list = Kit.Scroll<DynamicScrollRect>(Kit.Hollow(body, Radius.Button).Place(0, 0, 1132, 640).Object, Space.Hair).Fill();
        view._list.Content!.Object.Get<ColumnLayout>()!.Padding = new Padding(12);
        view._trophies.Initiate(view._list, [], 0, new Template("TrophyItem", tile =>
            {
                var trophy = TrophyItemView.Build(tile);
                (trophy.Pick, trophy.IsChosen) = (view.Pick, achievement => achievement == view.Chosen);
            }));
        view._ok = Kit.Button(body, Glaze.Sun, Locales.GameUI.GuiBtnOk, Symbol.CheckBold).Place(166, 660, 800, 116);
    }

    protected override void OnDestroy()
    {
        _trophies.Dispose();
        base.OnDestroy();
    }
}
