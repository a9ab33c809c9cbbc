namespace Mercavia.Services;

/// <summary>The regions that a player chose and reached, by which players could be told apart.</summary>
static class RegionFunctions
{
    [CloudFunction("SelectSelectedRegionTag")]
    static void Select(BackendCall call, RegionTag region) => call.Data.WriteState(call.PlayerId, "SelectedRegion", region);

    [CloudFunction("SelectConnectedRegionTag")]
    static void Connect(BackendCall call, RegionTag region) => call.Data.WriteState(call.PlayerId, "ConnectedRegion", region);

    /// <summary>One of each kind at most.</summary>
    public static IEnumerable<string> TagsOf(BackendCall call) =>
        from key in (string[])["SelectedRegion", "ConnectedRegion"]
        let region = call.Data.ReadState<RegionTag>(call.PlayerId, key)
        where region != null
        select region.Tag;

    sealed record RegionTag(string Tag);
}
