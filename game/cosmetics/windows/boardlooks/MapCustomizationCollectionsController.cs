namespace Mercavia;

/// <summary>Lets the player choose how a board looks in his matches: the water round it, his buildings and his money.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndMapCustomization)]
public sealed class MapCustomizationCollectionsController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    MapCustomizationCollectionsView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<MapCustomizationCollectionsView>(binder, WindowNames.UIMapCustomizationCollectionView, GUILayer.Windows);
        _view.AnswersBack = true;
        Open(binder, _view.Backgrounds, BackgroundProvider, SelectedBackgroundProvider, place => new UIBackgroundsCollectionController(
            Context
        )
        {
            Place = place,
        });
        Open(
            binder,
            _view.Buildings,
            BuildingsSkinsProvider,
            SelectedBuildingsSkinsProvider,
            place => new UIBuildingsSkinsCollectionController(Context) { Place = place }
        );
        Open(binder, _view.Money, MoneySkinsProvider, SelectedMoneySkinProvider, place => new MoneySkinsCollectionController(Context)
        {
            Place = place,
        });
        _view.SetSelectedTab(_view.Money);
    }

    void Open<T>(
        IUIBinder binder,
        BoardLooksTab tab,
        IDefinitionsCollection<T> all,
        ISelectedItemsProvider worn,
        Func<Engine.SceneObject, IWindow<LogicAtomWindowLobby>> make
    )
        where T : class, IItemDefinition
    {
        var collection = make(tab.Place);
        collection.Initialize(binder);
        AtClose(() => collection.Close());
        void Show(int slot, string id) => tab.Show(all.GetDefinitionOrDefault(id));
        Show(0, worn.Selection[0]);
        worn.ItemSelected += Show;
        AtClose(() => worn.ItemSelected -= Show);
        tab.Button.Clicked.Add(() => _view.SetSelectedTab(tab));
    }

    /// <summary>Leads to the profile, from which the player came.</summary>
    public override void Escape() => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndPlayerProfile);
}
