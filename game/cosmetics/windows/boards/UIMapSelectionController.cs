namespace Mercavia;

/// <summary>
/// Lets the player choose the board of his private matches. The choice is kept at once; whoever opened the window learns it when it closes,
/// also when nothing was changed.
/// </summary>
[LobbyWindow(LogicAtomWindowLobby.WndMapSelection)]
public sealed class UIMapSelectionController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    const string SELECTED_DIALOG_KEY = "map_dlg_select_slot";

    MapDefinition[] _mapsDefinitions = [];
    UIMapSelectionView _view = null!;
    Action<IMapDefinition>? _changeMap;

    /// <param name="args">What gets the chosen board, an <see cref="Action{IMapDefinition}"/>; nothing where no table waits for it.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _changeMap = args.FirstOrDefault() as Action<IMapDefinition>;
        _mapsDefinitions = [.. MapProvider.Definitions];
        _view = CreateView<UIMapSelectionView>(binder, WindowNames.UIMapSelectionView, GUILayer.TopWindows, WindowId);
        foreach (var map in _mapsDefinitions)
        {
            var tile = _view.Add(new AggregatedItemInfo(ResourceManager, map, map, () => StatusOf(map), 1));
            tile.Clicked.Add(() => Select(map));
        }
        _view.Refresh();
    }

    ItemStatus StatusOf(MapDefinition map) => SelectedMapProvider.IsSelected(map.ItemId) ? ItemStatus.Selected : ItemStatus.Available;

    void Select(MapDefinition map)
    {
        if (SelectedMapProvider.IsSelected(map.ItemId))
        {
            LobbyUIManager.ShowWindow(
                LogicAtomWindowLobby.WndModalDialog,
                new DialogData().WithDescription(SELECTED_DIALOG_KEY).WithButton(Locales.GameUI.GuiBtnOk, ButtonCommands.Close)
            );
            return;
        }
        SelectedMapProvider.TrySelect(0, map.ItemId);
        _view.Refresh();
    }

    protected override void OnClose()
    {
        if (Array.Find(_mapsDefinitions, map => SelectedMapProvider.IsSelected(map.ItemId)) is { } chosen)
            _changeMap?.Invoke(chosen);
        base.OnClose();
    }
}
