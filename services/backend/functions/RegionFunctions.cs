namespace Mercavia.Services;

/// <summary>The regions that a player chose and reached, by which players could be told apart.</summary>
static class RegionFunctions
{
    const int LongestTag = 100;

    [CloudFunction("SelectSelectedRegionTag")]
    static void Select(BackendCall call, RegionTag region) => Write(call, "SelectedRegion", region);

    [CloudFunction("SelectConnectedRegionTag")]
    static void Connect(BackendCall call, RegionTag region) => Write(call, "ConnectedRegion", region);

    static void Write(BackendCall call, string key, RegionTag region)
    {
        if (region.Tag.Length > LongestTag)
            throw new FunctionException("There is no such region");
        call.Data.WriteState(call.PlayerId, key, region);
    }

    /// <summary>One of each kind at most.</summary>
    public static IEnumerable<string> TagsOf(BackendCall call) =>
        from key in (string[])["SelectedRegion", "ConnectedRegion"]
        let region = call.Data.ReadState<RegionTag>(call.PlayerId, key)
        where region != null
        select region.Tag;
}

/// <summary>A region, and whether the player chose or reached it.</summary>
public sealed record RegionTag(string Tag);
