namespace Mercavia;

/// <summary>
/// Registers a command for what happens on a cell. It needs a constructor that takes the board and the cell. One object serves every
/// landing of a match, so each run must start afresh.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class OnCellAttribute(CellCommand command) : Attribute
{
    public CellCommand Command { get; } = command;

    /// <summary>The lesson's own form of a command.</summary>
    public bool InTutorial { get; init; }
}
