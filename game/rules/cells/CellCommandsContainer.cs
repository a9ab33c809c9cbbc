namespace Mercavia;

/// <summary>What can happen on one cell. Each command serves every landing of the match; null where nothing happens.</summary>
public sealed record CellCommandsContainer(GameplayCommand? BeforeTurn, GameplayCommand? AfterTurn, GameplayCommand? PassCell);
