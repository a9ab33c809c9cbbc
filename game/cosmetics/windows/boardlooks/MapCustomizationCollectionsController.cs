namespace Mercavia;

/// <summary>Lets the player choose how a board looks in his matches: the water round it, his buildings and his money.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndMapCustomization)]
public sealed class MapCustomizationCollectionsController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    // Their controls are bound by numbers of their own, so there is one of each for all openings.
    readonly UIBackgroundsCollectionController _backgrounds = new(context);
    readonly UIBuildingsSkinsCollectionController _buildings = new(context);
    readonly MoneySkinsCollectionController _money = new(context);
    MapCustomizationCollectionsView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<MapCustomizationCollectionsView>(binder, WindowNames.UIMapCustomizationCollectionView, GUILayer.Windows);
        Open(binder, _view.Backgrounds, _backgrounds, BackgroundProvider, SelectedBackgroundProvider);
        Open(binder, _view.Buildings, _buildings, BuildingsSkinsProvider, SelectedBuildingsSkinsProvider);
        Open(binder, _view.Money, _money, MoneySkinsProvider, SelectedMoneySkinProvider);
        _view.SetSelectedTab(_view.Money);
    }

    void Open<T>(
        IUIBinder binder,
        BoardLooksTab tab,
        BaseCollectionController<T> collection,
        IDefinitionsCollection<T> all,
        ISelectedItemsProvider worn
    )
        where T : class, IItemDefinition, IItemWithAvaliableProperty
    {
        collection.Place = tab.Place;
        ((IWindow<LogicAtomWindowLobby>)collection).Initialize(binder);
        AtClose(() => collection.Close());
        void Show(int slot, string id) => tab.Show(all.GetDefinitionOrDefault(id));
        Show(0, worn.Selection[0]);
        worn.ItemSelected += Show;
        AtClose(() => worn.ItemSelected -= Show);
        tab.Button.Clicked.Add(() => _view.SetSelectedTab(tab));
    }
}
