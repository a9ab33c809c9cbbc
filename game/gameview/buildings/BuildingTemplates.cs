/*
 * Registers, in one call of AddTo, the templates and colour effects that buildings are later
 * loaded by. Level templates get fixed names, while containers and effects take theirs from
 * BuildingData, which BuildingFactory also asks. A changed level name must therefore be matched in
 * the building data, but a changed container or material pattern carries over by itself.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Gives names to what buildings are made of: their levels, what holds these, and what paints them.</summary>
static class BuildingTemplates
{
    const int CityLevels = Architecture.Levels,
        ResortLevels = 4;

    public static void AddTo(World world)
    {
        // Stops one short of CityLevels, as the hotels below make up the last level, one for each
        // quarter.
        for (int level = 1; level < CityLevels; level++)
            AddLevel(world, $"CityLevel{level}");
        for (int quarter = 1; quarter <= 8; quarter++)
        {
            // Suits are tens: quarter 3 is suit 30, and BuildingFactory divides by 10 to get back
            // to CityHotel3.
            var suit = SuitLook.Of((CellSuit)(quarter * 10));
            AddLevel(world, $"CityHotel{quarter}", suit.Top, suit.Deep, SKColors.White);
        }
        for (int level = 1; level <= ResortLevels; level++)
            AddLevel(world, $"ResortLevel{level}");
        foreach (var type in (CellType[])[CellType.City, CellType.Resort])
        {
            // Made only to compose names; it isn't registered.
            var names = new BuildingData(type);
            foreach (var style in Enum.GetValues<BoardDecorationBuilding>())
            {
                world.Templates.Add(
                    new Template(names.GetContainerName(style), static root => root.Add<BuildingContainer>(), onBoard: true)
                );
                foreach (var color in PlayerColorExtensions.All)
                {
                    var paint = new ColorEffect { MaskColor = color.Glaze().Base };
                    world.Assets.Add(string.Format(names.GetMaterialName(style, isDark: false), (int)color), () => paint);
                    // Starts from the common dark effect and changes only its mask colour, so a
                    // darkened building keeps its owner's colour where a mask applies.
                    world.Assets.Add(string.Format(names.GetMaterialName(style, isDark: true), (int)color), () =>
                        CellRenderer.Dark with
                        {
                            MaskColor = paint.MaskColor,
                        }
                    );
                }
            }
        }
    }

    /// <summary>
    /// Without colours the array is empty, and Build then adds no confetti.
    /// </summary>
    static void AddLevel(World world, string name, params SKColor[] confetti) =>
        world.Templates.Add(new Template(name, root => DisplayedBuilding2D.Build(root, confetti), onBoard: true));
}
