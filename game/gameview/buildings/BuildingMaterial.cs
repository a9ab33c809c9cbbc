using Mercavia.Engine;

namespace Mercavia;

/// <summary>What paints a building: in its owner's colour, and otherwise while its cell is without light.</summary>
public interface IBuildingMaterial
{
    PlayerColor Color { get; }

    bool IsDarkened { get; set; }

    /// <summary>Null leaves it as it is.</summary>
    ColorEffect? Material { get; }
}

public sealed class BuildingMaterial(ColorEffect? standardMaterial, ColorEffect? darkenedMaterial, PlayerColor color) : IBuildingMaterial
{
    public PlayerColor Color => color;

    public bool IsDarkened { get; set; }

    public ColorEffect? Material => IsDarkened ? darkenedMaterial : standardMaterial;
}

/// <summary>A building that has no owner yet.</summary>
public sealed class NoMaterial : IBuildingMaterial
{
    public PlayerColor Color => PlayerColor.Undefined;

    public bool IsDarkened { get; set; }

    public ColorEffect? Material => null;
}
