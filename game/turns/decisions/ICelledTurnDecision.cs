namespace Mercavia;

/// <summary>A decision for one cell.</summary>
public interface ICelledTurnDecision
{
    /// <summary>-1 for none.</summary>
    int CellId { get; }
}
