namespace Mercavia;

/// <summary>Between entries of a log as they're kept and as they travel.</summary>
public static class ModelModificationExtensions
{
    /// <param name="seed">The match's.</param>
    public static SerializablePlayerDecisionContainer[] GetDecisions(this IEnumerable<ModelModification> modifications, int seed) =>
        [.. modifications.Select(each => new SerializablePlayerDecisionContainer(each.Index, each.PlayerId, each.Decision, seed))];

    /// <param name="containers">All with a decision that can be read.</param>
    public static ModelModification[] GetModelModifications(this IEnumerable<SerializablePlayerDecisionContainer> containers) =>
        [.. containers.Select(each => new ModelModification(each.Index, each.PlayerID, each.GetDecision()!))];
}
