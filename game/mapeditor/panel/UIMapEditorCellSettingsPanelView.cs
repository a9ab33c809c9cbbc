/*
 * Opens a cell for editing. Show fills the name, the tray of kinds and the page for the type of
 * the cell, and the events pass on what the maker does, so that the owner of this view acts on it.
 * Pages and tiles are made when first needed and then kept, hidden while they don't fit the cell.
 * Add has to be used to make the view, as it fills the fields on which Show relies.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What can be said of the cell that is open: its name and values on the right, and below the board what it could be instead.</summary>
public sealed class UIMapEditorCellSettingsPanelView : Component
{
    const float TileWidth = 100,
        Gap = 8,
        GroupGap = 26;

    readonly Dictionary<CellType, BaseEditCellData> _pages = [];
    readonly Dictionary<CellKind, TileButton> _kinds = [];
    readonly List<Text> _themes = [];
    SceneObject _settings = null!,
        _kindsTray = null!;
    InputField _name = null!;
    TileButton _hide = null!,
        _save = null!;
    Tabs? _sums;
    CellData _cell = null!;
    UserMapData _map = null!;

    /// <summary>Makes what can be set of a type of cells.</summary>
    public Func<CellType, BaseEditCellData> MakePage { get; set; } = null!;

    public event Action<CellKind>? KindChosen;

    public event Action<string>? NameChanged;

    /// <summary>The cell has another value. Tells whether it looks different, too.</summary>
    public event Action<bool>? Changed;

    public event Action? Hidden,
        SavePressed;

    public bool IsShown => _settings.Active;

    public void Show(CellData cell, UserMapData map)
    {
        // Has to be asked before the fields and the panel change below. The same cell shown again,
        // as after a change, isn't new, so the selection stays where it is.
        bool isNew = !IsShown || _cell != cell;
        (_cell, _map) = (cell, map);
        _settings.Active = _kindsTray.Active = true;
        ShowName();
        // Comes before the selection at the end, which looks up a tile in _kinds and needs it to
        // have been made.
        ShowKinds();
        // All are hidden before one is shown, since the page of this cell may stand under several
        // types.
        foreach (var other in _pages.Values)
            other.Object.Active = false;
        var page = GetPage(cell.CellType);
        page.Object.Active = true;
        // Whoever sets rents sets them on one cell after another, whatever stands there.
        if (page.Sums is { } sums)
        {
            // Done before the page gets its cell, because it draws itself by the tab that is
            // chosen. It's done silently, as the page would otherwise redraw with the cell it had
            // before. A page without tabs leaves _sums alone, so rent is still chosen after a tax
            // cell in between.
            if (_sums != null)
                sums.SetSilently(_sums.Selected);
            _sums = sums;
        }
        page.SetCellData(cell, map);
        // Keys and gamepads go on from what the cell is.
        if (isNew && World.Selection is { Current: not null, ByPointer: false })
            World.Selection.Select(
                _kinds[
                    // Two kinds of the game's own boards aren't offered.
                    CellKinds
                        .For(cell.CellType)
                        .OrderByDescending(kind => kind.Type == cell.CellType)
                        .ThenByDescending(kind => kind.Skin == cell.CellSkin)
                        .First()
                ].Object
            );
    }

    /// <summary>As it was written, if the maker has done so.</summary>
    void ShowName()
    {
        var name = _map.MapConfig.GetCellNameLocalizationKey(_cell.CellId);
        // Silently, or filling the field would count as a new name from the maker.
        _name.SetSilently(name.IsWritten ? name.ToString() : Localization.GetTranslation(name));
    }

    public void Hide() => _settings.Active = _kindsTray.Active = false;

    BaseEditCellData GetPage(CellType type)
    {
        if (_pages.TryGetValue(type, out var page))
            return page;
        // Its class is known only once it's made. If there is a page of that class already, this
        // one is dropped before it's built, and the type is entered with the older one.
        page = MakePage(type);
        // Several types may share one.
        if (_pages.Values.FirstOrDefault(other => other.GetType() == page.GetType()) is { } same)
            return _pages[type] = same;
        var place = _settings.AddRect("Page");
        place.Rect.Place(24, 106, BaseEditCellData.Width, BaseEditCellData.Height);
        // Build puts its controls into the page's own object, so the page has to be attached
        // first.
        place.Add(page);
        page.Build();
        // Subscribed once for each page that is built, however many types share it.
        page.Changed += changesLook =>
        {
            // A change on the page can bring another name, as the choice of a wonder's gift does.
            ShowName();
            Changed.Raise(World, changesLook);
        };
        return _pages[type] = page;
    }

    /// <summary>Tiles are made once, and lie side by side by themes, each of which has room for its name.</summary>
    void ShowKinds()
    {
        foreach (var tile in _kinds.Values)
            tile.Object.Active = false;
        foreach (var name in _themes)
            name.Object.Active = false;
        float x = 20;
        foreach (var theme in CellKinds.For(_cell.CellType).GroupBy(kind => kind.Skin).OrderBy(theme => theme.Key))
        {
            // The value of the theme is the index, which works as long as the values of CellSkin
            // run from 0 without gaps: Add fills the list in their order.
            var name = _themes[(int)theme.Key];
            name.Object.Active = true;
            float letters = name.Measure(Axis.Horizontal)!.Value.Preferred,
                end = x + 2 + letters;
            name.Place(x + 2, 8, letters, 28);
            foreach (var kind in theme)
            {
                if (!_kinds.TryGetValue(kind, out var tile))
                    _kinds[kind] = tile = AddKind(kind);
                tile.Object.Active = true;
                tile.Place(x, 40, TileWidth, 96);
                tile.Chosen = kind == new CellKind(_cell.CellType, _cell.CellSkin);
                x += TileWidth + Gap;
            }
            // A theme is as wide as its tiles or its name, whichever reaches further. From x = 20,
            // two tiles end at 228 and the next theme starts at 262; one tile ends at 120, but
            // with a name 150 wide the theme ends at 172 and the next starts at 206.
            x = Math.Max(x - Gap, end) + Gap + GroupGap;
        }
        // Takes off the space after the last theme and leaves 20 at the edge, as on the left.
        _kindsTray.Rect.At(0, 1, 28, -28, x - GroupGap - Gap + 20, 150);
    }

    TileButton AddKind(CellKind kind)
    {
        var tile = Kit.Tile(_kindsTray, Glaze.Night);
        (tile.Object.Name, tile.ChosenGlaze) = ($"{kind.Skin}{kind.Type}", Glaze.Sea);
        string path =
            $"board/{kind.Skin}/"
            + kind.Type switch
            {
                CellType.City => "Suit2",
                _ => $"{kind.Type}",
            };
        // There may be no landmark for a kind, so this one is allowed to fail. It's used only
        // where no building is drawn.
        World.Assets.TryLoad(path + "_Landmark", out Sprite? landmark);
        var building = kind.Type switch
        {
            CellType.City => World.Assets.Load<Sprite>($"board/{kind.Skin}/Quarter2_3_Color0"),
            CellType.AliceRoom => World.Assets.Load<Sprite>($"board/{kind.Skin}/Quarter2_2_Color0"),
            _ => null,
        };
        float size = Tiles.IsCorner(kind.Type) ? .78f : 1;
        Kit.Surface(tile.Face, new CellLook(World.Assets.Load<Sprite>(path)!, building == null ? landmark : null, building, size))
            .Fill()
            .TakesHits = false;
        tile.Clicked.Add(() => KindChosen.Raise(World, kind));
        return tile;
    }

    public static UIMapEditorCellSettingsPanelView Add(SceneObject parent)
    {
        var root = parent.AddRect("Cell");
        root.Rect.Fill();
        var view = root.Add<UIMapEditorCellSettingsPanelView>();
        var settings = view._settings = Kit.Panel(root).At(1, .5f, -28, 0, 560, 1024).Object;
        view._name = Kit.Field(settings, Locales.GameUI.EditorSettingsTxtCellName, Symbol.PencilSimpleFill).Place(24, 24, 424, 62);
        view._name.MaxLength = 24;
        view._name.Object.Add<RtlInputFixer>();
        view._name.Changed.Add(name => view.NameChanged.Raise(view.World, name));
        view._hide = Kit.IconButton(settings, Glaze.Shell, Symbol.CaretRightBold, 64).At(1, 0, -24, 23);
        view._hide.Clicked.Add(() => view.Hidden.Raise(view.World));
        view._save = Kit.Button(settings, Glaze.Sun, Locales.GameUI.EditorSettingsTxtButtonSave, Symbol.CheckBold).Place(24, 884, 512, 104);
        view._save.Clicked.Add(() => view.SavePressed.Raise(view.World));
        view._kindsTray = Kit.Tray(root).Object;
        foreach (var theme in Enum.GetValues<CellSkin>())
            view._themes.Add(Kit.Label(view._kindsTray, CellKinds.NameOf(theme)).Toned(SKColors.White).Beside());
        // Leaves the view closed, so that the first Show counts as new.
        view.Hide();
        return view;
    }
}
