using Mercavia.Engine;

namespace Mercavia;

/// <summary>Ten places for the player's boards, below them what else he can begin with; the chosen board stands large on the right.</summary>
public sealed partial class UIMapEditorLoadMapView : UIAnimatedWindowView
{
    SceneObject _places = null!,
        _lastPlayed = null!,
        _presets = null!;
    Text _count = null!,
        _name = null!,
        _story = null!;
    Surface _picture = null!;
    Text[] _facts = [];
    TileButton _open = null!,
        _delete = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _open.BindSource(binder, EventSource.WndMapEditorLoadMapSelectItem);
        _delete.BindSource(binder, EventSource.WndMapEditorLoadMapDeleteItem);
    }

    /// <summary>Takes all boards away.</summary>
    public void Clear()
    {
        foreach (var group in new[] { _places, _lastPlayed, _presets })
        foreach (var tile in group.Children.ToArray())
            tile.Destroy();
    }

    public void ShowCount(int used, int all) => _count.Say(Localization.GetRxLocale("editor_load_count", used, all));

    /// <summary>Adds a board. Its cells follow when they are known.</summary>
    public MapEditorMapItemView Add(BaseMapDefinition map)
    {
        var (parent, x, y, large) = map.DefinitionType switch
        {
            MapDefinitionType.LastPlayedMap => (_lastPlayed, 0f, 0f, true),
            MapDefinitionType.PlayfabMap or MapDefinitionType.FreeSlot => (
                _places,
                _places.Children.Count % 5 * 255f,
                _places.Children.Count / 5 * 224f,
                false
            ),
            _ => (_presets, _presets.Children.Count * 313f, 0f, true),
        };
        return MapEditorMapItemView.Add(parent, map, large).Place(x, y);
    }

    /// <summary>Shows places that are still free, behind the next one.</summary>
    public void FillUp(int places)
    {
        for (int i = _places.Children.Count; i < places; i++)
        {
            var place = Kit.Hollow(_places, Radius.Button).Place(i % 5 * 255, i / 5 * 224, 244, 210).Object;
            Kit.Surface(place, new PierLook(Free: true)).At(.5f, 0, 0, 44, 180, 90);
            place.Add<OpacityGroup>().Opacity = .55f;
        }
    }

    /// <param name="map">Null until it is known.</param>
    /// <param name="open">What the button does with it.</param>
    public void ShowChosen(BaseMapDefinition chosen, UserMapData? map, Phrase open)
    {
        _name.Say(Localization.GetRxLocale(chosen.LockitKeyName, chosen.NameLocaleArgs));
        // What the game says of its own boards is longer.
        _story.Say(
            chosen is CustomMapDefinitionBase ? Localization.GetRxLocale(chosen.LockitKeyDescription, chosen.DescriptionLocaleArgs) : null
        );
        _open.Say(open);
        _open.Interactable = map != null;
        _delete.Object.Active = chosen.DefinitionType == MapDefinitionType.PlayfabMap;
        _picture.Look = map == null ? null : MapEditorMapItemView.LookOf(World, map.MapConfig);
        var facts =
            map == null
                ? new Phrase[_facts.Length]
                :
                [
                    $"{map.MapConfig.AllCells.Count(cell => cell.CellData.CellType == CellType.City)}",
                    Formatter.MoneyToString(map.RulesConfig.GeneralSettings.PlayerStartingMoney, 3),
                    Localization.GetRxLocale("editor_settings_txt_time_min", (int)map.RulesConfig.DefaultGameModeSettings.TimeMode),
                ];
        foreach (var (text, fact) in _facts.Zip(facts))
            text.Say(fact);
    }
}
