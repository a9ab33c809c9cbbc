namespace Mercavia.Services;

/// <summary>Reads the groups that the signed-in player belongs to: those of the regions that he chose and reached.</summary>
public sealed record GetPlayerSegments : BackendRequest<List<PlayerSegment>>
{
    internal override List<PlayerSegment> Answer(BackendCall call) =>
        [.. RegionFunctions.TagsOf(call).Select(tag => new PlayerSegment(tag, tag))];
}

/// <summary>A group of players.</summary>
/// <param name="ABTestParent">The trial that the group is part of, if any.</param>
public sealed record PlayerSegment(string Id, string Name, string? ABTestParent = null);
