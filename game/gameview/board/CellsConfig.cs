/*
 * Finds a cell type's template name in a short list of exceptions, else gives the shared base
 * name.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Templates of the cells of a board.</summary>
public sealed class CellsConfig : Asset
{
    sealed record SpecialCell(CellType CellType, string CellName);

    readonly string _baseCellName = "";
    /// <summary>
    /// Of two entries for one type, the first wins.
    /// </summary>
    readonly SpecialCell[] _overridenCellsArray = [];

    public string GetCellViewName(CellType type) =>
        Array.Find(_overridenCellsArray, cell => cell.CellType == type)?.CellName ?? _baseCellName;
}
