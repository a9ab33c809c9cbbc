/*
 * Shows the styles as a scrolling grid, with a toggle for all and a button to apply. The view
 * decides nothing: presses go out through the callback and the two bound sources, and the new
 * state comes back through ShowIndication. The tiles don't hold that state but ask for it by
 * index.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>All styles of a collection, a switch for all at once, and how much there is to see with them.</summary>
public sealed class UIFiltersWindowView : UIWindowCommonView
{
    const int Columns = 4;

    readonly DynamicScroll<IFilterData, UISkinFilterView> _filters = new() { Columns = Columns };
    DynamicScrollRect _list = null!;
    Toggle _setAllToggle = null!;
    TileButton _applyButton = null!;
    Text _count = null!;
    /// <summary>
    /// Owned by the caller and kept as it is, not copied. Empty until the first ShowIndication.
    /// </summary>
    IReadOnlyList<bool> _isOn = [];

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _setAllToggle.BindSource(binder, EventSource.WndFiltersSetAll, id);
        _applyButton.BindSource(binder, EventSource.WndFiltersApply, id);
    }

    public void ShowFilters(IReadOnlyList<IFilterData> filters, Action<int> press) =>
        _filters.Initiate(_list, filters, 0, new Template("UISkinFilter", root =>
            {
                UISkinFilterView.Build(root);
                // The tiles read the field anew each time they ask, so a later list reaches them
                // too. An index beyond the list counts as on, which covers tiles filled before the
                // first ShowIndication.
                var filter = root.Get<UISkinFilterView>()!;
                (filter.Press, filter.IsOn) = (press, index => index >= _isOn.Count || _isOn[index]);
            }));

    public void ShowIndication(IReadOnlyList<bool> isOn, bool isAllOn)
    {
        _isOn = isOn;
        // Tiles not in use are left out; they ask for their state when they are next filled.
        foreach (var filter in _filters.ObjectPool.GetAllWithState(inUse: true))
            filter.ShowIndication();
        // This only mirrors the state. If it counted as a press, WndFiltersSetAll would switch all
        // styles over again.
        _setAllToggle.SetSilently(isAllOn);
    }

    /// <summary>Says how many items are left to see.</summary>
    public void ShowCount(int items) => _count.Content = Formatter.FormatInt(items);

    [Template(WindowNames.UIFiltersWindowView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIFiltersWindowView>();
        var body = view.Frame(Locales.GameSkins.SkinsTxtFilterHeader, 1480, 920).Body;
        view._list = Kit.Scroll<DynamicScrollRect>(Kit.Hollow(body, Radius.Button).Place(0, 0, 1416, 640).Object).Fill();
        var all = Kit.Hollow(body, Radius.Button).Place(0, 664, 560, 108).Object;
        Kit.Text(all, TextStyle.Name, Locales.GameSkins.SkinsTxtFilterShow).Place(32, 0, 380, 108);
        view._setAllToggle = Kit.Toggle(all).At(1, .5f, -28, 0);
        view._applyButton = Kit.Button(body, Glaze.Sun, Locales.GameSkins.SkinsBtnFilterApply, Symbol.CheckBold).Place(584, 660, 832, 116);
        var count = Kit.Plate(view._applyButton.Face, .12f).At(1, .5f, -28, 0, 120, 60);
        // The plate lies on the button's face and would otherwise take presses meant for the
        // button.
        count.TakesHits = false;
        view._count = Kit.Text(count.Object, TextStyle.Name).Toned(Glaze.Sun.Text).Aligned(Alignment.Center).Fill();
    }
}
