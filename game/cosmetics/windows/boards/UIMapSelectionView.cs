/*
 * Lays out two groups of tiles under one title: a row of large cards and a grid of small ones.
 * Build makes both containers and hides the second group; Add and AddOwn then put a tile into one
 * of them and record it with its item info in _maps. Refresh walks that list to set the marks, so
 * it has to run once the tiles are there and again after each change of the selection. Both
 * templates share Build and differ in the title.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The game's boards side by side, each with its picture and what it is about; below them, smaller, those that players have made.</summary>
public sealed class UIMapSelectionView : UIWindowCommonView
{
    const float Width = 1240,
        CardWidth = 380,
        CardHeight = 448,
        PictureHeight = 214,
        OwnWidth = 188,
        OwnHeight = 158,
        OwnPictureHeight = 90,
        OwnSpacing = 12;

    /// <summary>
    /// Six tiles and five gaps take 6 * 188 + 5 * 12 = 1188 of the 1240 in Width; a seventh column
    /// would need 1388.
    /// </summary>
    const int OwnColumns = 6;

    /// <summary>There is room for so many that players have made.</summary>
    public const int MostOwn = 2 * OwnColumns;

    readonly List<(Choice Tile, IAggregatedItemInfo Info)> _maps = [];
    SceneObject _row = null!,
        _own = null!;
    Text _ownHeader = null!;

    public Choice Add(IAggregatedItemInfo info, Look picture)
    {
        var tile = Kit.Choice(_row).Sized(CardWidth, CardHeight);
        // Down the card, the picture runs from 16 to 230, the name from 244 to 288 and the
        // description from 292 to 432, which leaves 16 of the 448 below.
        Kit.Surface(tile.Body, picture).At(.5f, 0, 0, 16, CardWidth - 32, PictureHeight);
        Kit.Text(tile.Body, TextStyle.Heading).Translate(info.KeyHeader).Aligned(Alignment.Center).At(.5f, 0, 0, 244, CardWidth - 36, 44);
        Kit.Body(tile.Body).Translate(info.KeyDescription).Aligned(Alignment.Upper).At(.5f, 0, 0, 292, CardWidth - 48, 140);
        _maps.Add((tile, info));
        return tile;
    }

    /// <summary>One that a player has made. Its cells follow when they are known.</summary>
    public (Choice Tile, Action<MapConfig> Show) AddOwn(IAggregatedItemInfo info)
    {
        // Build hides both, so the first board added here uncovers the group; without one, neither
        // is seen.
        _ownHeader.Object.Active = _own.Active = true;
        var tile = Kit.Choice(_own);
        var picture = Kit.Surface(tile.Body, new FramedLook(OwnBoards.Water(CellSkin.Classic)))
            .At(.5f, 0, 0, 14, OwnWidth - 26, OwnPictureHeight);
        picture.TakesHits = false;
        var name = Kit.Text(tile.Body, TextStyle.Tiny with { Wraps = true })
            .Toned(Ink.Dark)
            .Translate(info.KeyHeader, [.. info.ArgsHeader])!
            .Aligned(Alignment.Center)
            .At(.5f, 0, 0, OwnPictureHeight + 16, OwnWidth - 20, 46);
        (name.Unbroken, name.LineSpacing) = (.9f, .85f);
        _maps.Add((tile, info));
        // The function holds on to this tile's picture, which keeps its plain water until the
        // caller passes the cells.
        return (tile, map => picture.Look = MapEditorMapItemView.LookOf(World, map));
    }

    /// <summary>Marks the board that is chosen now.</summary>
    public void Refresh()
    {
        // Sets each mark anew from the current status, so the tile chosen before loses its own.
        foreach (var (tile, info) in _maps)
            tile.Chosen = info.Status == ItemStatus.Selected;
    }

    [Template(WindowNames.UIMapSelectionView)]
    static void BuildForMatch(SceneObject root) => Build(root, Locales.GameSkins.MapTxtHeaderAll);

    /// <summary>What a board of one's own can begin with.</summary>
    [Template(WindowNames.UIMapEditorLoadPresetView)]
    static void BuildForEditor(SceneObject root) => Build(root, Locales.GameUI.EditorChooseTxtCreate);

    static void Build(SceneObject root, Phrase title)
    {
        var view = root.Add<UIMapSelectionView>();
        var body = view.Frame(title, Width).Body;
        view._row = body.AddRect("Maps");
        var row = view._row.Add<RowLayout>();
        (row.Spacing, row.Alignment) = (Space.Gutter, Alignment.Center);
        view._ownHeader = Kit.Heading(body).Translate("editor_load_header_playfab_maps")!;
        // Hangs on the header's object, so it is hidden and shown together with the header.
        Kit.Label(view._ownHeader.Object, (LocaleKey)"custom_map_generic_txt_description")
            .Toned(Ink.Soft)
            .Aligned(Alignment.Right)
            .At(1, .5f, 0, 0, Width * .6f, 40);
        view._own = body.AddRect("Own");
        var grid = view._own.Add<GridLayout>();
        (grid.CellSize, grid.Spacing, grid.Columns) = (new(OwnWidth, OwnHeight), new(OwnSpacing), OwnColumns);
        view._ownHeader.Object.Active = view._own.Active = false;
    }
}
