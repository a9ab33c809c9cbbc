/*
 * Declares the two scripts that the subclasses of SetPvpRegionTagCommand run with a RegionTag.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<RegionTag, Nothing> SelectConnectedRegionTag => new("SelectConnectedRegionTag");
    public static CloudScript<RegionTag, Nothing> SelectSelectedRegionTag => new("SelectSelectedRegionTag");
}
