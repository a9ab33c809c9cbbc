namespace Mercavia;

/// <summary>Groups of cell types that the rules treat alike.</summary>
public static class CellsUtils
{
    public static bool IsStartCell(this CellType type) => type == CellType.Start;

    public static bool IsStartCell(this Cell cell) => cell.CellData.CellType.IsStartCell();

    /// <summary>Holds whoever ends a move there.</summary>
    public static bool IsTrap(this CellType type) => type is CellType.Island or CellType.RogueTrap or CellType.Court;

    public static bool IsTrap(this Cell cell) => cell.CellData.CellType.IsTrap();

    /// <summary>Built up level by level.</summary>
    public static bool IsUpgradableBuildingCell(this CellType type) => type is CellType.City or CellType.AliceRoom;

    public static bool IsUpgradableBuildingCell(this Cell cell) => cell.CellData.CellType.IsUpgradableBuildingCell();

    /// <summary>Bought once; its level follows from how many of the kind one side owns.</summary>
    public static bool IsNotUpgradableBuildingCell(this CellType type) => type is CellType.Resort or CellType.Obelisk;

    public static bool IsNotUpgradableBuildingCell(this Cell cell) => cell.CellData.CellType.IsNotUpgradableBuildingCell();

    /// <summary>Its last level is a hotel, which looks like no other building.</summary>
    public static bool IsBuildingCellWithFinalForm(this CellType type) => type == CellType.City;

    public static bool IsBuildingCellWithFinalForm(this Cell cell) => cell.CellData.CellType.IsBuildingCellWithFinalForm();

    /// <summary>One side can have all cells of its suit, and then takes more rent.</summary>
    public static bool IsMonopolizableCell(this Cell cell) => cell.CellData.CellType == CellType.City;

    /// <summary>Can be owned.</summary>
    public static bool IsBuilding(this CellType type) => type.IsUpgradableBuildingCell() || type.IsNotUpgradableBuildingCell();

    public static bool IsBuilding(this Cell cell) => cell.CellData.CellType.IsBuilding();

    /// <summary>Neither a building nor the start.</summary>
    public static bool IsSpecial(this CellType type) => !type.IsStartCell() && !type.IsBuilding();
}
