namespace Mercavia;

/// <summary>Counts the rounds of a match. One ends when the turn comes back to the first player's seat.</summary>
public sealed class BoardTurnCounter
{
    /// <summary>From 1.</summary>
    public uint CurrentTurn { get; private set; } = 1;

    public void IncreaseTurnNumber() => CurrentTurn++;
}
