/*
 * Runs the region window: it shows the pings already known, asks for new ones until each region
 * has answered, and marks the saved region once it is loaded. Answers to ping requests come back
 * through OnPingsUpdated, which cleans them before the view sees them. Pressing a card saves that
 * region, then refreshes both the mark and the pings. Callbacks may arrive after the window is
 * closed, so they check IsActiveView before they touch the view.
 */
using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Lets the player choose where he meets others.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndSelectServer)]
public sealed class UISelectServerController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    /// <summary>Pings from here on are those of a server that hardly answers.</summary>
    const int MAX_PING = 4000;

    /// <summary>Before a region that didn't answer is asked again.</summary>
    static readonly Wait Pause = Wait.RealSeconds(5);

    UISelectServer _view = null!;
    /// <summary>
    /// Written by OnPingsUpdated and read by UpdatePings, which ends once it is true.
    /// </summary>
    bool _hasAllPings;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UISelectServer>(binder, WindowNames.UISelectServer, GUILayer.ModalDialog, WindowId);
        UIRoot.ShowSpinner(SpinnerFlag.InitSubsystem);
        OnPingsUpdated(PvpRegionSettingService.GetPings());
        _view.StartRoutine(UpdatePings());
        PvpRegionSettingProvider.LoadSelectedPvpRegionSetting(region =>
        {
            Log.Info($"OnSelectedRegionLoaded : {region.Id}");
            if (IsActiveView)
                _view.SelectRegion(region.Id);
            // Stands outside the check, so the spinner goes even if the window was closed
            // meanwhile.
            UIRoot.HideSpinner(SpinnerFlag.InitSubsystem);
        });
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        foreach (var region in PhotonPvpRegionSettingRepository.RegionDefs)
            binder.BindAction(EventSource.WndSelectServerRegionButton, () => OnRegionButtonPressed(region), (int)region.Id);
    }

    IEnumerator UpdatePings()
    {
        // Asks at least once, even if the known pings were complete, and looks at the result only
        // after the pause.
        do
        {
            PvpRegionSettingService.UpdatePings(OnPingsUpdated);
            yield return Pause;
        } while (!_hasAllPings);
    }

    void OnPingsUpdated(IReadOnlyList<RoomRegion> pings)
    {
        if (!IsActiveView)
            return;
        // Keeps 1 to 3999; 0, negative values and 4000 or more become null and count as no answer.
        RoomRegion[] answers = [.. pings.Select(region => region.Ping is > 0 and < MAX_PING ? region : region with { Ping = null })];
        // All is true for an empty list, so the length is checked too; otherwise no regions at all
        // would end the asking.
        _hasAllPings = answers.Length > 0 && answers.All(region => region.Ping != null);
        _view.SetupPingViews(answers);
    }

    void OnRegionButtonPressed(PhotonPvpRegionSettingDef region)
    {
        if (PvpRegionSettingProvider.EqualsSelectedPvpRegionSetting(region))
            return;
        // Back stays off until the command is done, and is enabled again in the same callback that
        // hides the spinner.
        Keys.Global.Back.Disable();
        UIRoot.ShowSpinner(SpinnerFlag.InitSubsystem);
        new SavePvpRegionSettingCommand(Context, region)
            .OnDone(() =>
            {
                // Marks what the provider holds after the command, which need not be the pressed
                // region; that one serves only when the provider has none.
                if (IsActiveView)
                    _view.SelectRegion((PvpRegionSettingProvider.SelectedRegionSettingDef ?? region).Id);
                PvpRegionSettingService.UpdatePings(OnPingsUpdated);
                UIRoot.HideSpinner(SpinnerFlag.InitSubsystem);
                Keys.Global.Back.Enable();
            })
            .Execute();
    }
}
