namespace Mercavia;

/// <summary>Groups of cell types that the rules treat alike.</summary>
public static class CellsUtils
{
    public static bool IsTrap(this CellType type) => type is CellType.Island or CellType.RogueTrap or CellType.Court;

    /// <summary>Built up level by level.</summary>
    public static bool IsUpgradable(this CellType type) => type is CellType.City or CellType.AliceRoom;

    /// <summary>Bought once; its level follows from how many of the kind one side owns.</summary>
    public static bool IsResortLike(this CellType type) => type is CellType.Resort or CellType.Obelisk;

    /// <summary>Can be owned.</summary>
    public static bool IsBuilding(this CellType type) => type.IsUpgradable() || type.IsResortLike();

    /// <summary>Neither a building nor the start.</summary>
    public static bool IsSpecial(this CellType type) => type != CellType.Start && !type.IsBuilding();
}
