namespace Mercavia;

/// <summary>The master's word that a player may come back.</summary>
/// <param name="RemainingTime">What the sender's match clock shows.</param>
/// <param name="DecisionContainers">
/// Empty: the room's log tells them, and a long match's would be too much for one message.
/// </param>
[WireRecord]
public sealed record HistoryContainer(
    string TargetPlayerId,
    TimeSpan RemainingTime,
    IReadOnlyList<SerializablePlayerDecisionContainer> DecisionContainers
);
