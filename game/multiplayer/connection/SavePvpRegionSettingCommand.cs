/*
 * Stores the chosen region through PvpRegionSettingProvider, then runs a nested command that
 * connects to it; only a successful connection raises RegionSettingChanged.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Notes the region that the player chose, and leads him there.</summary>
public sealed class SavePvpRegionSettingCommand(IContext context, PhotonPvpRegionSettingDef region) : Command(context)
{
    ConnectToMultiplayerBackendWithCallbacksCommand? _connecting;

    protected override void OnExecute(object?[] args) => PvpRegionSettingProvider.SaveSelectPvpRegionSetting(region, isSaved =>
        {
            if (!isSaved)
            {
                // False also comes at once when the provider is busy with another read or write;
                // no connection is tried then.
                Log.Error("Can't save pvp region settings!");
                Complete();
                return;
            }
            _connecting = new ConnectToMultiplayerBackendWithCallbacksCommand(Context, region)
                .OnSuccess(PvpRegionSettingProvider.RegionSettingChangedInvoke)
                .OnFailure(() =>
                    LobbyUIManager.Complain(
                        Emoji.SatelliteAntenna,
                        Locales.GameUI.LoadingTxtErrorHeader,
                        Localization.GetRxLocale("window_choose_region_txt_silent")
                    )
                );
            // Completion waits for the nested command, so Done is hooked before Execute, which
            // might finish at once.
            _connecting.Done += (_, _) => Complete();
            _connecting.Execute();
        });

    protected override void OnDispose() => _connecting?.Dispose();
}
