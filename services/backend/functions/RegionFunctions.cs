namespace Mercavia.Services;

/// <summary>The regions that a player chose and reached, by which players could be told apart.</summary>
static class RegionFunctions
{
    [CloudFunction("SelectSelectedRegionTag")]
    static void Select(BackendCall call, RegionTag region) => call.Data.WriteState(call.PlayerId, "SelectedRegion", region);

    [CloudFunction("SelectConnectedRegionTag")]
    static void Connect(BackendCall call, RegionTag region) => call.Data.WriteState(call.PlayerId, "ConnectedRegion", region);

    sealed record RegionTag(string Tag);
}
