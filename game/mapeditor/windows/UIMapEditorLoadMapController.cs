/*
 * Lists the boards that the editor can go on with and reports the choice, or a deletion, through
 * the callbacks in BoardToOpen. Fill builds the list anew: Add puts up a tile at once and its map
 * follows when loaded, while Select marks a tile and shows its details. The dictionary joins the
 * two, as it holds tile and map under the board's id. After a deletion the list is filled again,
 * and once more when the editor has had to move on to another board.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Which board the editor goes on with.</summary>
/// <param name="Present">What it has open.</param>
/// <param name="Chosen">Gets another one. The window is closed then.</param>
/// <param name="Deleted">The one that it has open is no more. It calls back when it has the next.</param>
/// <param name="OfTournaments">Offers those of tournaments in place of the player's own.</param>
public sealed record BoardToOpen(
    Func<UserMapData> Present,
    Action<BaseMapDefinition> Chosen,
    Action<Action> Deleted,
    bool OfTournaments = false
) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window =>
        OfTournaments ? LogicAtomWindowLobby.WndDevTournamentLoadMap : LogicAtomWindowLobby.WndMapEditorLoadMap;
}

/// <summary>Shows all boards that can be opened, and throws away those that the player doesn't want any more.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndMapEditorLoadMap)]
[LobbyWindow(LogicAtomWindowLobby.WndDevTournamentLoadMap)]
public sealed class UIMapEditorLoadMapController(IContext context) : RequestWindow<BoardToOpen>(context)
{
    /// <summary>
    /// Keyed by ItemId. Map is null while the board is still loading, which ShowChosen answers with
    /// a disabled button. Select reads the entry directly, so a board must be added before it is
    /// selected.
    /// </summary>
    readonly Dictionary<string, (MapEditorMapItemView View, UserMapData? Map)> _viewsByDefinitionId = [];
    UIMapEditorLoadMapView _view = null!;
    BoardToOpen _request = null!;
    BaseMapDefinition _selected = null!;

    protected override void Open(IUIBinder binder, BoardToOpen request)
    {
        _request = request;
        // The editor closed this panel when it opened, so it is shown only as long as this window
        // is.
        LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndTopPanel);
        AtClose(() => LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndTopPanel));
        _view = CreateView<UIMapEditorLoadMapView>(binder, WindowNames.UIMapEditorLoadMapView, GUILayer.Windows);
        _view.AnswersBack = true;
        Fill();
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndMapEditorLoadMapSelectItem, () =>
        {
            // The window closes before Chosen is called, as that may open a question about unsaved
            // changes.
            var chosen = _selected;
            Close(WindowResult.Yes);
            _request.Chosen(chosen);
        });
        binder.BindAction(EventSource.WndMapEditorLoadMapDeleteItem, Delete);
    }

    void Fill()
    {
        var present = _request.Present();
        _view.Clear();
        _viewsByDefinitionId.Clear();
        // Of the player's boards only those whose id is among the MapSlots are listed.
        var own = _request.OfTournaments
            ? [.. new DevTournamentMapCollection(Context).Definitions]
            : new CustomMapCollection(Context).Definitions.Where(map => UserMapManager.MapSlots.Contains(map.ItemId)).ToArray();
        foreach (var map in own)
            Add(map);
        if (!_request.OfTournaments)
        {
            // The free slot is given the open board as its map, so that its details can be shown
            // without loading. It exists only while there are fewer boards than places.
            if (own.Length < UserMapManager.Places)
                Add(new CustomMapFreeSlotDefinition(), present);
            foreach (var map in new CustomMapLastPlayedSlotProvider(Context).Definitions)
                Add(map);
        }
        // Counts the tiles already there, so it has to follow the calls of Add. With 10 places and
        // 3 own boards the free slot is the fourth tile, and 6 empty places are added; for
        // tournaments there is no free slot, and it would be 7.
        _view.FillUp(UserMapManager.Places);
        _view.ShowCount(own.Length, UserMapManager.Places);
        foreach (var preset in MapPresetProvider.Definitions)
            Add(preset, UserMapData.Of(World, preset));
        // Begins with the open board if it is listed, otherwise with the first own board or,
        // without any, the first preset. At least one of them must exist, or First throws.
        Select(
            own.Concat<BaseMapDefinition>(MapPresetProvider.Definitions).FirstOrDefault(map => map.ItemId == present.Id)
                ?? own.Concat<BaseMapDefinition>(MapPresetProvider.Definitions).First()
        );
    }

    void Add(BaseMapDefinition definition, UserMapData? known = null)
    {
        var item = _view.Add(definition);
        item.Tile.Clicked.Add(() => Select(definition));
        // Entered without a map before anything is loaded, so the tile can be selected while its
        // map is on the way.
        _viewsByDefinitionId[definition.ItemId] = (item, null);
        if (known != null)
            Show(known);
        else
            UserMapManager.InitializeUserMap(definition.ItemId, WhileOpen<UserMapData>(Show));

        void Show(UserMapData map)
        {
            // It may have been deleted meanwhile.
            if (!item.Alive())
                return;
            // The check above matters here too: after a refill the same id belongs to a new tile,
            // and a late answer for the old one would overwrite its entry.
            _viewsByDefinitionId[definition.ItemId] = (item, map);
            if (definition.DefinitionType != MapDefinitionType.FreeSlot)
                item.Show(map.MapConfig);
            // The details were shown without a map when the board was selected, so they are shown
            // again now, which also enables the button.
            if (_selected == definition)
                Select(definition);
        }
    }

    void Select(BaseMapDefinition definition)
    {
        _selected = definition;
        foreach (var (id, (view, _)) in _viewsByDefinitionId)
            view.Tile.Chosen = id == definition.ItemId;
        _view.ShowChosen(
            definition,
            _viewsByDefinitionId[definition.ItemId].Map,
            definition.DefinitionType switch
            {
                MapDefinitionType.FreeSlot => (LocaleKey)"editor_load_txt_copy",
                MapDefinitionType.PlayfabMap => Locales.GameUI.EditorLoadTxtLoad,
                _ => Locales.GameUI.EditorLoadPresetTxtLoad,
            }
        );
    }

    void Delete()
    {
        // Kept for the callbacks, since _selected changes whenever Fill runs or another tile is
        // pressed.
        var map = _selected;
        AtClose(
            LobbyUIManager.Ask(
                new DialogData(Emoji.Wastebasket, Locales.GameUI.EditorLoadMapDeleteWarningTxtHeader)
                    .WithDescription(Locales.GameUI.EditorLoadMapDeleteWarningTxtDescription(map.NameLocaleArgs.FirstOrDefault()))
                    .InRed(),
                () =>
                {
                    // Only the refill depends on the window being open. The spinner is hidden
                    // outside of it, so that it goes away even if the window was closed during the
                    // deletion.
                    var refill = WhileOpen(Fill);
                    UIRoot.ShowSpinner(SpinnerFlag.InitSubsystem);
                    UserMapManager.DeleteUserMap(
                        map.ItemId,
                        () =>
                        {
                            UIRoot.HideSpinner(SpinnerFlag.InitSubsystem);
                            refill();
                            // If the open board was the deleted one, the editor loads the next and
                            // then calls refill a second time, so that the list begins with the
                            // board that is open by then.
                            if (map.ItemId == _request.Present().Id)
                                _request.Deleted(refill);
                        },
                        () =>
                        {
                            UIRoot.HideSpinner(SpinnerFlag.InitSubsystem);
                            LobbyUIManager.SomethingWentWrong();
                        }
                    );
                }
            )
        );
    }
}
