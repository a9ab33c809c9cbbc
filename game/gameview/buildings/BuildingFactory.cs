/*
 * Turns a cell into a building view in two steps: the owner's seat picks a style and the cell's
 * decoration type picks the data, then the data's names and view type decide what is built. The
 * container is instantiated at once, but levels and materials are handed over as functions that
 * the view calls when it needs them. Levels come from one pool keyed by template name, shared by
 * the buildings this factory makes, so a released level can reappear in another building.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Makes the buildings of a match, each in the style of its cell's owner. Levels that came down are used again.</summary>
public sealed class BuildingFactory
{
    readonly IResourceManager _resourceManager;
    readonly World _world;
    readonly BuildingsDecorationsConfig _buildingsConfig;

    public BuildingFactory(IContext context, BuildingsDecorationsConfig buildingsConfig)
    {
        (_world, _resourceManager, _buildingsConfig) = (context.World, context.GetResourceManager(), buildingsConfig);
        // CreateBuildingLevel is the pool's way to make a level for a name.
        BuildingsPool = new Pool<string, IBuildingLevel>(CreateBuildingLevel);
    }

    /// <summary>By name of the level's template.</summary>
    public IPool<string, IBuildingLevel> BuildingsPool { get; }

    /// <summary>Null, with a line in the log, for a cell without an owner or a style that has nothing for its place.</summary>
    /// <param name="order">Drawing order of the cell.</param>
    public IBuildingView? CreateBuilding(Cell cell, int order)
    {
        // The pattern covers both a cell without an owner and an owner without room info.
        if (cell.GetOwner()?.NetPlayer.RoomInfo is not { } seat)
        {
            _world.Log.Error($"BuildingData doesn't exist for cell: {cell.Id}, {cell.CellData.CellType}");
            return null;
        }
        if (!_buildingsConfig.TryGetDecorationData(seat.BuildingsType, out var style))
        {
            _world.Log.Error($"Failed to get building config for build type {seat.BuildingsType}");
            return null;
        }
        return style.TryGetBuildingData(cell.CellData.DecorationType, out var data)
            ? CreateBuilding(cell.CellData, data, style.BuildingsType, order)
            : null;
    }

    /// <summary>
    /// Works from plain cell data, so the caller chooses the style and no owner is looked up.
    /// </summary>
    public IBuildingView? CreateBuilding(CellData cell, IBuildingData data, BoardDecorationBuilding buildingsType, int order)
    {
        // A copy, because the last name may be changed below and the list in the data is shared by
        // all cells that use it. For a cell type with a final form the suit's number divided by 10
        // is appended: CityHotel with suit 30 becomes CityHotel3, a name that BuildingTemplates
        // registers. The list must hold at least one name then.
        string[] levels = [.. data.LevelBuildingNames];
        // Hotels are each city's own.
        if (cell.CellType.IsBuildingCellWithFinalForm())
            levels[^1] += (int)cell.SuitId / 10;
        string container = data.GetContainerName(buildingsType);
        var materials = GetMaterialFunctor(data, buildingsType);
        // Only the 2D view gets the drawing order and the sprite names; an unlisted view type
        // gives null.
        return data.ViewType switch
        {
            ViewType.view3d => CreateBuilding3D(container, materials, levels),
            ViewType.view2d or ViewType.view2dV2 => CreateBuilding2D(container, data.GetSpriteData, order, materials, levels),
            _ => null,
        };
    }

    IBuildingView CreateBuilding3D(string containerName, Func<PlayerColor, IBuildingMaterial> materialProvider, string[] levels) =>
        new BuildingView3D(CreateContainer(containerName), materialProvider, LevelBuilders(levels));

    IBuildingView CreateBuilding2D(
        string containerName,
        Func<int, PlayerColor, IBuildingSpriteData> spriteNameProvider,
        int order,
        Func<PlayerColor, IBuildingMaterial> materialProvider,
        string[] levels
    ) =>
        new BuildingView2D(
            CreateContainer(containerName),
            _resourceManager,
            order,
            materialProvider,
            LevelBuilders(levels),
            spriteNameProvider
        );

    /// <summary>
    /// Both names are composed once, and the returned function fills in the colour at each call. It
    /// makes a new BuildingMaterial every time, so darkening one building leaves the others as they
    /// are.
    /// </summary>
    Func<PlayerColor, IBuildingMaterial> GetMaterialFunctor(IBuildingData data, BoardDecorationBuilding buildingsType)
    {
        string standard = data.GetMaterialName(buildingsType, isDark: false),
            darkened = data.GetMaterialName(buildingsType, isDark: true);
        return color => GetBuildingMaterial(standard, darkened, color);
    }

    IBuildingMaterial GetBuildingMaterial(string standard, string darkened, PlayerColor color) =>
        new BuildingMaterial(
            _resourceManager.Load<ColorEffect>(string.Format(standard, (int)color)),
            _resourceManager.Load<ColorEffect>(string.Format(darkened, (int)color)),
            color
        );

    /// <summary>
    /// The name must belong to a template whose root carries a BuildingContainer; a null from
    /// either lookup isn't handled here.
    /// </summary>
    BuildingContainer CreateContainer(string name) => _resourceManager.Load<Template>(name)!.Instantiate(_world).Get<BuildingContainer>()!;

    /// <summary>
    /// Nothing is taken from the pool until a view calls the function for the level it is about to
    /// show.
    /// </summary>
    Func<IBuildingLevel>[] LevelBuilders(string[] levels) =>
        [.. levels.Select(name => new Func<IBuildingLevel>(() => BuildingsPool.Get(name)))];

    IPoolElement<IBuildingLevel> CreateBuildingLevel(string fileName)
    {
        var level = _resourceManager.Load<Template>(fileName)!.Instantiate(_world);
        // A template that brings its own level component, as those of DisplayedBuilding2D do,
        // keeps it; any other gets a DisplayedBuilding, which drives the pictures and animator it
        // finds.
        return level.Get<IPoolElement<IBuildingLevel>>() ?? level.Add<DisplayedBuilding>();
    }
}
