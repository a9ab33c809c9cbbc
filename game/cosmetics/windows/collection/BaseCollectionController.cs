using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// A screen on which the player chooses what he wears of one kind. A click wears what is his; what he hasn't got is only shown, and what lies
/// packed in his inventory is unpacked first. Each kind says where its items come from, and has a view.
/// </summary>
public abstract partial class BaseCollectionController<TDefinition>(IContext context) : Window<LogicAtomWindowLobby>(context)
    where TDefinition : class, IItemDefinition, IItemWithAvaliableProperty
{
    const int INDEX_NOT_SELECTED = -1;

    int _windowId;
    UIBaseCollectionView<TDefinition> _view = null!;
    AggregatedItemInfo[] _items = [];
    IItemPlatformAggregator _owned = null!;
    IFiltersProvider? _filters;
    BoolVariable _onlyMine = null!;
    Variable<string[]> _seen = null!;

    /// <summary>The place into which the next item goes. Of several the player has to choose one first.</summary>
    int _indexSelected;

    IFilterData[] Filters => _filters?.FiltersDataArray ?? [];

    /// <summary>A part of another window in which the view stands, as a tab does. Without one it is a screen of its own.</summary>
    public SceneObject? Place { get; set; }

    protected abstract IItemManagerActivator<TDefinition> ActivatedItemsProvider { get; }

    protected abstract ISelectedItemsProvider SelectedItemsProvider { get; }

    /// <summary>The styles by which the collection can be filtered. Null where it can't.</summary>
    protected virtual ISetProvider<TDefinition>? SetProvider => null;

    /// <summary>Keeps which styles are hidden.</summary>
    protected virtual IVariable<Dictionary<string, bool>?>? FilterSettings => null;

    protected abstract string ViewPrefabName { get; }

    /// <summary>The beginning of what the window says, as "dice" of "dice_dlg_locked".</summary>
    protected abstract string Texts { get; }

    LocaleKey StandartLockedKey => Texts + "_dlg_locked";

    LocaleKey SelectedDialogKey => Texts + "_dlg_selected";

    LocaleKey SelectSlotDialogKey => Texts + "_dlg_select_slot";

    LocaleKey ActivationDialogKey => Texts + "_dlg_collection_confirm";

    /// <summary>What the card calls an item that the player wears.</summary>
    protected abstract LocaleKey OwnKey { get; }

    /// <summary>What is large while no place is chosen.</summary>
    protected virtual string ShownFirst => SelectedItemsProvider.Selection[0];

    /// <summary>Whether the player learns of an item only when he has it.</summary>
    protected virtual bool IsHidden(TDefinition definition) => false;

    /// <summary>Whether tiles have a button that shows an item at work without wearing it.</summary>
    protected virtual bool CanBeTried => false;

    /// <summary>Whether the switch for what is his stays as he left it.</summary>
    protected virtual bool KeepsOnlyMine => true;

    /// <summary>The player has chosen an item.</summary>
    protected virtual void OnWorn(TDefinition definition) { }

    /// <summary>Lets those at his table see it at once, where he has one.</summary>
    /// <param name="property">Of <see cref="RoomPlayerInfo"/>.</param>
    protected void TellTable(string property, string value) =>
        StartupManager.CurrentRoomSettings?.UpdateCurrentPlayerProperty(property, value);

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        if (_windowId == 0)
            _windowId = WindowAggregator.GetFreeWindowId();
        _unpacked = null;
        _owned = ItemPlatformAggregator.UsingPlatforms(InventoryHelper.AllPlatforms);
        _onlyMine = new BoolVariable(Variables.GetPath(Texts + "ShowOwned"), false);
        _seen = new Variable<string[]>(Variables.GetPath(Texts + "Seen"));
        _filters = SetProvider is { } sets
            ? new FiltersProvider<TDefinition>(sets, FilterSettings?.Value, settings => FilterSettings?.Value = settings)
            : null;
        _view = Place is { } place
            ? CreateView<UIBaseCollectionView<TDefinition>>(binder, World.Templates.Get(ViewPrefabName)!, place, _windowId)
            : CreateView<UIBaseCollectionView<TDefinition>>(binder, ViewPrefabName, GUILayer.Windows, _windowId);
        _indexSelected = _view.Slots.Count > 0 ? INDEX_NOT_SELECTED : 0;
        _view.Grid.Pick = OnClickCollectionBtn;
        _view.Grid.OnInfoButtonClick = OnItemInfoButtonClick;
        _view.Grid.Try = CanBeTried ? ShowSlotPreview : null;
        _view.Grid.ShowAll = ShowAll;
        _view.Grid.ShowOnlyAvailableItems = KeepsOnlyMine && _onlyMine.Value;
        // Its chests hold such pieces, and single ones are sold for stardust.
        if (LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndStore))
            _view.Card.OpenShop = () => LobbyUIManager.Show(new ShopVisit(LogicAtomWindowLobby.WndCinemaStore));
        foreach (var (index, slot) in _view.Slots.Index())
            slot.Clicked.Add(() => ChooseSlot(index));
        _view.Offer?.Follow(this, PlacingID.CharacterCollection);
        ListItems();
        AtClose(RememberSeen);
        ShowItems();
        SetupSelectedPreviews();
        ShowWorn();
        _owned.InventoryDataUpdated += OnActivatedItemsUpdated;
        AtClose(() => _owned.InventoryDataUpdated -= OnActivatedItemsUpdated);
        SelectedItemsProvider.ItemSelected += OnItemSelected;
        AtClose(() => SelectedItemsProvider.ItemSelected -= OnItemSelected);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        binder.BindAction(EventSource.ShowAvailableItems, ShowOnlyAvailable, _windowId);
        binder.BindAction(EventSource.WndShowFiltersBtn, ShowFilterWindow, _windowId);
    }

    ItemStatus GetStatus(string itemId) =>
        SelectedItemsProvider.IsSelected(itemId) ? ItemStatus.Selected
        : ActivatedItemsProvider.IsActivated(itemId) ? ItemStatus.Available
        : _owned.GetItemsQuantity(itemId) > 0 ? ItemStatus.Deactivated
        : ItemStatus.Missing;

    /// <summary>What is new comes first, then all that the player has. The order holds while he looks at it.</summary>
    void ListItems()
    {
        var seen = new HashSet<string>(_seen.Value ?? []);
        (AggregatedItemInfo Info, int Rank) Describe(TDefinition item)
        {
            string id = item.ItemId;
            var status = GetStatus(id);
            bool isNew = status != ItemStatus.Missing && !item.IsAlwaysAvailable && !seen.Contains(id);
            return (
                new AggregatedItemInfo(ResourceManager, item, item, () => GetStatus(id), _owned.GetItemsQuantity(id)) { IsNew = isNew },
                isNew ? 0
                : status != ItemStatus.Missing ? 1
                : IsHidden(item) ? int.MaxValue
                : 2
            );
        }
        _items =
        [
            .. ActivatedItemsProvider
                .Definitions.Select(Describe)
                .Where(static item => item.Rank < int.MaxValue)
                .OrderBy(static item => item.Rank)
                .Select(static item => item.Info),
        ];
    }

    void RememberSeen() => _seen.Value = [.. _items.Where(static info => info.IsAvailable).Select(static info => info.Definition.ItemId)];

    void ShowItems()
    {
        string[] hidden = [.. Filters.Where(static filter => !filter.IsCurrentlyOn).Select(static filter => filter.SkinId)];
        _view.Grid.Show([
            .. _items.Where(info =>
                (info.IsAvailable || !_view.Grid.ShowOnlyAvailableItems)
                && !hidden.Contains((info.Definition as SkinItemDefinitionBase)?.Skin)
            ),
        ]);
        _view.Grid.ShowCount(_items.Count(static info => info.IsAvailable), _items.Length);
        _view.Grid.ShowFiltered(hidden.Length > 0);
    }

    void ShowOnlyAvailable()
    {
        if (KeepsOnlyMine)
            _onlyMine.Value = _view.Grid.ShowOnlyAvailableItems;
        ShowItems();
    }

    void ShowFilterWindow() =>
        LobbyUIManager.Show(
            new SkinFilters(Filters, WhileOpen<IReadOnlyList<(string, bool)>>(ApplyFilter))
            {
                CountItems = skin => _items.Count(info => (info.Definition as SkinItemDefinitionBase)?.Skin == skin),
            }
        );

    void ApplyFilter(IReadOnlyList<(string SkinId, bool IsOn)> filters)
    {
        foreach (var (skin, isOn) in filters)
            _filters?.UpdateFilter(skin, isOn);
        _filters?.SaveFilterSettings();
        ShowItems();
    }

    void ShowAll()
    {
        _view.Grid.ShowOnlyAvailableItems = false;
        ShowOnlyAvailable();
        ApplyFilter([.. Filters.Select(static filter => (filter.SkinId, true))]);
    }

    void OnClickCollectionBtn(IAggregatedItemInfo info)
    {
        switch (info.Status)
        {
            case ItemStatus.Missing:
                OnMissingItemClicked(info);
                break;
            case ItemStatus.Deactivated:
                OnDeactivatedItemClicked(info);
                break;
            case ItemStatus.Available:
                OnAvailableItemClicked(info);
                break;
            case ItemStatus.Selected:
                OnSelectedItemClicked(info);
                break;
        }
    }

    protected virtual void OnMissingItemClicked(IAggregatedItemInfo info) => Show(info, StandartLockedKey);

    protected virtual void OnDeactivatedItemClicked(IAggregatedItemInfo info)
    {
        ShowSlotPreview(info);
        AskToUnpack(info);
    }

    protected virtual void OnAvailableItemClicked(IAggregatedItemInfo info)
    {
        if (_indexSelected == INDEX_NOT_SELECTED)
        {
            Show(info, SelectSlotDialogKey);
            return;
        }
        SelectedItemsProvider.TrySelect(_indexSelected, info.Definition.ItemId);
        AudioManager?.PlayFx(Sounds.ThingPlaced);
        OnWorn((TDefinition)info.Definition);
        ShowSlotPreview(info);
    }

    protected virtual void OnSelectedItemClicked(IAggregatedItemInfo info) => Show(info, SelectedDialogKey);

    void OnItemInfoButtonClick(IAggregatedItemInfo info) => LobbyUIManager.Show(new ItemPreview(info.Definition));

    void OnActivatedItemsUpdated(object? sender, EventArgs e)
    {
        ListItems();
        ShowItems();
        WearUnpacked();
    }

    void OnItemSelected(int slot, string itemId)
    {
        _view.Grid.Refresh();
        SetupSelectedPreviews();
    }

    /// <summary>A second time it's given up.</summary>
    void ChooseSlot(int slot)
    {
        _indexSelected = slot == _indexSelected ? INDEX_NOT_SELECTED : slot;
        SetupSelectedPreviews();
        ShowWorn();
    }

    void SetupSelectedPreviews()
    {
        foreach (var (index, slot) in _view.Slots.Index())
        {
            slot.Show(this, Find(SelectedItemsProvider.Selection[index]).Definition);
            slot.Chosen = index == _indexSelected;
        }
    }

    void ShowWorn() =>
        ShowSlotPreview(Find(_indexSelected == INDEX_NOT_SELECTED ? ShownFirst : SelectedItemsProvider.Selection[_indexSelected]));

    /// <summary>Shows an item large, whether the player has it or not.</summary>
    void ShowSlotPreview(IAggregatedItemInfo info) => Show(info, info.KeyDescription);

    void Show(IAggregatedItemInfo info, LocaleKey words)
    {
        _view.Stage.SetDefinition((TDefinition)info.Definition);
        _view.Card.Show(
            info,
            info.Status == ItemStatus.Selected ? OwnKey : (info.Definition as SkinItemDefinitionBase)?.KeySet ?? "",
            words
        );
    }

    /// <summary>What the collection lacks, its first item stands in for.</summary>
    AggregatedItemInfo Find(string? itemId) => Array.Find(_items, info => info.Definition.ItemId == itemId) ?? _items[0];
}
