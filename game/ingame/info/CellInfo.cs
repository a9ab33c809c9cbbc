namespace Mercavia;

/// <summary>Tells about a cell of the board, in the window of its kind.</summary>
/// <param name="IsLesson">The window can't be left then.</param>
public sealed record CellInfo(Cell Cell, bool IsLesson = false) : IWindowRequest<LogicAtomWindowGameplay>
{
    public LogicAtomWindowGameplay Window =>
        Cell.CellData.CellType switch
        {
            CellType.AliceRoom => LogicAtomWindowGameplay.WndInfoAliceRoom,
            var type when type.IsNotUpgradableBuildingCell() => LogicAtomWindowGameplay.WndInfoResort,
            var type when type.IsBuilding() => LogicAtomWindowGameplay.WndInfoCity,
            _ => LogicAtomWindowGameplay.WndSpecialCellInfo,
        };
}
