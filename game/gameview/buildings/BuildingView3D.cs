namespace Mercavia;

/// <summary>A building whose levels are painted as they are.</summary>
public sealed class BuildingView3D(
    IBuildingContainer container,
    Func<PlayerColor, IBuildingMaterial> materialProvider,
    IReadOnlyList<Func<IBuildingLevel>> levelBuilders
) : BuildingViewBase(container, materialProvider, levelBuilders);
