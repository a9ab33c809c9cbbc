/*
 * Passes selection and pings on to the region cards, and binds each card's button under the
 * region's number.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>Regions to choose from, each with its distance.</summary>
public sealed partial class UISelectServer : UIWindowCommonView
{
    readonly Dictionary<PvpRegionSetting, SelectServerRegionView> _regionViews = [];

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        // The region's number tells the buttons apart, since they share one event source; the
        // controller binds its actions with the same numbers.
        foreach (var (region, view) in _regionViews)
            view.Choice.BindSource(binder, EventSource.WndSelectServerRegionButton, (int)region);
    }

    public void SelectRegion(PvpRegionSetting region)
    {
        foreach (var (each, view) in _regionViews)
            view.Choice.Chosen = each == region;
        // Where it would lead matters only to whoever leaves it to the program.
        _regionViews[PvpRegionSetting.Auto].ShowDetails(region == PvpRegionSetting.Auto);
    }

    public void SetupPingViews(IReadOnlyList<RoomRegion> pings)
    {
        // A region without an entry in the list gets null, which clears a ping shown earlier.
        foreach (var (region, view) in _regionViews)
            view.SetupPing(
                pings.FirstOrDefault(ping => ping.Code == PhotonPvpRegionSettingRepository.GetRegionDef(region).PhotonCode)?.Ping
            );
        // Regions without a ping are left out. If none is left, the automatic card keeps what the
        // loop gave it, and its region name stays as it was.
        if (pings.Where(region => region.Ping != null).MinBy(region => region.Ping) is not { } best)
            return;
        // Comes after the loop, which would otherwise overwrite it. With pings of 40 and 90 the
        // automatic card shows 40 and that region's name.
        var automatic = _regionViews[PvpRegionSetting.Auto];
        automatic.SetupPing(best.Ping);
        automatic.SetCurrentServerTextKey(PhotonPvpRegionSettingRepository.GetName(best.Code));
    }
}
