/*
 * Builds a board of 32 cells without a match behind it, for showcases that set its state by hand.
 * The constructor loads the pictures and templates, places the background of the theme, and then
 * lets MapView create the cells through a factory that calls back into Build. Cell makes up the
 * data of each cell from its number and the theme. Afterwards callers reach a cell view through
 * the indexer and change it directly or with Own.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>A board with nobody playing on it, to be put into any state.</summary>
sealed class BoardStage
{
    readonly BuildingsPool _buildings;

    public BoardStage(SceneObject root, CellSkin theme)
    {
        World = root.World;
        root.Get<Canvas>()!.Layer = DrawingLayers.UI;
        World.Drawing.SetLayers(DrawingLayers.All);
        BoardPictures.AddTo(World);
        World.Templates.AddFrom(typeof(BoardPictures).Assembly);
        _buildings = new BuildingsPool(World);
        // Theme and the pool are set before the map is made, because Cell and Build read them.
        Theme = theme;
        Location = World.Assets.Load<Template>("Field_" + theme)!.Instantiate(World).Get<LocationBackground>()!;
        Timeline = Location.Object.Add<Timeline>();
        var factory = new CellViewFactory(World, World.Assets.Load<CellsCatalog>("CellsCatalog")!, Build);
        MapView = new MapView(factory, Timeline);
        Map = new Map(new MapConfig(Enumerable.Range(0, 32).Select(Cell)));
        MapView.Initialize(Map, new CameraService(World, World.Assets.Load<CameraConfig>("CameraConfig")!), Location.LocationParent);
    }

    public World World { get; }
    public CellSkin Theme { get; }
    public LocationBackground Location { get; }
    public Timeline Timeline { get; }
    public MapView MapView { get; }
    public Map Map { get; }

    public CellView this[int cell] => MapView.GetCellViewById(cell);

    /// <summary>Gives a cell to somebody, as it stands after some turns.</summary>
    public void Own(int cell, PlayerColor owner, int level, string rent)
    {
        // The cell needs a building view: a corner or chance cell cannot be owned this way. The
        // rent is reported with a factor of 1, so callers multiply it afterwards.
        var view = this[cell];
        view.SetOwner(owner);
        view.HandleCurrentRentChanged(rent, 1);
        view.BuildingView!.PlayerColor = owner;
        view.BuildingView.SetLevel(level);
    }

    /// <summary>
    /// Called by the cell factory; the buildings share one pool.
    /// </summary>
    IBuildingView Build(Cell cell, int order)
    {
        var data = World.Assets.Load<BuildingsConfig>($"Buildings_{Theme}")!.GetBuildingData(cell.CellData.DecorationType)!;
        return new BuildingView(_buildings, data, new SceneObject(World, "Building"), order);
    }

    RawCellData Cell(int id)
    {
        var wonderland = Theme == CellSkin.Wonderland;
        var type = id switch
        {
            0 => CellType.Start,
            8 => wonderland ? CellType.Court : CellType.Island,
            16 => wonderland ? CellType.TeaParty : CellType.Tournament,
            24 => wonderland ? CellType.TravelWonderland : CellType.TravelNextTurn,
            3 or 12 or 19 => CellType.Chance,
            30 => CellType.Tax,
            4 or 11 or 20 or 27 => CellType.Resort,
            _ => CellType.City,
        };
        var cell = new CellData
        {
            CellId = id, CellSkin = Theme, LineId = id / 8 + 1, NextCellsArray = [(id + 1) % 32],
            CellNameLocalizationKey = $"table_txt_name_cell{id}{(Theme == CellSkin.Classic ? "" : "_" + Theme.ToString().ToLowerInvariant())}",
            LevelSettingsArray = type.IsBuilding() ? [new(1000, 1000), new(1000, 2000), new(1000, 3000), new(1000, 4000), new(1000, 5000)] : [],
        };
        cell.SetCellType(type);
        return new RawCellData(cell);
    }
}
