namespace Mercavia;

/// <summary>A match's whole log for a player who comes back.</summary>
/// <param name="RemainingTime">What the sender's match clock shows.</param>
[WireRecord]
public sealed record HistoryContainer(
    string TargetPlayerId,
    TimeSpan RemainingTime,
    IReadOnlyList<SerializablePlayerDecisionContainer> DecisionContainers
);
