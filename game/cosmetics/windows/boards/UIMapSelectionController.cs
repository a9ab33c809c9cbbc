/*
 * Opens a window of boards and keeps the player's pick. Open joins the boards of the set and a
 * limited number of others into one array, gives each a tile and leads its click to Select, which
 * writes to SelectedMapProvider at once. Tiles take their status from that provider through
 * StatusOf, and OnClose reports the board that is selected by then.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A board to choose.</summary>
/// <param name="Chosen">Gets it when the window closes, also when nothing was changed. Nobody where no table waits for it.</param>
public sealed record BoardChoice(Action<IMapDefinition>? Chosen = null) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndMapSelection;
}

/// <summary>Lets the player choose the board of his private matches. The choice is kept at once.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndMapSelection)]
public sealed class UIMapSelectionController(IContext context) : RequestWindow<BoardChoice>(context)
{
    MapDefinition[] _mapsDefinitions = [];
    UIMapSelectionView _view = null!;
    Action<IMapDefinition>? _changeMap;

    protected override void Open(IUIBinder binder, BoardChoice request)
    {
        _changeMap = request.Chosen;
        var made = MapProvider.Definitions.Where(static map => map.DefinitionType != MapDefinitionType.OfficialMap);
        // OnClose searches this same array, so only boards listed here can be reported. MostOwn is
        // 2 * 6 = 12.
        _mapsDefinitions = [.. MapSet.Definitions, .. made.Take(UIMapSelectionView.MostOwn)];
        _view = CreateView<UIMapSelectionView>(binder, WindowNames.UIMapSelectionView, GUILayer.TopWindows, WindowId);
        foreach (var map in _mapsDefinitions)
        {
            // The status is passed as a function, since the selection changes while the window is
            // open.
            var info = new AggregatedItemInfo(ResourceManager, map, map, () => StatusOf(map), 1);
            Choice tile;
            if (map.DefinitionType == MapDefinitionType.OfficialMap)
                tile = _view.Add(info, Context.GetBoardPicture(map));
            else
            {
                (tile, var show) = _view.AddOwn(info);
                // The cells come through a callback, so the tile is complete without them.
                UserMapManager.InitializeUserMap(map.ItemId, WhileOpen<UserMapData>(board => show(board.MapConfig)));
            }
            tile.Clicked.Add(() => Select(map));
        }
        _view.Refresh();
    }

    ItemStatus StatusOf(MapDefinition map) => SelectedMapProvider.IsSelected(map.ItemId) ? ItemStatus.Selected : ItemStatus.Available;

    void Select(MapDefinition map)
    {
        if (SelectedMapProvider.IsSelected(map.ItemId))
        {
            LobbyUIManager.Tell(Emoji.WorldMap, Locales.GameSkins.MapTxtHeaderAll, Locales.GameSkins.MapDlgSelectSlot);
            return;
        }
        // The provider has to change before the refresh, because the marks are read from it.
        SelectedMapProvider.TrySelect(0, map.ItemId);
        _view.Refresh();
    }

    protected override void OnClose()
    {
        // Where none of the listed boards is selected, the requester isn't called.
        if (Array.Find(_mapsDefinitions, map => SelectedMapProvider.IsSelected(map.ItemId)) is { } chosen)
            _changeMap?.Invoke(chosen);
    }
}
