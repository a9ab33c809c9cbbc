using Mercavia.Services;

namespace Mercavia;

/// <summary>Marks the player by a region, for those who write to the players of one. Nobody waits for it.</summary>
public abstract class SetPvpRegionTagCommand(IContext context) : Command(context)
{
    protected abstract string GetTag();

    protected abstract CloudScript<RegionTag, Nothing> CreateCloudScript();

    protected override void OnExecute(object?[] args)
    {
        GameService.ExecuteCloudScript(CreateCloudScript().WithPayload(new RegionTag(GetTag())));
        Complete();
    }
}

/// <summary>By the region where he is.</summary>
public sealed class SetConnectedPvpRegionTagCommand(IContext context, string regionCode) : SetPvpRegionTagCommand(context)
{
    protected override string GetTag() => regionCode + "Connected";

    protected override CloudScript<RegionTag, Nothing> CreateCloudScript() => CloudScripts.SelectConnectedRegionTag;
}

/// <summary>By the region that he chose.</summary>
public sealed class SetSelectedPvPRegionTagCommand(IContext context, PvpRegionSetting region) : SetPvpRegionTagCommand(context)
{
    protected override string GetTag() => region + "Selected";

    protected override CloudScript<RegionTag, Nothing> CreateCloudScript() => CloudScripts.SelectSelectedRegionTag;
}
