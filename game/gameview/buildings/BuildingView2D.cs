using Mercavia.Engine;

namespace Mercavia;

/// <summary>A building whose levels get their pictures by level and owner.</summary>
/// <param name="order">Drawing order of its cell.</param>
/// <param name="spriteDataByColorProvider">Names the pictures of a level in a colour.</param>
public sealed class BuildingView2D(
    IBuildingContainer container,
    IResourceManager resourceManager,
    int order,
    Func<PlayerColor, IBuildingMaterial> materialProvider,
    IReadOnlyList<Func<IBuildingLevel>> levelBuilders,
    Func<int, PlayerColor, IBuildingSpriteData> spriteDataByColorProvider
) : BuildingViewBase(container, materialProvider, levelBuilders)
{
    public override void SetLevel(int level) => base.SetLevel(Math.Min(level, MaxBuildingLevel));

    protected override void Dress(IBuildingLevel level, PlayerColor color)
    {
        if (level.Level < 0)
            return;
        var names = spriteDataByColorProvider(level.Level, color);
        level.SetSprites(
            resourceManager.Load<Sprite>(names.SpriteName),
            names.MaskName == null ? null : resourceManager.Load<Sprite>(names.MaskName)
        );
        level.SetOrder(order);
    }
}
